/*
 * Loads a list of "key:value" texts into a dictionary and hands the values out as numbers,
 * switches, texts or arrays. Init starts the load; OnLoaded parses the text and passes the result
 * to Use, which swaps in the new table and then raises the signals. The typed readers go through
 * GetString and fall back to the caller's default. Until a load has ended, the readers give those
 * defaults and log a warning, so code that needs real values should wait for OnReady.
 */
using System.Globalization;
using System.Xml.Serialization;

namespace Ostrelle.Game;

/// <summary>
/// The game's tunable settings, read by key. Each reader says what it wants when the key is missing; the file only
/// overrides that.
/// </summary>
public class GameDataConfig
{
    private const string FileName = "GameDataConfig.xml";

    private static GameDataConfig mInstance;
    /// <summary>
    /// Set when an update is announced and cleared by the next table put to use. A failed load
    /// leaves it set, so the update signal still follows a later success.
    /// </summary>
    private static bool mConfigsUpdated;

    private readonly Dictionary<string, string> mVars = [];

    /// <summary>The file's entries, "key:value"; dropped once they are in the table.</summary>
    [XmlArray("ConfigVariables")]
    [XmlArrayItem("string")]
    public List<string> ConfigVariables;

    /// <summary>Raised after each successful load.</summary>
    public static readonly Signal OnReady = new();

    /// <summary>Raised after <see cref="OnReady"/> when a new version of the file has come.</summary>
    public static readonly Signal OnConfigVariablesUpdated = new();

    /// <summary>Also true, with an empty table, after a load that failed.</summary>
    public static bool pIsReady => mInstance is not null;

    public static void Init(bool force = false)
    {
        UpdateManager.AddUpdateListener(FileName, OnUpdateAvailable);
        // Without force, a table that is there is kept, even the empty one left by a failed load.
        if (!pIsReady || force) ResourceManager.Load<string>(FileName, OnLoaded);
    }

    public static string WebSite => GetString("WebSite", "");

    public static bool HasVariable(string key) => pIsReady && mInstance.mVars.ContainsKey(key);

    /// <summary>
    /// The invariant culture makes the text read alike on every device. "12" gives 12; "1.5" or a
    /// number too large for an int gives the default and a warning.
    /// </summary>
    public static int GetInt(string key, int defaultValue) => Get(key, defaultValue, static (string text, out int value) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out value));

    public static float GetFloat(string key, float defaultValue) => Get(key, defaultValue, static (string text, out float value) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out value));

    /// <summary>
    /// Takes "true" and "false" in any case; "1" is unreadable and gives the default.
    /// </summary>
    public static bool GetBool(string key, bool defaultValue) => Get(key, defaultValue, bool.TryParse);

    public static string GetString(string key, string defaultValue)
    {
        // A key with an empty value is found here and gives "", not the default; the typed readers
        // treat that as missing.
        if (HasVariable(key)) return mInstance.mVars[key];
        WarnMissing(key, " Returning default");
        return defaultValue;
    }

    /// <summary>The value split at commas; an empty value counts as missing, as it does for every list.</summary>
    public static string[] GetStringArray(string key, string[] defaultValue)
    {
        var text = GetString(key, null);
        return string.IsNullOrEmpty(text) ? defaultValue : text.Split(',');
    }

    public static int[] GetIntArray(string key, int[] defaultValue) =>
        GetArray(key, defaultValue, static text => int.Parse(text, CultureInfo.InvariantCulture));

    public static float[] GetFloatArray(string key, float[] defaultValue) =>
        GetArray(key, defaultValue, static text => float.Parse(text, CultureInfo.InvariantCulture));

    public static bool[] GetBoolArray(string key, bool[] defaultValue) => GetArray(key, defaultValue, bool.Parse);

    public static void SetInt(string key, int value) => SetString(key, value.ToString(CultureInfo.InvariantCulture));

    /// <summary>
    /// Written in the invariant culture because GetFloat reads it so: 1.5 must become "1.5", not
    /// "1,5", which GetFloatArray would split in two.
    /// </summary>
    public static void SetFloat(string key, float value) => SetString(key, value.ToString(CultureInfo.InvariantCulture));

    public static void SetBool(string key, bool value) => SetString(key, value.ToString());

    /// <summary>Changes a key that is there, in memory only.</summary>
    public static void SetString(string key, string value)
    {
        // No key is added here, and the next successful load replaces the table along with
        // whatever was set.
        if (HasVariable(key)) mInstance.mVars[key] = value;
        else WarnMissing(key);
    }

    /// <summary>Makes these entries, "key:value" each, the whole table.</summary>
    internal static void Use(params IEnumerable<string> entries) => Use(new GameDataConfig { ConfigVariables = [.. entries] });

    private static void Use(GameDataConfig table)
    {
        // Filled before it becomes the instance, so handlers of OnReady already read the new
        // values. Keys that only the old table had are gone.
        table.BuildTable();
        mInstance = table;
        OnReady.Raise();
        if (!mConfigsUpdated) return;
        // Cleared before raising, so a handler that brings in another table doesn't set off the
        // signal again.
        mConfigsUpdated = false;
        OnConfigVariablesUpdated.Raise();
    }

    private static void OnUpdateAvailable(string assetName)
    {
        // Must come before Init, since Use looks at it once the load succeeds.
        mConfigsUpdated = true;
        Init(force: true);
    }

    private static void OnLoaded(string text)
    {
        if (text is null) ZVDebug.LogError("Failed to load file : " + FileName);
        else if (Read(text, FileName) is { } table)
        {
            Use(table);
            ResourceManager.Unload(FileName);
            return;
        }
        // After a failure the old table stays in use. If there was none, an empty one makes
        // pIsReady true, but OnReady isn't raised.
        mInstance ??= new GameDataConfig();
    }

    private static GameDataConfig Read(string text, string path)
    {
        try
        {
            return Utilities.DeserializeFromXml<GameDataConfig>(text, path);
        }
        catch (InvalidOperationException e)
        {
            ZVDebug.LogError($"Failed to deserialize : {path}, \n {e.Message}");
            return null;
        }
    }

    private void BuildTable()
    {
        foreach (var entry in ConfigVariables ?? [])
        {
            // Only the first colon divides: "Times:10:30" gives the key "Times" and the value
            // "10:30". An entry without a colon becomes a key with an empty value.
            var colon = entry.IndexOf(':');
            var (key, value) = colon < 0 ? (entry, "") : (entry[..colon], entry[(colon + 1)..]);
            if (!mVars.TryAdd(key, value)) ZVDebug.LogError($"GameDataConfig : the key \"{key}\" stands twice. The first one holds.");
        }
        // The values now live in the dictionary, so the list can be freed.
        ConfigVariables = null;
    }

    private delegate bool Parser<T>(string text, out T value);

    private static T Get<T>(string key, T defaultValue, Parser<T> parse)
    {
        var text = GetString(key, null);
        // A missing key was already reported by GetString; an empty value gives the default
        // without a warning.
        if (string.IsNullOrEmpty(text)) return defaultValue;
        if (parse(text, out var value)) return value;
        WarnUnreadable(key, text);
        return defaultValue;
    }

    private static T[] GetArray<T>(string key, T[] defaultValue, Converter<string, T> parse)
    {
        if (GetStringArray(key, null) is not { } texts) return defaultValue;
        try
        {
            // One bad element gives up the whole array: "1,x,3" read as ints returns the default,
            // not 1 and 3.
            return Array.ConvertAll(texts, parse);
        }
        catch (Exception e) when (e is FormatException or OverflowException)
        {
            WarnUnreadable(key, string.Join(',', texts));
            return defaultValue;
        }
    }

    private static void WarnMissing(string key, string consequence = "") =>
        ZVDebug.LogWarning($"GameDataConfig : Either instance is null or the key \"{key}\" is not found.{consequence}");

    private static void WarnUnreadable(string key, string text) =>
        ZVDebug.LogWarning($"GameDataConfig : the value \"{text}\" of \"{key}\" can't be read. Returning default");
}

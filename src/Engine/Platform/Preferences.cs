using System.Text.Encodings.Web;
using System.Text.Json;

namespace Ostrelle.Engine;

/// <summary>
/// Values by key that outlive the program: whole numbers, fractions and texts of any length. Saving never leaves a
/// half-written file behind, and a file that can't be read is kept aside.
/// </summary>
public static class Preferences
{
    /// <summary>Seconds from a save that failed to the next one.</summary>
    private const float BetweenTries = 5;

    private static readonly Dictionary<string, object> values = [];
    private static readonly Dictionary<string, Func<string, string>> drafts = [];
    private static string? file;
    private static bool changed;
    private static bool saveWanted;
    private static byte[]? unwritten;
    private static Task writing = Task.CompletedTask;
    private static double lastTry;

    /// <summary>Why the values can't be saved, as on a full disk; none as soon as they can.</summary>
    public static string? Trouble { get; private set; }

    /// <summary>Where the values are kept; setting it reads them. None keeps them in memory only.</summary>
    public static string? File
    {
        get => file;
        set
        {
            Flush();
            file = value is null ? null : Path.GetFullPath(value);
            values.Clear();
            drafts.Clear();
            changed = false;
            Trouble = null;
            if (file is not null) Read();
        }
    }

    public static bool Has(string key) => Find(key) is not null;

    public static string GetText(string key, string fallback = "") => Find(key) as string ?? fallback;

    public static int GetInt(string key, int fallback = 0) => Find(key) switch
    {
        int whole => whole,
        float fraction when fraction == (int)fraction => (int)fraction,
        _ => fallback,
    };

    public static float GetFloat(string key, float fallback = 0) => Find(key) switch
    {
        float fraction => fraction,
        int whole => whole,
        _ => fallback,
    };

    public static void Set(string key, string value) => Put(key, value ?? "");

    /// <summary>For a text that changes many times a frame: it is made from the one before when somebody reads it, or when it is written.</summary>
    public static void Set(string key, Func<string, string> make) => drafts[key] = make;

    public static void Set(string key, int value) => Put(key, value);

    public static void Set(string key, float value) =>
        Put(key, float.IsFinite(value) ? value : throw new ArgumentException($"The preference '{key}' can't be {value}."));

    public static void Delete(string key) => changed |= drafts.Remove(key) | values.Remove(key);

    public static void DeleteAll()
    {
        changed |= values.Count > 0;
        values.Clear();
        drafts.Clear();
    }

    /// <summary>Asks for the values to be written. All requests of a frame are served at its end, off the main thread.</summary>
    public static void Save() => saveWanted = true;

    /// <summary>Saves the values although they are as they were: so it shows before play whether that is possible.</summary>
    public static void TrySaving() => changed = saveWanted = true;

    /// <summary>Writes what has changed and waits until it is on the disk.</summary>
    public static void Flush()
    {
        WriteChanges();
        writing.Wait();
    }

    /// <summary>The end of a frame. What could not be saved is tried again by itself, now and then.</summary>
    internal static void WriteIfWanted()
    {
        if (Trouble is null ? saveWanted : Clock.PreciseRealTime > lastTry + BetweenTries) WriteChanges();
    }

    private static void WriteChanges()
    {
        saveWanted = false;
        while (drafts.Count > 0) Find(drafts.Keys.First());
        if (changed && file is not null) Write(file);
    }

    private static void Write(string target)
    {
        changed = false;
        lastTry = Clock.PreciseRealTime;
        Interlocked.Exchange(ref unwritten, Format());
        writing = writing.ContinueWith(_ => WriteLatest(target), TaskScheduler.Default);
    }

    private static object? Find(string key)
    {
        if (drafts.Remove(key, out var make)) Put(key, make(values.GetValueOrDefault(key) as string ?? ""));
        return values.GetValueOrDefault(key);
    }

    private static void Put(string key, object value)
    {
        drafts.Remove(key);
        if (values.TryGetValue(key, out var old) && old.Equals(value)) return;
        values[key] = value;
        changed = true;
    }

    /// <summary>Runs on a worker, one at a time. A slow disk skips the states that were overtaken meanwhile.</summary>
    private static void WriteLatest(string target)
    {
        if (Interlocked.Exchange(ref unwritten, null) is not { } bytes) return;
        try
        {
            Files.Replace(target, bytes);
            Trouble = null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            changed = true;
            if (Trouble is null) Log.Error($"The preferences could not be saved: {e.Message}");
            Trouble = e.Message;
        }
    }

    private static byte[] Format()
    {
        using var stream = new MemoryStream();
        using (var json = new Utf8JsonWriter(stream, new JsonWriterOptions { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping, Indented = true }))
        {
            json.WriteStartObject();
            foreach (var (key, value) in values)
                switch (value)
                {
                    case int whole: json.WriteNumber(key, whole); break;
                    case float fraction: json.WriteNumber(key, fraction); break;
                    default: json.WriteString(key, (string)value); break;
                }
            json.WriteEndObject();
        }
        return stream.ToArray();
    }

    private static void Read()
    {
        try
        {
            if (!System.IO.File.Exists(file)) return;
            using var document = JsonDocument.Parse(System.IO.File.ReadAllBytes(file));
            foreach (var entry in document.RootElement.EnumerateObject())
                values[entry.Name] = entry.Value.ValueKind != JsonValueKind.Number ? entry.Value.GetString() ?? ""
                    : entry.Value.TryGetInt32(out var whole) ? whole
                    : entry.Value.GetSingle();
        }
        catch (Exception e)
        {
            values.Clear();
            KeepAside(e.Message);
        }
    }

    private static void KeepAside(string reason)
    {
        var aside = $"{file}.unreadable-{DateTime.UtcNow:yyyyMMdd-HHmmss-fff}";
        try
        {
            System.IO.File.Move(file!, aside, overwrite: false);
            Log.Error($"The preferences can't be read and were kept as '{aside}': {reason}");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The preferences can't be read ({reason}) nor moved ({e.Message}): nothing will be saved.");
            file = null;
            Trouble = e.Message;
        }
    }
}

using System.Globalization;
using System.Text;

namespace Ostrelle.Engine;

/// <summary>
/// The game's texts by key and language, from a table whose first row reads KEY and the languages. The language that
/// the player chose is kept as the preference "Language".
/// </summary>
public static class Localization
{
    private const string Preference = "Language";

    /// <summary>This row says what stands in the language's numbers between thousands and before a fraction, as ",.".</summary>
    private const string SeparatorsKey = "separators";

    /// <summary>Replaced as a whole: templates may be read beside the frame.</summary>
    private static Dictionary<string, string[]> texts = [];

    private static readonly List<string> languages = [];
    private static string language = "";
    private static int column = -1;
    private static CultureInfo culture = CultureInfo.InvariantCulture;
    private static Func<string, string>? disguise;

    /// <summary>Raised when another language or another table counts.</summary>
    public static readonly Signal Changed = new();

    /// <summary>Gives the table's bytes by its name; the table is read at the next use after <see cref="IsLoaded"/> was cleared.</summary>
    public static Func<string, byte[]?>? Source { get; set; }

    /// <summary>Clear it to have the table read again.</summary>
    public static bool IsLoaded { get; set; }

    /// <summary>In the order of the table.</summary>
    public static IReadOnlyList<string> Languages
    {
        get
        {
            Load();
            return languages;
        }
    }

    /// <summary>The current language as the table spells it; setting it ignores the case and an unknown one.</summary>
    public static string Language
    {
        get
        {
            Load();
            return language;
        }
        set
        {
            Load();
            if (Select(value)) Preferences.Set(Preference, language);
        }
    }

    /// <summary>The form of the numbers that players read. What is stored or sent keeps that of <see cref="GameCulture"/>.</summary>
    public static CultureInfo Culture
    {
        get
        {
            Load();
            return culture;
        }
    }

    /// <summary>Changes all texts of the table, so that those stand out which don't come from it; none shows them as they are.</summary>
    public static Func<string, string>? Disguise
    {
        get => disguise;
        set
        {
            disguise = value;
            AnnounceChange();
        }
    }

    /// <summary>The text in the current language, or the key itself if there is none.</summary>
    public static string Get(string key)
    {
        Load();
        if (column < 0 || !texts.TryGetValue(key, out var row) || column >= row.Length || row[column].Length == 0) return key;
        return disguise is null ? row[column] : disguise(row[column]);
    }

    public static bool Has(string key)
    {
        Load();
        return texts.ContainsKey(key);
    }

    /// <summary>A whole number as the player reads it: "9,999".</summary>
    public static string Number(long number) => number.ToString("N0", Culture);

    /// <summary>The system's own rules leave ß small among capitals.</summary>
    public static string InCapitals(this string text) => text.ToUpper(Culture).Replace('ß', 'ẞ');

    /// <summary>Takes a table at once. False, with everything as it was, when it has no row of languages.</summary>
    public static bool Read(string csv)
    {
        var rows = Csv.Read(csv);
        if (rows.Count == 0 || rows[0].Length < 2 || !rows[0][0].Trim().Equals("KEY", StringComparison.OrdinalIgnoreCase)) return false;
        IsLoaded = true;
        languages.Clear();
        for (var i = 1; i < rows[0].Length; i++) languages.Add(rows[0][i].Trim());
        var table = new Dictionary<string, string[]>(rows.Count);
        foreach (var row in rows.Skip(1))
            if (row[0].Length > 0) table[row[0]] = row[1..];
        texts = table;
        var wanted = language.Length > 0 ? language : Preferences.GetText(Preference);
        column = -1;
        if (!Select(wanted)) Select(languages[0]);
        return true;
    }

    private static void Load()
    {
        if (IsLoaded || Source is null) return;
        IsLoaded = true;
        if (Source("Localization") is not { } bytes) return;
        if (!Read(Encoding.UTF8.GetString(bytes).TrimStart('\uFEFF'))) throw new FormatException("The table of texts has no row of languages.");
    }

    /// <summary>The system's own tables of languages may be missing.</summary>
    private static CultureInfo MakeCulture(char thousands, char fraction)
    {
        var made = (CultureInfo)CultureInfo.InvariantCulture.Clone();
        (made.NumberFormat.NumberGroupSeparator, made.NumberFormat.NumberDecimalSeparator) = (thousands.ToString(), fraction.ToString());
        return made;
    }

    private static bool Select(string name)
    {
        var found = languages.FindIndex(l => l.Equals(name, StringComparison.OrdinalIgnoreCase));
        if (found < 0) return false;
        if (found == column && language == languages[found]) return true;
        (column, language) = (found, languages[found]);
        culture = Get(SeparatorsKey) is [var thousands, var fraction] ? MakeCulture(thousands, fraction) : CultureInfo.InvariantCulture;
        AnnounceChange();
        return true;
    }

    private static void AnnounceChange()
    {
        WidgetSystem.OnLanguageChanged();
        Changed.Raise();
    }
}

namespace Ostrelle.Desktop;

/// <summary>What the program has to say before the game's texts are there, or where they are missing. The table is a part of it.</summary>
internal static class ProgramTexts
{
    /// <summary>The first column has the keys.</summary>
    private const int English = 1;

    private static readonly List<string[]> rows = Read();

    /// <summary>As the game's texts name it. One without texts goes by its code: a later version may have some.</summary>
    public static string SystemLanguage => FindSystem() is >= English and var column ? rows[0][column] : GameCulture.Code;

    public static bool Has(string language) => Find(language) >= English;

    /// <summary>In the player's language, as soon as that is known, else in that of his system.</summary>
    public static string Get(string key)
    {
        var column = Find(Preferences.GetText("Language"));
        if (column < English) column = FindSystem();
        return FindRow(key)[Math.Max(column, English)];
    }

    private static int Find(string language) => Array.FindIndex(rows[0], English, name => name.Equals(language, StringComparison.OrdinalIgnoreCase));

    private static int FindSystem() => Array.FindIndex(FindRow("locale"), English, static locale => locale.StartsWith(GameCulture.Code + "-", StringComparison.OrdinalIgnoreCase));

    private static string[] FindRow(string key) => rows.Find(row => row[0] == key)!;

    private static List<string[]> Read()
    {
        using var table = new StreamReader(typeof(ProgramTexts).Assembly.GetManifestResourceStream("desktop.csv")!);
        return Csv.Read(table.ReadToEnd());
    }
}

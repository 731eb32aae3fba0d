using System.Text;

namespace Ostrelle.Game;

/// <summary>Writes letters as digits and signs, the more the higher the degree (0 to 100).</summary>
public static class Leet
{
    private static readonly Dictionary<char, string>[] bands =
    [
        Table("E3"),
        Table("A4 E3 I1 O0"),
        Table("A4 C( DÐ E3 I1 L£ O0 S$ Uµ Y¥"),
        Table("A4 C( DÐ E3 Fƒ G9 I1 L£ O0 S$ T7 Uµ Y¥ Z2", "Kk kK"),
        Table(Dense),
        Table(Dense + Denser, "QQ¸ qQ"),
        Table(Dense + Denser + " J_|", "P|° Q¶¸ q¶"),
    ];

    private const string Dense = @"A4 C( DÐ E3 Fƒ G9 H|-| I1 K|{ L£ M|\/| N|\| O0 S$ T7 Uµ V\/ W\/\/ Y¥ Z2";
    private const string Denser = " Bß R® X)(";

    public static string ToLeet(this string text, int degree) => Translate(text, degree);

    public static string Translate(string text, int degree)
    {
        if (degree <= 0) return text;
        var band = bands[degree >= 100 ? 6 : Math.Min((degree - 1) / 16, 5)];
        var result = new StringBuilder(text.Length);
        foreach (var letter in text) result.Append(band.TryGetValue(letter, out var sign) ? sign : letter.ToString());
        return result.ToString();
    }

    /// <summary>Entries of a letter and what stands for it, first those for both cases, then those for one.</summary>
    private static Dictionary<char, string> Table(string bothCases, string oneCase = "")
    {
        var table = new Dictionary<char, string>();
        foreach (var entry in bothCases.Split(' ')) table[entry[0]] = table[char.ToLowerInvariant(entry[0])] = entry[1..];
        foreach (var entry in oneCase.Split(' ', StringSplitOptions.RemoveEmptyEntries)) table[entry[0]] = entry[1..];
        return table;
    }
}

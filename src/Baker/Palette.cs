/*
 * Turns "$name" references in a text into hex colours. Fill looks for them with the generated
 * regex, reads the palette through the private constructor only when it finds one, then passes
 * each known colour to Shade, which applies the optional shade and alpha. Faulty palette lines and
 * unknown names go to source.Report, and the work goes on.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Ostrelle.Baker;

/// <summary>The named colours of the content, for attributes of the form "$lime", "$lime+20", "$navy/80" and what a part falls back on, "{color=$lime}".</summary>
public sealed partial class Palette
{
    private const string FileName = "palette.txt";

    private readonly Dictionary<string, Color> colors = [];

    private Palette(Source source)
    {
        var lines = source.Text(FileName).Split('\n');
        for (var i = 0; i < lines.Length; i++)
        {
            var words = lines[i].Split([' ', '\t', '\r'], StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0 || words[0].StartsWith('#')) continue;
            // A name given twice keeps its last colour.
            if (words.Length == 2 && Color.TryParse(words[1], out var color)) colors[words[0]] = color;
            else source.Report(i + 1, "A line names a colour, as 'lime #B6F03C'.", FileName);
        }
    }

    /// <summary>Replaces the names of colours in a text's attributes; one that is unknown is reported.</summary>
    /// <param name="tint">What "$tint" stands for.</param>
    public static string Fill(Source source, string text, string file, string? tint = null)
    {
        if (!Name().IsMatch(text)) return text;
        var palette = new Palette(source);
        return Name().Replace(text, match =>
        {
            var name = match.Groups["name"].Value;
            // Swapped before the lookup, so without a tint the palette itself has to define
            // "white".
            if (name == "tint") name = tint ?? "white";
            if (palette.colors.TryGetValue(name, out var color)) return Shade(color, match);
            source.Report(text.AsSpan(0, match.Index).Count('\n') + 1, $"{FileName} has no colour '{name}'.", file);
            return match.Value;
        });
    }

    private static string Shade(Color color, Match match)
    {
        // "+20" goes a fifth of the way to white, "-20" a fifth of the way to black.
        if (Number(match, "shade") is { } shade)
            color = Color.Lerp(color, shade > 0 ? Color.White : Color.Black, Math.Abs(shade) / 100);
        // Without "/alpha" only "#" and six digits stay, so an alpha from the palette is dropped.
        return Number(match, "alpha") is { } alpha ? color.WithAlpha(alpha / 100).ToString() : color.ToString()[..7];
    }

    private static float? Number(Match match, string group) =>
        match.Groups[group] is { Success: true, Value: var text } ? float.Parse(text, CultureInfo.InvariantCulture) : null;

    [GeneratedRegex("""(?<=["'=])\$(?<name>[a-z]+)(?<shade>[+-]\d+)?(/(?<alpha>\d+))?(?=["'}])""")]
    private static partial Regex Name();
}

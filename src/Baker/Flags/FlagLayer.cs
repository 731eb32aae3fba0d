/*
 * Turns one layer of a flag's text into SVG markup. The text is split once: the first word picks
 * the shape in ToSvg, and the others are read by position, as colours through Color and as shares
 * of the flag's size through X, Y and Number. Text writes the results as SVG numbers. Nothing is
 * caught here, so an unknown shape or colour, a missing word or a bad number throws, and
 * FlagImporter.Import reports it.
 */
using System.Globalization;

namespace Ostrelle.Baker;

/// <summary>One shape of a flag, as "columns blue white red" or "star white 0.25 0.3 0.1".</summary>
internal sealed class FlagLayer(string text, Dictionary<string, string> colors, float width, float height)
{
    /// <summary>
    /// Single blanks are enough, as FlagImporter joins the words with one blank and trims each
    /// layer. An empty layer gives one empty word, which ends as an unknown shape.
    /// </summary>
    private readonly string[] words = text.Split(' ');

    /// <summary>
    /// Radii and stroke widths are shares of the height, so a disc stays round: "disc white" on 96
    /// by 64 gives the centre 48, 32 and the radius 19.2. The parts of a box have no fallback but
    /// 0, so one without its size shows nothing.
    /// </summary>
    public string ToSvg() => words[0] switch
    {
        "rows" => Stripes(across: false),
        "columns" => Stripes(across: true),
        "box" => $"<rect x='{X(2)}' y='{Y(3)}' width='{X(4)}' height='{Y(5)}' fill='{Color(1)}'/>",
        "disc" => $"<circle cx='{X(2, 0.5f)}' cy='{Y(3, 0.5f)}' r='{Y(4, 0.3f)}' fill='{Color(1)}'/>",
        "ring" => $"<circle cx='{X(2, 0.5f)}' cy='{Y(3, 0.5f)}' r='{Y(4, 0.16f)}' fill='none' stroke='{Color(1)}' stroke-width='{Y(5, 0.05f)}'/>",
        "star" => Star(X(2, 0.5f), Y(3, 0.5f), Y(4, 0.2f)),
        "crescent" => Crescent(Number(3, 0.5f) * width, Number(4, 0.5f) * height, Number(5, 0.25f) * height),
        "cross" => Lines($"M{X(2, 0.5f)} 0V{Text(height)}M0 {Text(height / 2)}H{Text(width)}", Y(3, 0.2f)),
        "saltire" => Lines($"M0 0L{Text(width)} {Text(height)}M{Text(width)} 0L0 {Text(height)}", Y(2, 0.2f)),
        "slash" => Lines($"M0 {Text(height)}L{Text(width)} 0", Y(2, 0.3f)),
        "triangle" => $"<path d='M0 0L{X(2, 0.4f)} {Text(height / 2)}L0 {Text(height)}z' fill='{Color(1)}'/>",
        "wedges" => $"<path d='M0 0L{Text(width)} {Text(height)}V0L0 {Text(height)}z' fill='{Color(1)}'/>",
        "diamond" => $"<path d='M{Text(width / 2)} {Text(height * 0.1f)}L{Text(width * 0.92f)} {Text(height / 2)}L{Text(width / 2)} {Text(height * 0.9f)}L{Text(width * 0.08f)} {Text(height / 2)}z' fill='{Color(1)}'/>",
        "jack" => Jack(),
        _ => throw new FormatException($"there is no shape '{words[0]}'"),
    };

    /// <summary>Colours with their shares, as "red:2 white".</summary>
    private string Stripes(bool across)
    {
        var stripes = words[1..].Select(w => w.Split(':')).Select(p => (Color: colors[p[0]], Share: p.Length > 1 ? Parse(p[1]) : 1)).ToArray();
        // "from" runs from 0 to 1 as a part of the whole flag, whatever the shares add up to.
        var (total, from, svg) = (stripes.Sum(s => s.Share), 0f, "");
        foreach (var (color, share) in stripes)
        {
            // Each reaches to the end, so that no seam shows; the next one covers the rest.
            svg += across
                ? $"<rect x='{Text(from * width)}' width='{Text(width)}' height='{Text(height)}' fill='{color}'/>"
                : $"<rect y='{Text(from * height)}' width='{Text(width)}' height='{Text(height)}' fill='{color}'/>";
            // With "red:2 white" the total is 3, so white begins at 2/3, which is 42.667 of a
            // height of 64.
            from += share / total;
        }
        return svg;
    }

    private string Star(string x, string y, string radius)
    {
        // Ten corners 36 degrees apart, in turn at radius 1 and 0.4. The first is "0 -1", the
        // upper tip, because y grows downward in SVG.
        var points = Enumerable.Range(0, 10).Select(i => (Angle: MathF.PI * i / 5, Radius: i % 2 == 0 ? 1 : 0.4f))
            .Select(p => $"{Text(MathF.Sin(p.Angle) * p.Radius)} {Text(-MathF.Cos(p.Angle) * p.Radius)}");
        // SVG applies the scale first and then the shift. The other way round, the centre would be
        // scaled too.
        return $"<path transform='translate({x} {y}) scale({radius})' d='M{string.Join('L', points)}z' fill='{Color(1)}'/>";
    }

    /// <summary>A disc with a smaller one of the ground's colour upon it.</summary>
    private string Crescent(float x, float y, float radius) =>
        $"<circle cx='{Text(x)}' cy='{Text(y)}' r='{Text(radius)}' fill='{Color(1)}'/>"
        + $"<circle cx='{Text(x + radius * 0.28f)}' cy='{Text(y)}' r='{Text(radius * 0.8f)}' fill='{Color(2)}'/>";

    private string Lines(string path, string thickness) => $"<path d='{path}' fill='none' stroke='{Color(1)}' stroke-width='{thickness}'/>";

    /// <summary>Crosses upon crosses in the upper left part of the flag, as large as given.</summary>
    private string Jack()
    {
        // The word after "jack" is a size, not a colour: "jack 0.5" fills 48 by 32 of a flag of 96
        // by 64, and "jack" alone the whole.
        var size = Number(1, 1);
        // These names are fixed, so the flag file must define all three above the line that uses
        // them.
        var (blue, white, red) = (colors["jackblue"], colors["white"], colors["jackred"]);
        // The inner drawing has its own 60 by 40 grid, stretched to the size. Later paths cover
        // earlier ones: white lies under red, and the diagonals under the upright cross.
        return $"<svg width='{Text(width * size)}' height='{Text(height * size)}' viewBox='0 0 60 40' preserveAspectRatio='none'>"
            + $"<rect width='60' height='40' fill='{blue}'/>"
            + $"<path d='M0 0L60 40M60 0L0 40' stroke='{white}' stroke-width='8'/><path d='M0 0L60 40M60 0L0 40' stroke='{red}' stroke-width='3'/>"
            + $"<path d='M30 0V40M0 20H60' stroke='{white}' stroke-width='13'/><path d='M30 0V40M0 20H60' stroke='{red}' stroke-width='8'/></svg>";
    }

    private string Color(int index) => colors[words[index]];

    private string X(int index, float fallback = 0) => Text(Number(index, fallback) * width);

    private string Y(int index, float fallback = 0) => Text(Number(index, fallback) * height);

    /// <summary>
    /// Only a word that is left out takes the fallback; one that is there but no number throws.
    /// </summary>
    private float Number(int index, float fallback) => index > 0 && index < words.Length ? Parse(words[index]) : fallback;

    private static float Parse(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>
    /// The invariant culture keeps the point as decimal sign; SVG would read a comma as a gap
    /// between two numbers.
    /// </summary>
    private static string Text(float number) => number.ToString("0.###", CultureInfo.InvariantCulture);
}

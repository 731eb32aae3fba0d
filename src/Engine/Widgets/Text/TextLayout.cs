using System.Text;

namespace Ostrelle.Engine;

/// <summary>A line of a laid-out text: its glyphs and its width in shares of the font size.</summary>
internal readonly record struct TextLine(int First, int Count, float Width);

/// <summary>
/// A text shaped once and broken into lines as often as its width or size changes. Shaping gives lengths in shares of
/// the font size, so that breaking is plain arithmetic.
/// </summary>
internal sealed class TextLayout
{
    private readonly List<ShapedGlyph> glyphs = [];
    private readonly List<TextLine> lines = [];
    private readonly List<(int Start, Color? Color)> colors = [];
    private readonly List<int> sources = [];
    private string source = "";
    private float boldness;

    /// <summary>What players write has no codes, and no letter of it may become another sign.</summary>
    private bool isLiteral;

    /// <summary>The text without its colour codes.</summary>
    public string Plain { get; private set; } = "";

    public FontFace Face { get; private set; } = null!;

    public IReadOnlyList<TextLine> Lines => lines;

    public IReadOnlyList<ShapedGlyph> Glyphs => glyphs;

    /// <summary>Whether the last break had to leave text out.</summary>
    public bool IsCut { get; private set; }

    /// <summary>Whether a word of the last break was too long for its line.</summary>
    public bool SplitsWord { get; private set; }

    public void Shape(string text, Font font, bool hasColorCodes = true)
    {
        source = text;
        Face = FontFace.Find(font.Face);
        boldness = font.Boldness;
        isLiteral = !hasColorCodes;
        glyphs.Clear();
        if (hasColorCodes) Plain = ColorCodes.Read(text, colors, sources);
        else
        {
            Plain = text;
            colors.Clear();
            sources.Clear();
            for (var i = 0; i < text.Length; i++) sources.Add(i);
        }
        ShapeRuns();
    }

    /// <summary>Breaks the text into lines no wider than <paramref name="width"/> font sizes; the widest line's width comes back.</summary>
    public float Break(float width, int mostLines = int.MaxValue)
    {
        lines.Clear();
        IsCut = SplitsWord = false;
        var (first, lineWidth, widest) = (0, 0f, 0f);
        var (breakAt, widthAtBreak) = (-1, 0f);
        for (var i = 0; i <= glyphs.Count; i++)
        {
            var isEnd = i == glyphs.Count;
            var character = isEnd ? '\n' : Plain[glyphs[i].Cluster];
            if (character == '\n')
            {
                if (!AddLine(first, i - first, lineWidth, mostLines, ref widest)) return widest;
                (first, lineWidth, breakAt) = (i + 1, 0, -1);
                continue;
            }
            var isSpace = character == ' ';
            if (isSpace || (i > first && BreaksBefore(i))) (breakAt, widthAtBreak) = (i, lineWidth);
            if (!isSpace && lineWidth + glyphs[i].Advance > width && i > first)
            {
                if (breakAt < 0) (breakAt, widthAtBreak, SplitsWord) = (i, lineWidth, true);
                if (!AddLine(first, breakAt - first, widthAtBreak, mostLines, ref widest)) return widest;
                first = breakAt;
                while (first < i && Plain[glyphs[first].Cluster] == ' ') first++;
                lineWidth = 0;
                for (var j = first; j < i; j++) lineWidth += glyphs[j].Advance;
                breakAt = -1;
            }
            lineWidth += glyphs[i].Advance;
        }
        return widest;
    }

    /// <summary>Breaks the text into as many lines as it has, but as narrow as they can be: no word is left alone on the last.</summary>
    public float Balance(float width)
    {
        var (count, splits) = (lines.Count, SplitsWord);
        var (tooNarrow, wide) = (width / count, width);
        while (wide - tooNarrow > 0.1f)
        {
            var middle = (tooNarrow + wide) / 2;
            Break(middle);
            if (lines.Count > count || SplitsWord != splits) tooNarrow = middle;
            else wide = middle;
        }
        return Break(wide);
    }

    /// <summary>The text with its colour codes and a line break wherever a line ended.</summary>
    public string Processed()
    {
        var text = new StringBuilder(source);
        for (var i = lines.Count - 1; i > 0; i--)
        {
            if (lines[i].First >= glyphs.Count) continue;
            var start = glyphs[lines[i].First].Cluster;
            if (start > 0 && Plain[start - 1] == '\n') continue;
            var at = sources[start];
            if (start > 0 && Plain[start - 1] == ' ') text[sources[start - 1]] = '\n';
            else text.Insert(at, '\n');
        }
        return text.ToString();
    }

    public Color ColorAt(int cluster, Color own)
    {
        var color = own;
        foreach (var (start, value) in colors)
        {
            if (start > cluster) break;
            color = value is { } given ? given.WithAlpha(given.A * own.A) : own;
        }
        return color;
    }

    /// <summary>How far from a line's start a character stands, in font sizes.</summary>
    public float PositionOf(int character, TextLine line)
    {
        var x = 0f;
        for (var i = line.First; i < line.First + line.Count && glyphs[i].Cluster < character; i++) x += glyphs[i].Advance;
        return x;
    }

    /// <summary>The character boundary nearest to a place on a line.</summary>
    public int CharacterAt(float x, TextLine line)
    {
        for (var i = line.First; i < line.First + line.Count; i++)
        {
            if (x < glyphs[i].Advance / 2) return glyphs[i].Cluster;
            x -= glyphs[i].Advance;
        }
        var end = line.First + line.Count;
        return end < glyphs.Count ? glyphs[end].Cluster : Plain.Length;
    }

    private bool AddLine(int first, int count, float width, int mostLines, ref float widest)
    {
        if (lines.Count == mostLines)
        {
            IsCut = true;
            return false;
        }
        lines.Add(new TextLine(first, count, width));
        widest = Math.Max(widest, width);
        return true;
    }

    /// <summary>Chinese and Japanese, written without blanks, may break between any two characters, but not before closing marks.</summary>
    private bool BreaksBefore(int glyph)
    {
        var character = Plain[glyphs[glyph].Cluster];
        var before = Plain[glyphs[glyph - 1].Cluster];
        return before == '-' || (IsIdeograph(character) || IsIdeograph(before)) && !"、。，．！？）」』】・ー".Contains(character);
    }

    private static bool IsIdeograph(char c) => c is >= '\u2E80' and <= '\u9FFF' or >= '\uF900' and <= '\uFAFF' or >= '\uFF00' and <= '\uFFEF';

    /// <summary>Splits the text where the font changes and at line breaks, which have no glyph of their own.</summary>
    private void ShapeRuns()
    {
        var start = 0;
        var face = Face;
        for (var i = 0; i < Plain.Length;)
        {
            Rune.DecodeFromUtf16(Plain.AsSpan(i), out var rune, out var length);
            if (Plain[i] == '\n')
            {
                ShapeRun(face, start, i);
                glyphs.Add(new ShapedGlyph(Face, 0, i, 0, default));
                start = i + 1;
            }
            else if (FaceFor(rune, face) is var next && !ReferenceEquals(next, face))
            {
                ShapeRun(face, start, i);
                (start, face) = (i, next);
            }
            i += length;
        }
        ShapeRun(face, start, Plain.Length);
    }

    private void ShapeRun(FontFace face, int start, int end)
    {
        if (end > start) face.Shape(Plain, start, end - start, boldness, isLiteral, glyphs);
    }

    private FontFace FaceFor(Rune rune, FontFace present)
    {
        if (Rune.IsWhiteSpace(rune)) return present;
        return Face.Has(rune) ? Face : FontFace.FindFor(rune) ?? Face;
    }
}

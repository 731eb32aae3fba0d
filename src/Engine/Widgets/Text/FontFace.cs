using System.Collections.Concurrent;
using HarfBuzzSharp;
using SkiaSharp;

namespace Ostrelle.Engine;

/// <summary>A font file, ready to shape and to draw. Lengths are shares of the font size.</summary>
internal sealed class FontFace
{
    private static readonly ConcurrentDictionary<string, FontFace> faces = new();
    private static readonly ConcurrentDictionary<int, FontFace?> substitutes = new();

    /// <summary>Without it the font makes a sign of multiplication of the x in "8x9".</summary>
    private static readonly Feature[] asWritten = [new(Tag.Parse("calt"), 0)];

    [ThreadStatic] private static HarfBuzzSharp.Buffer? scratch;

    private readonly HarfBuzzSharp.Font shaper;
    private readonly SKFont sizeless;
    private readonly float unit;

    private FontFace(SKTypeface typeface)
    {
        Typeface = typeface;
        unit = 1f / typeface.UnitsPerEm;
        using var stream = typeface.OpenStream(out var index);
        var data = GC.AllocateArray<byte>(stream.Length, pinned: true);
        stream.Read(data, data.Length);
        sizeless = new SKFont(typeface, 1) { Subpixel = true };
        Ascent = -sizeless.Metrics.Ascent;
        Descent = sizeless.Metrics.Descent;
        unsafe
        {
            fixed (byte* start = data)
                shaper = new HarfBuzzSharp.Font(new Face(new Blob((nint)start, data.Length, MemoryMode.ReadOnly, () => GC.KeepAlive(data)), index));
        }
        shaper.SetScale(typeface.UnitsPerEm, typeface.UnitsPerEm);
        shaper.SetFunctionsOpenType();
    }

    /// <summary>Clocks have a new text every second.</summary>
    private static HarfBuzzSharp.Buffer Scratch => scratch ??= new HarfBuzzSharp.Buffer();

    public SKTypeface Typeface { get; }

    public float Ascent { get; }

    public float Descent { get; }

    /// <summary>Where font files come from by name; the built-in data unless a test says otherwise.</summary>
    public static Func<string, byte[]?> Files { get; set; } = static name => BuiltIn.Get<BytesAsset>(name) is { } file ? file.Bytes : null;

    public static FontFace Find(string name) => faces.GetOrAdd(name, static file =>
    {
        if (Files(file) is { } bytes) return new FontFace(SKTypeface.FromData(SKData.CreateCopy(bytes)));
        Log.Warning($"There is no font '{file}'; a font of the system stands in.");
        return new FontFace(SKTypeface.Default);
    });

    /// <summary>The system's font for a character that the design's own lacks; none when the system has none either.</summary>
    public static FontFace? FindFor(System.Text.Rune character) => substitutes.GetOrAdd(character.Value, static code =>
    {
        var found = SystemFonts.Find(new System.Text.Rune(code));
        return found is null ? null : faces.GetOrAdd($"{found.FamilyName} {found.FontWeight}", _ => new FontFace(found));
    });

    public bool Has(System.Text.Rune character) => sizeless.ContainsGlyph(character.Value);

    /// <summary>Adds the glyphs of a stretch of text, kerned. Clusters count from the start of <paramref name="text"/>.</summary>
    /// <param name="isLiteral">Every letter stays what it is, as in names and codes.</param>
    public void Shape(string text, int start, int length, float boldness, bool isLiteral, List<ShapedGlyph> glyphs)
    {
        var buffer = Scratch;
        buffer.ClearContents();
        buffer.AddUtf16(text.AsSpan(), start, length);
        buffer.GuessSegmentProperties();
        if (isLiteral) shaper.Shape(buffer, asWritten);
        else shaper.Shape(buffer);
        var infos = buffer.GetGlyphInfoSpan();
        var positions = buffer.GetGlyphPositionSpan();
        for (var i = 0; i < infos.Length; i++)
            glyphs.Add(new ShapedGlyph(this, (ushort)infos[i].Codepoint, (int)infos[i].Cluster, positions[i].XAdvance * unit + boldness,
                new Vector2(positions[i].XOffset, positions[i].YOffset) * unit));
    }
}

/// <summary>A glyph of a text, in shares of the font size.</summary>
internal readonly record struct ShapedGlyph(FontFace Face, ushort Id, int Cluster, float Advance, Vector2 Offset);

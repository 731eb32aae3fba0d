/*
 * Turns a string into glyph rectangles centred on the object and adds one quad for each to the
 * camera's batch. LayOut shapes anew only when the text, font, outline or atlas generation differs
 * from last time; Advance, Fill and Width call it first. Places are kept in font sizes, so that
 * FontSize, colours and the transform take effect without a new layout.
 */
namespace Ostrelle.Engine;

/// <summary>A text that stands in the world, centred on its object and read along its forward axis.</summary>
public sealed class TextMesh : QuadRenderer
{
    /// <summary>Letters are drawn once at this size in pixels and scaled from there.</summary>
    private const float DrawnSize = 96;

    /// <summary>A font size of 100 is one metre at the object's own scale.</summary>
    private const float MetresPerSize = 0.01f;

    private readonly TextLayout layout = new();
    private readonly List<(GlyphImage Image, Vector2 Pen, bool IsRim)> letters = [];
    private (string, Font?, float, int) laidOut;
    private Vector2 size;

    public TextMesh() => SharedMaterial = new Material("Text");

    public string Text { get; set; } = "";

    public Color Color { get; set; } = Color.White;

    public int FontSize { get; set; } = 100;

    public Font? Font { get; set; }

    /// <summary>The width of a line round the letters, as a share of their size.</summary>
    public float Outline { get; set; }

    public Color OutlineColor { get; set; } = Color.Black;

    /// <summary>In metres, at the object's own scale.</summary>
    public float Width
    {
        get
        {
            LayOut();
            return size.X * FontSize * MetresPerSize;
        }
    }

    /// <summary>
    /// The diagonal serves for all three sides, so the box need not follow the object's turn. It
    /// reads the size that the last LayOut left.
    /// </summary>
    public override Bounds Bounds => new(Transform.Position, new Vector3(size.Length() * FontSize * MetresPerSize) * Transform.Scale);

    internal override void Advance(float delta) => LayOut();

    internal override void Fill(QuadBatch quads)
    {
        LayOut();
        SharedMaterial!.MainTexture = GlyphAtlas.Page;
        var scale = FontSize * MetresPerSize * Transform.Scale.X;
        var (right, up, place) = (Transform.Right * scale, Transform.Up * scale, Transform.Position);
        // The rim fades with the letters: alphas of 0.5 and 0.5 give it 0.25.
        var (color, rim) = (Color.ToRgba(), OutlineColor.WithAlpha(OutlineColor.A * Color.A).ToRgba());
        foreach (var (image, pen, isRim) in letters)
        {
            // From pixels at the drawn size to font sizes: 48 pixels become 0.5.
            var (min, max) = (pen + image.Min / DrawnSize, pen + image.Max / DrawnSize);
            var (middle, half) = ((min + max) / 2, (max - min) / 2);
            // Turns the part's Y over for the quad, whose lower corners take it: Y 0.2 with height
            // 0.1 becomes 0.7.
            var part = image.Uv with { Y = 1 - image.Uv.Y - image.Uv.Height };
            quads.Add(place + right * middle.X + up * middle.Y, right * half.X, up * half.Y, part, Vector2.Zero, isRim ? rim : color);
        }
    }

    private void LayOut()
    {
        var now = (Text, Font, Outline, GlyphAtlas.Generation);
        if (laidOut == now) return;
        letters.Clear();
        var font = Font ? Font : Font.Default;
        layout.Shape(Text, font, hasColorCodes: false);
        var height = layout.Face.Ascent + layout.Face.Descent;
        size = new Vector2(layout.Break(float.MaxValue), height * layout.Lines.Count);
        // Rims go into the list first, so that the letters' quads follow theirs in the batch.
        if (Outline > 0) AddLetters(font, height, Outline);
        AddLetters(font, height, 0);
        // The generation is read again because fetching glyphs comes in between.
        laidOut = now with { Item4 = GlyphAtlas.Generation };
    }

    private void AddLetters(Font font, float height, float rim)
    {
        for (var i = 0; i < layout.Lines.Count; i++)
        {
            var line = layout.Lines[i];
            // The baseline of line i, with the block centred on 0: ascent 0.9, descent 0.3 and two
            // lines give 0.3 and -0.9.
            var pen = new Vector2(-line.Width / 2, size.Y / 2 - layout.Face.Ascent - i * height);
            for (var j = line.First; j < line.First + line.Count; j++)
            {
                var glyph = layout.Glyphs[j];
                var image = GlyphAtlas.Get(new GlyphKey(glyph.Face, glyph.Id, (int)(DrawnSize * 64), 0, (int)(rim * DrawnSize * 64), font.Slant, font.Boldness));
                // A glyph without an image adds no quad but still moves the pen.
                if (!image.IsEmpty) letters.Add((image, pen + glyph.Offset, rim > 0));
                pen.X += glyph.Advance;
            }
        }
    }
}

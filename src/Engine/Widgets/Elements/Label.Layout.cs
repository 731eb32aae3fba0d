namespace Ostrelle.Engine;

public partial class Label
{
    /// <summary>Longer texts are for reading, and fill their lines.</summary>
    private const int MostBalanced = 4;

    /// <summary>A last line that is as short beside the others is a word that got left over.</summary>
    private const float StragglerShare = 0.4f;

    private readonly TextLayout layout = new();
    private bool isShaped;
    private Vector2 fittedInto = new(-1);
    private float fittedSize;
    private Vector2 textSize;
    private bool fitsItsRoom;
    private bool wasDrawn;

    /// <summary>The size that the letters have so that the text fits its room; 0 if it can't.</summary>
    public float FittedSize
    {
        get
        {
            Fit(Area.Size);
            return fitsItsRoom ? fittedSize : 0;
        }
    }

    protected internal override Vector2 Measure(Vector2 room)
    {
        Fit(room);
        return textSize;
    }

    /// <summary>Breaks the text for a room in which a side of 0 is free.</summary>
    private void Fit(Vector2 room)
    {
        if (!isShaped)
        {
            isShaped = true;
            fittedInto = new Vector2(-1);
            layout.Shape(text, font ? font : Font.Default, hasColorCodes);
        }
        var rule = Area.SizeRule;
        if (rule.Width.IsContent) room.X = rule.Width.Most;
        if (rule.Height.IsContent) room.Y = rule.Height.Most;
        if (fittedInto == room) return;
        fittedInto = room;
        fitsItsRoom = Fits(fontSize, room);
        if (!fitsItsRoom && shrinks && room.X > 0)
        {
            var (fits, tooLarge) = (fontSize * SmallestShrink, fontSize);
            while (tooLarge - fits > 0.25f)
            {
                var size = (fits + tooLarge) / 2;
                if (Fits(size, room)) fits = size;
                else tooLarge = size;
            }
            fitsItsRoom = Fits(fits, room);
        }
        if (room.X > 0 && layout.Lines.Count is > 1 and <= MostBalanced && (align == TextAlign.Center || layout.Lines[^1].Width * fittedSize < textSize.X * StragglerShare))
            textSize.X = layout.Balance(room.X / fittedSize) * fittedSize;
    }

    private bool Fits(float size, Vector2 room)
    {
        fittedSize = size;
        var width = layout.Break(room.X > 0 ? room.X / size : float.PositiveInfinity, mostLines > 0 ? mostLines : int.MaxValue);
        textSize = new Vector2(width, 1 + (layout.Lines.Count - 1) * lineSpacing) * size;
        textSize.Y *= LineHeight;
        const float tolerance = 0.5f;
        return !layout.IsCut && !layout.SplitsWord && (room.X <= 0 || textSize.X <= room.X + tolerance) && (room.Y <= 0 || textSize.Y <= room.Y + tolerance);
    }

    protected internal override void Draw(WidgetGeometry geometry)
    {
        Fit(Area.Size);
        if (!wasDrawn)
        {
            wasDrawn = true;
            if (FirstDrawn.HasSubscribers) WidgetSystem.AnnounceDrawn(this);
        }
        if (text.Length == 0) return;
        geometry.MovesAsOne = true;
        if (shadow != Vector2.Zero) DrawGlyphs(geometry, shadow, outline, shadowColor * new Color(1, 1, 1, Alpha));
        if (outline > 0) DrawGlyphs(geometry, Vector2.Zero, outline, outlineColor * new Color(1, 1, 1, Alpha));
        DrawGlyphs(geometry, Vector2.Zero, 0, null);
    }

    /// <summary>
    /// Places the glyphs on whole pixels counted from the label's middle, so that they stay sharp when the middle itself
    /// lies on one.
    /// </summary>
    private void DrawGlyphs(WidgetGeometry geometry, Vector2 shift, float rim, Color? oneColor)
    {
        var pixels = PixelsPerUnit;
        var size64 = (int)MathF.Round(fittedSize * pixels * 64);
        if (size64 < 64) return;
        var isSmall = size64 < 48 * 64;
        var rim64 = (int)MathF.Round(rim * pixels * 64);
        var face = font ? font : Font.Default;
        var top = Area.Size.Y * (lineAnchor.Y - 0.5f) + textSize.Y * (1 - lineAnchor.Y);
        var ascent = layout.Face.Ascent + (LineHeight - layout.Face.Ascent - layout.Face.Descent) / 2;
        for (var i = 0; i < layout.Lines.Count; i++)
        {
            var line = layout.Lines[i];
            var x = (StartOf(line) + shift.X) * pixels;
            var y = MathF.Round((top + shift.Y - (ascent + i * lineSpacing * LineHeight) * fittedSize) * pixels);
            for (var j = line.First; j < line.First + line.Count; j++)
            {
                var glyph = layout.Glyphs[j];
                var pen = x + glyph.Offset.X * fittedSize * pixels;
                x += glyph.Advance * fittedSize * pixels;
                var step = isSmall ? MathF.Round(pen * 4) / 4 : MathF.Round(pen);
                var whole = MathF.Floor(step);
                var image = GlyphAtlas.Get(new GlyphKey(glyph.Face, glyph.Id, size64, (int)((step - whole) * 4), rim64, face.Slant, face.Boldness));
                if (image.IsEmpty) continue;
                var at = new Vector2(whole, y + MathF.Round(glyph.Offset.Y * fittedSize * pixels));
                geometry.Add(GlyphAtlas.Page, (at + image.Min) / pixels, (at + image.Max) / pixels, image.Uv,
                    oneColor ?? layout.ColorAt(glyph.Cluster, Color));
            }
        }
    }

    /// <summary>Where a character of the first line stands, from the label's middle.</summary>
    internal float PositionOf(int character)
    {
        Fit(Area.Size);
        return layout.Lines.Count == 0 ? StartOf(default) : StartOf(layout.Lines[0]) + layout.PositionOf(character, layout.Lines[0]) * fittedSize;
    }

    /// <summary>The character boundary of the first line nearest to a place, from the label's middle.</summary>
    internal int CharacterAt(float x)
    {
        Fit(Area.Size);
        return layout.Lines.Count == 0 ? 0 : layout.CharacterAt((x - StartOf(layout.Lines[0])) / fittedSize, layout.Lines[0]);
    }

    /// <summary>The left end of a line, from the label's middle.</summary>
    private float StartOf(TextLine line)
    {
        var width = line.Width * fittedSize;
        return align switch
        {
            TextAlign.Left => -Area.Size.X / 2,
            TextAlign.Right => Area.Size.X / 2 - width,
            _ => -width / 2,
        };
    }
}

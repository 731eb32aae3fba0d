/*
 * Wraps a Skia bitmap so that painters can draw in fractions of the texture, with y upward. The
 * constructor fills the ground and sets the transform that the drawing methods rely on; whatever
 * is drawn later covers what is there. Methods that change transform or clip save the canvas state
 * first and restore it after. When the drawing is done, ToTexture turns the bitmap into a named
 * texture, and Dispose must come after that.
 */
using SkiaSharp;

namespace Ostrelle.Baker;

/// <summary>A texture that garments are drawn on in its own coordinates: 0 to 1 from the lower left corner.</summary>
internal sealed class KitCanvas : IDisposable
{
    private readonly SKBitmap bitmap;
    private readonly SKCanvas canvas;

    public KitCanvas(int width, int height, Color ground)
    {
        bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        canvas = new SKCanvas(bitmap);
        canvas.Clear(Paint(ground).Color);
        // With the shift below, a point (x, y) lands on pixel (x * width, (1 - y) * height), so
        // (0, 0) is the lower left corner.
        canvas.Scale(width, -height);
        canvas.Translate(0, -1);
    }

    public void Box(float left, float bottom, float right, float top, Color color, float rounding = 0)
    {
        using var paint = Paint(color);
        // Skia's top is the smaller y, so bottom goes in its place and the rectangle stays in
        // order on the flipped canvas.
        canvas.DrawRoundRect(new SKRect(left, bottom, right, top), rounding, rounding, paint);
    }

    /// <summary>
    /// Joins the corners in the order given and closes the outline; it needs at least one, as the
    /// first is read unasked.
    /// </summary>
    public void Shape(Color color, params ReadOnlySpan<(float X, float Y)> corners)
    {
        using var path = new SKPathBuilder();
        path.MoveTo(corners[0].X, corners[0].Y);
        foreach (var (x, y) in corners[1..]) path.LineTo(x, y);
        path.Close();
        using var paint = Paint(color);
        using var shape = path.Detach();
        canvas.DrawPath(shape, paint);
    }

    /// <summary>A path that is drawn round (50, 50), with y downward.</summary>
    public void Print(Color color, SKPath path, Vector2 middle, Vector2 scale, float turn)
    {
        using var paint = Paint(color);
        // Skia applies the last transform first: the path is centred on 0, turned, then scaled and
        // flipped upright, then moved. With a scale of 0.001, its top at (50, 0) ends 0.05 above
        // the middle.
        canvas.Save();
        canvas.Translate(middle.X, middle.Y);
        canvas.Scale(scale.X, -scale.Y);
        canvas.RotateRadians(turn);
        canvas.Translate(-50, -50);
        canvas.DrawPath(path, paint);
        canvas.Restore();
    }

    /// <summary>
    /// The width is a share of the texture too: 0.022 on 1024 pixels is about 22.
    /// </summary>
    public void Line(Color color, float width, float x1, float y1, float x2, float y2)
    {
        using var paint = Paint(color);
        (paint.Style, paint.StrokeWidth, paint.StrokeCap) = (SKPaintStyle.Stroke, width, SKStrokeCap.Round);
        canvas.DrawLine(x1, y1, x2, y2, paint);
    }

    /// <summary>One colour at the bottom, another at the top.</summary>
    public void Fade(float left, float bottom, float right, float top, Color low, Color high)
    {
        using var paint = new SKPaint();
        // Both points have x = 0, so the colour changes with height alone.
        using var shader = SKShader.CreateLinearGradient(new SKPoint(0, bottom), new SKPoint(0, top), [Paint(low).Color, Paint(high).Color], SKShaderTileMode.Clamp);
        paint.Shader = shader;
        canvas.DrawRect(new SKRect(left, bottom, right, top), paint);
    }

    /// <summary>Draws within an area only.</summary>
    public void Within(float left, float bottom, float right, float top, Action draw)
    {
        canvas.Save();
        canvas.ClipRect(new SKRect(left, bottom, right, top));
        draw();
        canvas.Restore();
    }

    /// <summary>Bold letters of a height, with an outline, centred on a point of the base line.</summary>
    public void Text(string text, float x, float y, float height, Color color, Color outline, float stretch = 1)
    {
        if (text.Length == 0) return;
        using var font = new SKFont(new InterTypefaces().FromFamilyName("Inter", SKFontStyleWeight.Black, SKFontStyleWidth.Normal, SKFontStyleSlant.Upright), 200);
        canvas.Save();
        canvas.Translate(x, y);
        // At font size 200 a letter counts as 145.4 units high, so a height of 0.040 gives a scale
        // of about 0.000275.
        var scale = height / (200 * 0.727f);
        canvas.Scale(scale * stretch, -scale);
        if (outline.A > 0)
        {
            // The stroke is centred on the letter's edge and the fill comes later, so 9 of its 18
            // font units stay visible, growing with the text.
            using var edge = Paint(outline);
            (edge.Style, edge.StrokeWidth, edge.StrokeJoin) = (SKPaintStyle.Stroke, 18, SKStrokeJoin.Round);
            canvas.DrawText(text, 0, 0, SKTextAlign.Center, font, edge);
        }
        using var paint = Paint(color);
        canvas.DrawText(text, 0, 0, SKTextAlign.Center, font, paint);
        canvas.Restore();
    }

    public Texture ToTexture(string name)
    {
        canvas.Flush();
        var texture = Pictures.ToTexture(bitmap);
        texture.Name = name;
        return texture;
    }

    public void Dispose()
    {
        // The canvas draws into the bitmap, so it goes first.
        canvas.Dispose();
        bitmap.Dispose();
    }

    /// <summary>
    /// Channels must lie in 0 to 1; fractions are cut off, so 0.5 becomes 127. The caller disposes
    /// of the paint.
    /// </summary>
    private static SKPaint Paint(Color c) => new()
    {
        Color = new SKColor((byte)(c.R * 255), (byte)(c.G * 255), (byte)(c.B * 255), (byte)(c.A * 255)), IsAntialias = true,
    };
}

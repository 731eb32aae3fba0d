using SkiaSharp;

namespace Ostrelle.Engine;

/// <summary>A glyph at a size in pixels; the outline widens it on all sides.</summary>
internal readonly record struct GlyphKey(FontFace Face, ushort Id, int Size64, int Shift, int Outline64, float Slant, float Boldness);

/// <summary>Where a glyph lies in the atlas, and where its picture stands from the pen, in pixels with y up.</summary>
internal readonly record struct GlyphImage(Rect Uv, Vector2 Min, Vector2 Max)
{
    public bool IsEmpty => Max.X <= Min.X;
}

/// <summary>
/// All glyphs on the screen, each drawn once at its exact size in pixels. When the atlas is full it begins anew:
/// <see cref="Generation"/> rises and every text takes its glyphs over from the page before.
/// </summary>
internal static class GlyphAtlas
{
    private const int FirstSize = 2048;
    private const int LargestSize = 4096;
    private const int SmallScreen = 900;
    private const int Gap = 1;
    private const int WhiteSize = 4;

    private static Dictionary<GlyphKey, GlyphImage> images = [], pastImages = [];
    private static Texture? page, past;
    private static int lastStart = -1;
    private static int shelfTop;
    private static int shelfHeight = WhiteSize;
    private static int shelfEnd = WhiteSize + Gap;

    public static Texture Page => page ??= NewFirstPage();

    public static int Generation { get; private set; }

    /// <summary>A place in the page that is wholly white, for plain rectangles.</summary>
    public static Rect White => new(1f / Page.Width, 1f / Page.Height, 2f / Page.Width, 2f / Page.Height);

    public static GlyphImage Get(GlyphKey key)
    {
        if (images.TryGetValue(key, out var image)) return image;
        image = pastImages.TryGetValue(key, out var known) ? Copy(key, known) : Draw(key);
        // Only now: it may have begun a new page.
        images[key] = image;
        return image;
    }

    private static GlyphImage Copy(GlyphKey key, GlyphImage known)
    {
        if (known.IsEmpty) return known;
        var (from, generation) = (past!, Generation);
        var (left, top) = ((int)MathF.Round(known.Uv.X * from.Width), (int)MathF.Round(known.Uv.Y * from.Height));
        var (width, height) = ((int)(known.Max.X - known.Min.X), (int)(known.Max.Y - known.Min.Y));
        if (!Place(width + Gap, height + Gap, out var x, out var y)) return default;
        // A page that was full has taken the place of the one with the picture.
        if (generation != Generation) return Draw(key);
        for (var row = 0; row < height; row++)
            from.Pixels.AsSpan((top + row) * from.Width + left, width).CopyTo(Page.Pixels.AsSpan((y + row) * Page.Width + x));
        return Show(x, y, width, height, known.Min);
    }

    private static GlyphImage Draw(GlyphKey key)
    {
        using var font = new SKFont(key.Face.Typeface, key.Size64 / 64f) { Subpixel = true, Hinting = SKFontHinting.None, LinearMetrics = true };
        using var path = PathOf(key, font);
        if (path is null || path.IsEmpty) return default;
        path.Transform(new SKMatrix(1, -key.Slant, key.Shift / 4f, 0, 1, 0, 0, 0, 1));
        var outline = key.Outline64 / 64f;
        var bounds = path.TightBounds;
        bounds.Inflate(outline, outline);
        var box = SKRectI.Ceiling(bounds, outwards: true);
        if (!Place(box.Width + Gap, box.Height + Gap, out var x, out var y)) return default;

        var pixels = Page.Pixels!;
        unsafe
        {
            fixed (byte* start = &pixels[y * Page.Width + x])
            {
                using var bitmap = new SKBitmap();
                bitmap.InstallPixels(new SKImageInfo(box.Width, box.Height, SKColorType.Alpha8, SKAlphaType.Premul), (nint)start, Page.Width);
                using var canvas = new SKCanvas(bitmap);
                using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White, StrokeJoin = SKStrokeJoin.Round };
                if (outline > 0) (paint.Style, paint.StrokeWidth) = (SKPaintStyle.StrokeAndFill, outline * 2);
                canvas.Translate(-box.Left, -box.Top);
                canvas.DrawPath(path, paint);
                // A line much wider than a letter's hole leaves a speck open in its middle, which a narrower one closes.
                paint.StrokeWidth = outline;
                if (outline > 0) canvas.DrawPath(path, paint);
            }
        }
        return Show(x, y, box.Width, box.Height, new Vector2(box.Left, -box.Bottom));
    }

    /// <summary>Has what was written into the page drawn.</summary>
    private static GlyphImage Show(int x, int y, int width, int height, Vector2 min)
    {
        Page.Update(y, y + height);
        var (across, down) = ((float)Page.Width, (float)Page.Height);
        return new GlyphImage(new Rect(x / across, y / down, width / across, height / down), min, min + new Vector2(width, height));
    }

    /// <summary>The letter, widened by a line round it whose corners stay sharp.</summary>
    private static SKPath? PathOf(GlyphKey key, SKFont font)
    {
        var path = font.GetGlyphPath(key.Id);
        if (path is null || key.Boldness <= 0) return path;
        using var paint = new SKPaint { Style = SKPaintStyle.StrokeAndFill, StrokeWidth = key.Boldness * font.Size, StrokeJoin = SKStrokeJoin.Miter };
        using var builder = new SKPathBuilder();
        paint.GetFillPath(path, builder);
        path.Dispose();
        return builder.Detach();
    }

    /// <summary>Finds room on the present shelf or opens the next; a full page makes way for a new one, and one that fills up at once for a larger one.</summary>
    private static bool Place(int width, int height, out int x, out int y)
    {
        (x, y) = (0, 0);
        if (width > LargestSize || height > LargestSize) return false;
        while (true)
        {
            if (shelfEnd + width > Page.Width) (shelfTop, shelfHeight, shelfEnd) = (shelfTop + shelfHeight, 0, 0);
            if (width <= Page.Width && shelfTop + height <= Page.Height) break;
            Restart();
        }
        (x, y) = (shelfEnd, shelfTop);
        shelfEnd += width;
        shelfHeight = Math.Max(shelfHeight, height);
        return true;
    }

    private static void Restart()
    {
        var isCrowded = lastStart == Clock.Frame;
        lastStart = Clock.Frame;
        if (!isCrowded)
        {
            // Hidden texts still refer to the page before last, and would keep it.
            if (past) past.Unload();
            past = Page;
            (images, pastImages) = (pastImages, images);
        }
        page = isCrowded ? NewLargerPage() : NewFirstPage();
        images.Clear();
        (shelfTop, shelfHeight, shelfEnd) = (0, WhiteSize, WhiteSize + Gap);
        Generation++;
    }

    /// <summary>The letters of a small screen are small.</summary>
    private static Texture NewFirstPage() => NewPage(FirstSize, Screen.Height > SmallScreen ? FirstSize : FirstSize / 2);

    private static Texture NewLargerPage()
    {
        var size = Math.Min(Page.Height * 2, LargestSize);
        return NewPage(size, size);
    }

    private static Texture NewPage(int width, int height)
    {
        var pixels = new byte[width * height];
        for (var row = 0; row < WhiteSize; row++) pixels.AsSpan(row * width, WhiteSize).Fill(255);
        return new Texture(width, height, pixels) { Name = "Glyphs", HasMips = false, Wrap = TextureWrap.Clamp };
    }
}

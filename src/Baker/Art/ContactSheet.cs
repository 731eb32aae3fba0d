/*
 * Draws a bundle's pictures into a grid of ten columns and saves it as a PNG. Write collects them
 * through Find, keeps those whose names match and gives each a cell with its name below. Find
 * yields atlas sprites first, cut from the sheets at two pixels a unit, and then the textures that
 * aren't such sheets. Draw shrinks a plain picture to fit, but stretches one with a border as nine
 * patches.
 */
using SkiaSharp;

namespace Ostrelle.Baker;

/// <summary>Shows all pictures of a bundle with their names, sliced ones stretched as a screen would.</summary>
public static class ContactSheet
{
    /// <summary>
    /// Leaves a room of 200 by 176 pixels for the picture. Below 144 the room would be lower than
    /// 100, and Math.Clamp in Draw would throw.
    /// </summary>
    private const int Cell = 220;
    private const int Columns = 10;

    public static void Write(Bundle bundle, string png, params string[] parts)
    {
        var pictures = Find(bundle).Where(p => parts.Length == 0 || parts.Any(n => p.Name.Contains(n, StringComparison.OrdinalIgnoreCase))).ToList();
        // Rounds up, so 23 pictures take 3 rows. Without any there is still one row, as a surface
        // can't have a height of zero.
        var rows = Math.Max(1, (pictures.Count + Columns - 1) / Columns);
        using var surface = SKSurface.Create(new SKImageInfo(Columns * Cell, rows * Cell));
        var canvas = surface.Canvas;
        canvas.Clear(SKColor.Parse("#2A4173"));
        using var font = new SKFont(SKTypeface.FromStream(new MemoryStream(BuiltIn.Get<BytesAsset>("Inter-Medium")!.Bytes)), 18);
        using var paint = new SKPaint { Color = SKColors.White, IsAntialias = true };
        for (var i = 0; i < pictures.Count; i++)
        {
            var (x, y) = (i % Columns * Cell, i / Columns * Cell);
            Draw(canvas, pictures[i], new SKRect(x + 10, y + 10, x + Cell - 10, y + Cell - 34));
            canvas.DrawText(pictures[i].Name, x + Cell / 2, y + Cell - 12, SKTextAlign.Center, font, paint);
        }
        using var data = surface.Snapshot().Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(png, data.ToArray());
    }

    private static IEnumerable<Picture> Find(Bundle bundle)
    {
        var sheets = new HashSet<Texture>();
        foreach (var sheet in bundle.GetAll<Atlas>().SelectMany(static atlas => atlas.Sprites).GroupBy(static sprite => sprite.Sheet))
        {
            var image = ToImage(sheet.Key.TextureFor(2)!);
            // Both scales are noted before the loop over textures below, or whole sheets would
            // appear among the pictures.
            sheets.UnionWith([sheet.Key.TextureFor(1)!, sheet.Key.TextureFor(2)!]);
            foreach (var sprite in sheet) yield return new Picture(sprite.Name, Cut(image, sprite.Uv), sprite.Border);
        }
        foreach (var texture in bundle.GetAll<Texture>())
            if (!sheets.Contains(texture)) yield return new Picture(texture.Name, ToImage(texture), default);
    }

    /// <summary>
    /// Uv holds shares of the sheet, so it is multiplied by the size in pixels; rounding removes
    /// the small errors of float division.
    /// </summary>
    private static SKImage Cut(SKImage sheet, Rect uv) => sheet.Subset(SKRectI.Round(new SKRect(
        uv.X * sheet.Width, uv.Y * sheet.Height, (uv.X + uv.Width) * sheet.Width, (uv.Y + uv.Height) * sheet.Height)));

    private static void Draw(SKCanvas canvas, Picture picture, SKRect room)
    {
        var (image, border) = (picture.Image, picture.Border);
        using var paint = new SKPaint { IsAntialias = true };
        if (border.IsEmpty)
        {
            // Never enlarges: a picture of 400 by 100 is halved to 200 by 50, while a small one
            // keeps its size.
            var scale = Math.Min(1, Math.Min(room.Width / image.Width, room.Height / image.Height));
            var (w, h) = (image.Width * scale, image.Height * scale);
            canvas.DrawImage(image, SKRect.Create(room.MidX - w / 2, room.MidY - h / 2, w, h), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear), paint);
            return;
        }
        // Pictures have two pixels a unit: at half size the corners are as large as on a screen.
        canvas.Save();
        canvas.Scale(0.5f);
        // The part that stretches. Borders are in units and so are doubled: 24 on every side of a
        // 128 pixel image leaves 48 to 80.
        var center = new SKRectI((int)border.Left * 2, (int)border.Top * 2, image.Width - (int)border.Right * 2, image.Height - (int)border.Bottom * 2);
        // Height on the finished sheet: an image of 300 pixels gets 150, one of 64 gets the least,
        // 100. The canvas is at half scale, so the rectangle below doubles its coordinates and
        // reaches a full height up and down from the middle.
        var height = Math.Clamp(image.Height / 2f, 100, room.Height);
        canvas.DrawImageNinePatch(image, center, new SKRect(room.Left * 2, room.MidY * 2 - height, room.Right * 2, room.MidY * 2 + height), SKFilterMode.Linear, paint);
        canvas.Restore();
    }

    private static SKImage ToImage(Texture texture) =>
        SKImage.FromPixelCopy(new SKImageInfo(texture.Width, texture.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul), texture.Pixels);

    private sealed record Picture(string Name, SKImage Image, Border Border);
}

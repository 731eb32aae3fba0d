using SkiaSharp;

namespace Ostrelle.Baker;

/// <summary>Shows all sprites of a bundle with their names, sliced ones stretched as a screen would.</summary>
public static class ContactSheet
{
    private const int Cell = 220;
    private const int Columns = 10;

    public static void Write(Bundle bundle, string png, params string[] parts)
    {
        var sprites = bundle.GetAll<Atlas>().SelectMany(a => a.Sprites)
            .Where(s => parts.Length == 0 || parts.Any(p => s.Name.Contains(p, StringComparison.OrdinalIgnoreCase))).ToList();
        var rows = (sprites.Count + Columns - 1) / Columns;
        using var surface = SKSurface.Create(new SKImageInfo(Columns * Cell, Math.Max(1, rows) * Cell));
        var canvas = surface.Canvas;
        canvas.Clear(SKColor.Parse("#2A4173"));
        using var font = new SKFont(SKTypeface.FromStream(new MemoryStream(BuiltIn.Get<BytesAsset>("Inter-Medium")!.Bytes)), 18);
        using var paint = new SKPaint { Color = SKColors.White, IsAntialias = true };
        var images = new Dictionary<Atlas, SKImage>();
        for (var i = 0; i < sprites.Count; i++)
        {
            var (sprite, x, y) = (sprites[i], i % Columns * Cell, i / Columns * Cell);
            if (!images.TryGetValue(sprite.Atlas!, out var image)) images[sprite.Atlas!] = image = ToImage(sprite.Atlas!.TextureFor(2)!);
            Draw(canvas, image, sprite, new SKRect(x + 10, y + 10, x + Cell - 10, y + Cell - 34));
            canvas.DrawText(sprite.Name, x + Cell / 2, y + Cell - 12, SKTextAlign.Center, font, paint);
        }
        using var data = surface.Snapshot().Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(png, data.ToArray());
    }

    private static void Draw(SKCanvas canvas, SKImage image, AtlasSprite sprite, SKRect room)
    {
        var from = SKRectI.Round(new SKRect(
            sprite.Uv.X * image.Width, sprite.Uv.Y * image.Height,
            (sprite.Uv.X + sprite.Uv.Width) * image.Width, (sprite.Uv.Y + sprite.Uv.Height) * image.Height));
        using var picture = image.Subset(from);
        using var paint = new SKPaint { IsAntialias = true };
        if (sprite.Border.IsEmpty)
        {
            var scale = Math.Min(2, Math.Min(room.Width / sprite.Size.X, room.Height / sprite.Size.Y));
            var (w, h) = (sprite.Size.X * scale, sprite.Size.Y * scale);
            canvas.DrawImage(picture, SKRect.Create(room.MidX - w / 2, room.MidY - h / 2, w, h), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear), paint);
            return;
        }
        // The picture has two pixels a unit: draw it at half size, so that its corners keep theirs.
        canvas.Save();
        canvas.Scale(0.5f);
        var border = sprite.Border;
        var center = new SKRectI((int)border.Left * 2, (int)border.Top * 2, picture.Width - (int)border.Right * 2, picture.Height - (int)border.Bottom * 2);
        var height = Math.Min(room.Height, Math.Max(sprite.Size.Y, 100));
        canvas.DrawImageNinePatch(picture, center, new SKRect(room.Left * 2, (room.MidY - height / 2) * 2, room.Right * 2, (room.MidY + height / 2) * 2), SKFilterMode.Linear, paint);
        canvas.Restore();
    }

    private static SKImage ToImage(Texture texture) =>
        SKImage.FromPixelCopy(new SKImageInfo(texture.Width, texture.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul), texture.Pixels);
}

using SkiaSharp;

namespace Ostrelle.Engine;

/// <summary>Turns pictures into the bytes of a PNG file and back.</summary>
public static class Picture
{
    /// <summary>Reads PNG, JPEG and WebP; none when the bytes are no picture.</summary>
    /// <param name="largest">The longest side that is welcome. Without it a small file from outside could fill the memory.</param>
    public static Texture? Decode(ReadOnlySpan<byte> file, int largest = int.MaxValue)
    {
        using var data = SKData.CreateCopy(file);
        using var codec = SKCodec.Create(data);
        if (codec is null || Math.Max(codec.Info.Width, codec.Info.Height) > largest) return null;
        using var bitmap = SKBitmap.Decode(codec, codec.Info.WithColorType(SKColorType.Rgba8888).WithAlphaType(SKAlphaType.Unpremul));
        return bitmap is null ? null : new Texture(bitmap.Width, bitmap.Height, bitmap.Bytes);
    }

    public static unsafe byte[] EncodePng(Texture texture)
    {
        if (texture.Pixels is not { } pixels) throw new InvalidOperationException($"'{texture.Name}' has no pixels to write.");
        fixed (byte* start = pixels)
        {
            var info = new SKImageInfo(texture.Width, texture.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
            using var map = new SKPixmap(info, (nint)start);
            using var data = map.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, 6))!;
            return data.ToArray();
        }
    }
}

using SkiaSharp;

namespace Ostrelle.Engine;

/// <summary>Turns pictures into the bytes of a file and back.</summary>
public static class Picture
{
    /// <summary>Reads PNG, JPEG and WebP; none when the bytes are no picture. It stays packed in them until it is drawn.</summary>
    /// <param name="largest">The longest side that is welcome. Without it a small file from outside could fill the memory.</param>
    public static Texture? Decode(byte[] file, int largest = int.MaxValue)
    {
        using var codec = SKCodec.Create(new MemoryStream(file));
        if (codec is null || Math.Max(codec.Info.Width, codec.Info.Height) > largest) return null;
        // Only who has read it all knows that it is whole.
        using var whole = Unpack(codec);
        return whole is null ? null : new Texture(whole.Width, whole.Height, pixels => Unpack(file, pixels));
    }

    public static byte[] EncodePng(Texture texture)
    {
        using var image = ToImage(texture);
        using var map = image.PeekPixels();
        using var data = map.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, 6))!;
        return data.ToArray();
    }

    /// <summary>A moving picture in the format WebP. After its last frame it begins again.</summary>
    /// <param name="quality">From 0, the smallest file, to 100.</param>
    public static byte[] EncodeFilm(IEnumerable<Texture> frames, TimeSpan each, float quality)
    {
        var images = frames.Select(ToImage).ToList();
        using var data = SKWebpEncoder.EncodeAnimated(
            [.. images.Select(image => new SKWebpEncoderFrame(image, each))], new SKWebpEncoderOptions(SKWebpEncoderCompression.Lossy, quality))!;
        images.ForEach(static image => image.Dispose());
        return data.ToArray();
    }

    private static void Unpack(byte[] file, Span<byte> pixels)
    {
        using var codec = SKCodec.Create(new MemoryStream(file));
        using var bitmap = Unpack(codec);
        bitmap!.GetPixelSpan().CopyTo(pixels);
    }

    private static SKBitmap? Unpack(SKCodec codec) =>
        SKBitmap.Decode(codec, codec.Info.WithColorType(SKColorType.Rgba8888).WithAlphaType(SKAlphaType.Unpremul));

    private static SKImage ToImage(Texture texture)
    {
        if (texture.Pixels is not { } pixels) throw new InvalidOperationException($"'{texture.Name}' has no pixels to write.");
        return SKImage.FromPixelCopy(new SKImageInfo(texture.Width, texture.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul), pixels);
    }
}

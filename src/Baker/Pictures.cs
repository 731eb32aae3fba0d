/*
 * Copies a Skia bitmap into a Texture as tightly packed RGBA bytes with unpremultiplied alpha.
 */
using SkiaSharp;

namespace Ostrelle.Baker;

public static class Pictures
{
    public static Texture ToTexture(SKBitmap bitmap)
    {
        var info = new SKImageInfo(bitmap.Width, bitmap.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        var pixels = new byte[info.BytesSize];
        unsafe
        {
            // Pinned, so that the garbage collector can't move the array while Skia writes into
            // it.
            fixed (byte* p = pixels)
                if (!bitmap.PeekPixels().ReadPixels(info, (nint)p, info.RowBytes)) throw new InvalidDataException("The pixels can't be read.");
        }
        return new Texture(info.Width, info.Height, pixels);
    }
}

using System.Runtime.CompilerServices;

namespace Ostrelle.Engine;

/// <summary>
/// A picture as the graphics card takes it: bottom row first, blue before red, colours multiplied by alpha, each smaller copy behind the one
/// before. It is made beside the frames, outside the collector's memory, and goes as soon as the card has it.
/// </summary>
internal sealed unsafe class ReadyPicture : IDisposable
{
    private readonly uint* pixels;
    private bool isFree;

    /// <param name="unpack">Fills clear room with four bytes a pixel, top row first.</param>
    /// <param name="isTurned">They come from such a picture, and have its order and colours already.</param>
    public ReadyPicture(Action<Span<byte>> unpack, int width, int height, bool hasMips, bool isTurned = false)
    {
        (Width, Height) = (width, height);
        Levels = hasMips ? CountLevels(width, height) : 1;
        pixels = (uint*)LargePages.Take(Size);
        unpack(new Span<byte>(pixels, width * height * sizeof(uint)));
        for (var y = 0; 2 * y < height && !isTurned; y++) Turn(pixels + y * width, pixels + (height - 1 - y) * width, width);
        for (var level = 1; level < Levels; level++) Halve(level);
    }

    ~ReadyPicture() => Free();

    public int Width { get; }

    public int Height { get; }

    /// <summary>How many copies there are, with the picture itself.</summary>
    public int Levels { get; }

    private nuint Size => (nuint)PlaceOf(Levels) * sizeof(uint);

    public static int CountLevels(int width, int height) => 1 + (int)MathF.Log2(Math.Max(width, height));

    public (int Width, int Height) SizeOf(int level) => (Math.Max(Width >> level, 1), Math.Max(Height >> level, 1));

    public void* PixelsOf(int level) => pixels + PlaceOf(level);

    public void Dispose()
    {
        GC.SuppressFinalize(this);
        Free();
    }

    private void Free()
    {
        if (isFree) return;
        isFree = true;
        LargePages.Free(pixels, Size);
    }

    private long PlaceOf(int level)
    {
        var place = 0L;
        for (var i = 0; i < level; i++) place += (long)SizeOf(i).Width * SizeOf(i).Height;
        return place;
    }

    /// <summary>
    /// Lets two rows, or the middle one with itself, change places and makes their colours ready. The compiler would come back to improve
    /// the loop only after the first million pixels.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void Turn(uint* low, uint* high, int width)
    {
        for (var x = 0; x < width; x++) (low[x], high[x]) = (Turn(high[x]), Turn(low[x]));
    }

    /// <summary>Red and blue change places, and all are multiplied by alpha, two at a time.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static uint Turn(uint pixel)
    {
        var alpha = pixel >> 24;
        var redBlue = BitOperations.RotateLeft(pixel & 0xFF00FF, 16);
        if (alpha == 255) return redBlue | pixel & 0xFF00FF00;
        redBlue = redBlue * alpha + 0x800080;
        var green = (pixel >> 8 & 0xFF) * alpha + 0x80;
        redBlue = (redBlue + (redBlue >> 8 & 0xFF00FF)) >> 8 & 0xFF00FF;
        return redBlue | ((green + (green >> 8)) >> 8) << 8 | alpha << 24;
    }

    /// <summary>Makes a copy from the one before: each pixel is the mean of four.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void Halve(int level)
    {
        var source = (uint*)PixelsOf(level - 1);
        var target = (uint*)PixelsOf(level);
        var ((sourceWidth, sourceHeight), (width, height)) = (SizeOf(level - 1), SizeOf(level));
        var aside = sourceWidth > 1 ? 1 : 0;
        for (var y = 0; y < height; y++)
        {
            var row = source + y * 2 * sourceWidth;
            var next = sourceHeight > 1 ? row + sourceWidth : row;
            for (var x = 0; x < width; x++)
            {
                var (a, b, c, d) = (row[x * 2], row[x * 2 + aside], next[x * 2], next[x * 2 + aside]);
                var even = (a & 0xFF00FF) + (b & 0xFF00FF) + (c & 0xFF00FF) + (d & 0xFF00FF) + 0x20002;
                var odd = (a >> 8 & 0xFF00FF) + (b >> 8 & 0xFF00FF) + (c >> 8 & 0xFF00FF) + (d >> 8 & 0xFF00FF) + 0x20002;
                *target++ = even >> 2 & 0xFF00FF | (odd >> 2 & 0xFF00FF) << 8;
            }
        }
    }
}

using System.IO.Compression;

namespace Ostrelle.Engine;

/// <summary>
/// Deflated pixels: as small as a PNG and read in half the time. That is still too long for a frame, so they are unpacked beside it, and in
/// strips that several processors can share. A large picture has a copy of half its size behind it, for things that nobody sees from near.
/// </summary>
internal sealed class TextureFormat : AssetFormat<Texture>
{
    /// <summary>In bytes, unpacked.</summary>
    private const int Strip = 1 << 20;

    internal override bool StandsAlone => true;

    internal override bool IsReadAgain => true;

    /// <summary>Width and height, and whether there is a half.</summary>
    internal override int Head => 2 * sizeof(int) + sizeof(bool);

    public override void Write(BinaryWriter writer, Texture texture)
    {
        var pixels = texture.Pixels ?? throw new InvalidOperationException($"The texture '{texture.Name}' has no pixels.");
        var hasHalf = !texture.IsForWidgets && ReadyPicture.CountLevels(texture.Width, texture.Height) >= GpuTexture.LevelsOfLarge;
        writer.Write(texture.Width);
        writer.Write(texture.Height);
        writer.Write(hasHalf);
        var strips = pixels.Chunk(Strip).Concat(hasHalf ? HalfOf(texture).Chunk(Strip) : []).Select(Deflate).ToList();
        foreach (var strip in strips) writer.Write(strip.Length);
        foreach (var strip in strips) writer.Write(strip);
    }

    public override Texture Read(AssetReader reader)
    {
        var (width, height, hasHalf) = (reader.ReadInt32(), reader.ReadInt32(), reader.ReadBoolean());
        // A damaged size is told now and not when it is drawn.
        var size = checked(width * height * 4);
        var (whole, half) = (CountStrips(size), hasHalf ? CountStrips((width >> 1) * (height >> 1) * 4) : 0);
        var (packed, name) = (reader.Rest, $"{reader.Bundle.Name}/{reader.Name}");
        return new Texture(width, height, pixels => Unpack(packed, pixels, 0, whole + half, name))
        {
            UnpackHalf = hasHalf ? pixels => Unpack(packed, pixels, whole, whole + half, name) : null,
        };
    }

    private static unsafe byte[] HalfOf(Texture texture)
    {
        using var picture = new ReadyPicture(room => texture.Pixels.CopyTo(room), texture.Width, texture.Height, hasMips: true);
        var (width, height) = picture.SizeOf(1);
        return new Span<byte>(picture.PixelsOf(1), width * height * 4).ToArray();
    }

    private static byte[] Deflate(byte[] strip)
    {
        using var packed = new MemoryStream();
        using (var deflate = new DeflateStream(packed, CompressionLevel.Optimal)) deflate.Write(strip);
        return packed.ToArray();
    }

    private static int CountStrips(int bytes) => (bytes + Strip - 1) / Strip;

    /// <summary>What can't be read stays clear.</summary>
    /// <param name="first">The picture's own first strip, of all that there are.</param>
    private static unsafe void Unpack(Func<Stream> packed, Span<byte> pixels, int first, int all, string name)
    {
        var length = pixels.Length;
        fixed (byte* start = pixels)
        {
            var room = start;
            try
            {
                var places = ReadPlaces(packed, all);
                if (length <= Strip) Inflate(0);
                else Parallel.For(0, CountStrips(length), Inflate);

                void Inflate(int strip)
                {
                    using var part = packed();
                    part.Position = places[first + strip];
                    using var inflate = new DeflateStream(part, CompressionMode.Decompress);
                    inflate.ReadExactly(new Span<byte>(room + strip * Strip, Math.Min(Strip, length - strip * Strip)));
                }
            }
            catch (Exception e) when (e is InvalidDataException or IOException or AggregateException)
            {
                Log.Error($"'{name}' can't be read: {(e.InnerException ?? e).Message}");
            }
        }
    }

    /// <summary>Where each strip begins.</summary>
    private static long[] ReadPlaces(Func<Stream> packed, int strips)
    {
        using var reader = new BinaryReader(packed());
        var places = new long[strips];
        var place = (long)strips * sizeof(int);
        for (var i = 0; i < strips; i++)
        {
            places[i] = place;
            place += reader.ReadInt32();
        }
        return places;
    }
}

using System.IO.Compression;

namespace Ostrelle.Engine;

/// <summary>
/// Deflated pixels: as small as a PNG and read in half the time. That is still too long for a frame, so they are unpacked beside it.
/// </summary>
internal sealed class TextureFormat : AssetFormat<Texture>
{
    internal override bool StandsAlone => true;

    internal override bool IsReadAgain => true;

    /// <summary>Width and height.</summary>
    internal override int Head => 2 * sizeof(int);

    public override void Write(BinaryWriter writer, Texture texture)
    {
        writer.Write(texture.Width);
        writer.Write(texture.Height);
        using var deflate = new DeflateStream(writer.BaseStream, CompressionLevel.Optimal, leaveOpen: true);
        deflate.Write(texture.Pixels ?? throw new InvalidOperationException($"The texture '{texture.Name}' has no pixels."));
    }

    public override Texture Read(AssetReader reader)
    {
        var (width, height) = (reader.ReadInt32(), reader.ReadInt32());
        var (packed, source, name) = (reader.Rest, reader.Bundle.Name, reader.Name);
        // A damaged size is told now and not when it is drawn.
        _ = checked(width * height * 4);
        return new Texture(width, height, pixels => Unpack(packed, pixels, $"{source}/{name}"));
    }

    /// <summary>What can't be read stays clear.</summary>
    private static void Unpack(Func<Stream> packed, Span<byte> pixels, string name)
    {
        try
        {
            using var inflate = new DeflateStream(packed(), CompressionMode.Decompress);
            inflate.ReadExactly(pixels);
        }
        catch (Exception e) when (e is InvalidDataException or IOException)
        {
            Log.Error($"'{name}' can't be read: {e.Message}");
        }
    }
}

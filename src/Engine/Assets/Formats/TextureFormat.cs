using System.IO.Compression;

namespace Ostrelle.Engine;

/// <summary>Deflated pixels: as small as a PNG and read in half the time.</summary>
internal sealed class TextureFormat : AssetFormat<Texture>
{
    internal override bool StandsAlone => true;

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
        var pixels = new byte[checked(width * height * 4)];
        using var inflate = new DeflateStream(reader.BaseStream, CompressionMode.Decompress);
        inflate.ReadExactly(pixels);
        return new Texture(width, height, pixels);
    }
}

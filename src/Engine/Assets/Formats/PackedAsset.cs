using System.Text;

namespace Ostrelle.Engine;

/// <summary>An asset as it lies in a bundle file. The source is the file that an author would open to change it.</summary>
public sealed record PackedAsset(string Kind, string Name, string Source, byte[] Data)
{
    public static PackedAsset Of(EngineObject asset, string source = "")
    {
        var format = AssetFormats.Of(asset);
        using var stream = new MemoryStream();
        using (var writer = new BinaryWriter(stream, Encoding.UTF8, leaveOpen: true)) format.WriteAny(writer, asset);
        return new PackedAsset(format.Kind, asset.Name, source, stream.ToArray());
    }

    public static PackedAsset OfText(string kind, string name, string source, string text) =>
        new(kind, name, source, Encoding.UTF8.GetBytes(text));
}

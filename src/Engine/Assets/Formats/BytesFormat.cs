/*
 * Stores the bytes as one array: a 32-bit count, then the content.
 */
namespace Ostrelle.Engine;

internal sealed class BytesFormat : AssetFormat<BytesAsset>
{
    public override void Write(BinaryWriter writer, BytesAsset asset) => writer.WriteArray(asset.Bytes);

    public override BytesAsset Read(AssetReader reader) => new(reader.ReadArray<byte>());
}

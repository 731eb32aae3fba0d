namespace Ostrelle.Engine;

/// <summary>A file as it is: a font, say.</summary>
public sealed class BytesAsset(byte[] bytes) : Asset
{
    public byte[] Bytes { get; private set; } = bytes;

    public override long SizeInBytes => Bytes.Length;

    protected override void Release() => Bytes = [];
}

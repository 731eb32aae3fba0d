using System.Runtime.InteropServices;
using System.Text;

namespace Ostrelle.Engine;

/// <summary>Reads one asset's data and finds the other assets that it refers to.</summary>
public sealed class AssetReader : BinaryReader
{
    private readonly byte[] data;

    internal AssetReader(Bundle bundle, BundleEntry entry, byte[] data, Func<Stream> rest) : base(new MemoryStream(data), Encoding.UTF8)
    {
        this.data = data;
        Bundle = bundle;
        Name = entry.Name;
        Source = entry.Source;
        Rest = rest;
    }

    public Bundle Bundle { get; }

    public string Name { get; }

    /// <summary>The file in the content that the asset was made from, for messages.</summary>
    public string Source { get; }

    /// <summary>Opens what follows the <see cref="AssetFormat.Head"/>, at any time and as often as it is wanted, also when the bundle is closed.</summary>
    internal Func<Stream> Rest { get; }

    /// <summary>An asset that the text names: of this bundle, shared by all screens, or built in.</summary>
    public EngineObject? Find(Type type, string name) => Bundle.Find(type, name);

    /// <summary>All data as a text, without a byte-order mark.</summary>
    public string Text()
    {
        var text = Encoding.UTF8.GetString(data);
        return text.Length > 0 && text[0] == '\uFEFF' ? text[1..] : text;
    }

    /// <summary>What <see cref="BinaryAssetExtensions.WriteArray{T}"/> wrote.</summary>
    public T[] ReadArray<T>() where T : unmanaged
    {
        var array = new T[ReadInt32()];
        BaseStream.ReadExactly(MemoryMarshal.AsBytes(array.AsSpan()));
        return array;
    }
}

public static class BinaryAssetExtensions
{
    public static void WriteArray<T>(this BinaryWriter writer, ReadOnlySpan<T> items) where T : unmanaged
    {
        writer.Write(items.Length);
        writer.Write(MemoryMarshal.AsBytes(items));
    }

    public static void WriteArray<T>(this BinaryWriter writer, T[] items) where T : unmanaged =>
        writer.WriteArray((ReadOnlySpan<T>)items);
}

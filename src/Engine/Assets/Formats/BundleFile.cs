using System.Text;

namespace Ostrelle.Engine;

/// <summary>The layout of a bundle file: a mark, the index of all assets in order, then their data.</summary>
public static class BundleFile
{
    /// <summary>Another one for each change of what lies in a bundle and how.</summary>
    public const uint Mark = 0x354E424F;

    public static void Write(Stream stream, IReadOnlyCollection<PackedAsset> assets)
    {
        using var writer = new BinaryWriter(stream, Encoding.UTF8, leaveOpen: true);
        writer.Write(Mark);
        writer.Write(assets.Count);
        foreach (var asset in assets)
        {
            writer.Write(asset.Kind);
            writer.Write(asset.Name);
            writer.Write(asset.Source);
            writer.Write(asset.Data.Length);
        }
        foreach (var asset in assets) writer.Write(asset.Data);
    }

    /// <summary>All assets as they were written.</summary>
    public static List<PackedAsset> Read(Stream stream)
    {
        var assets = new List<PackedAsset>();
        foreach (var entry in ReadIndex(stream))
        {
            var data = new byte[entry.Length];
            stream.Position = entry.Offset;
            stream.ReadExactly(data);
            assets.Add(new PackedAsset(entry.Format.Kind, entry.Name, entry.Source, data));
        }
        return assets;
    }

    /// <exception cref="InvalidDataException">The stream holds no whole bundle.</exception>
    internal static List<BundleEntry> ReadIndex(Stream stream)
    {
        using var reader = new BinaryReader(stream, Encoding.UTF8, leaveOpen: true);
        try
        {
            if (reader.ReadUInt32() != Mark) throw new InvalidDataException("it is no bundle of this version");
            var count = reader.ReadInt32();
            var entries = new List<BundleEntry>(Math.Clamp(count, 0, 4096));
            for (var i = 0; i < count; i++)
                entries.Add(new BundleEntry(reader.ReadString(), reader.ReadString(), reader.ReadString(), reader.ReadInt32()));
            var offset = stream.Position;
            foreach (var entry in entries)
            {
                if (entry.Length < 0) throw new InvalidDataException("its index is damaged");
                entry.Offset = offset;
                offset += entry.Length;
            }
            if (offset != stream.Length) throw new InvalidDataException("it is cut off");
            return entries;
        }
        catch (Exception e) when (e is IOException or FormatException or ArgumentException)
        {
            throw new InvalidDataException("it is cut off or damaged", e);
        }
    }
}

/// <summary>An asset's place in an open bundle, and the asset itself once it has been used.</summary>
internal sealed class BundleEntry(string kind, string name, string source, int length)
{
    private volatile bool isReady;

    /// <summary>The asset, or a loose reference to it.</summary>
    private volatile object? held;

    public AssetFormat Format { get; } = AssetFormats.Of(kind);

    public string Name { get; } = name;

    public string Source { get; } = source;

    public int Length { get; } = length;

    public long Offset { get; set; }

    /// <summary>Held while an asset is read that stands alone.</summary>
    public Lock Loading { get; } = new();

    public EngineObject? Asset
    {
        get => (held is WeakReference loose ? loose.Target : held) as EngineObject;
        set => held = value;
    }

    /// <summary>Being read right now: assets may refer to each other in a ring.</summary>
    public bool IsUnderWay { get; private set; }

    /// <summary>Somebody has asked for it; others were read ahead and are still to be used.</summary>
    public bool IsTaken { get; set; }

    /// <summary>The asset is whole, or none for good, so that a broken one is reported once.</summary>
    public bool IsAtHand(out EngineObject? asset)
    {
        asset = Asset;
        return isReady && (asset is not null || held is null);
    }

    public void Begin() => (IsUnderWay, IsTaken) = (true, false);

    public void Finish() => (IsUnderWay, isReady) = (false, true);

    /// <summary>From now on the asset lives only as long as somebody uses it; after that it is read anew.</summary>
    public void LetGo()
    {
        if (Format.IsReadAgain && IsTaken && isReady && held is EngineObject asset) held = new WeakReference(asset);
    }
}

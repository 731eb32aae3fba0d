/*
 * Stores each bundle's name and hash, with its dependencies joined by slashes into one string.
 * Read drops empty parts, because splitting an empty string would otherwise give one empty name
 * instead of no dependencies.
 */
namespace Ostrelle.Engine;

internal sealed class ManifestFormat : AssetFormat<BundleManifest>
{
    public override void Write(BinaryWriter writer, BundleManifest manifest)
    {
        writer.Write(manifest.Bundles.Count);
        foreach (var (name, entry) in manifest.Bundles)
        {
            writer.Write(name);
            writer.Write(entry.Hash);
            writer.Write(string.Join('/', entry.Dependencies));
        }
    }

    public override BundleManifest Read(AssetReader reader)
    {
        var bundles = new Dictionary<string, BundleManifest.Entry>();
        // The key is evaluated before the value, so the name is read first, as written.
        for (var left = reader.ReadInt32(); left > 0; left--)
            bundles[reader.ReadString()] = new BundleManifest.Entry(
                reader.ReadString(), reader.ReadString().Split('/', StringSplitOptions.RemoveEmptyEntries));
        return new BundleManifest(bundles);
    }
}

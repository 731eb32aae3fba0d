namespace Ostrelle.Engine;

/// <summary>The shipped bundles with the hash of each and all bundles that it needs, near and far.</summary>
public sealed class BundleManifest(IReadOnlyDictionary<string, BundleManifest.Entry> bundles) : Asset
{
    private readonly Dictionary<string, Entry> bundles = new(bundles, StringComparer.OrdinalIgnoreCase);

    /// <summary>The name under which the manifest lies in its own bundle.</summary>
    public const string AssetName = "AssetBundleManifest";

    /// <summary>The manifest bundle's file name.</summary>
    public const string FileName = "Data_Android";

    public IReadOnlyDictionary<string, Entry> Bundles => bundles;

    /// <summary>Empty for an unknown bundle.</summary>
    public string[] AllDependencies(string bundle) => bundles.TryGetValue(bundle, out var entry) ? entry.Dependencies : [];

    /// <summary>32 hexadecimal digits; empty for an unknown bundle.</summary>
    public string Hash(string bundle) => bundles.TryGetValue(bundle, out var entry) ? entry.Hash : "";

    public sealed record Entry(string Hash, string[] Dependencies);
}

namespace Ostrelle.Engine;

/// <summary>The formats of all kinds of assets.</summary>
public static class AssetFormats
{
    [Lasting]
    private static readonly Lazy<Dictionary<string, AssetFormat>> byKind = new(() =>
        typeof(AssetFormat).Assembly.GetTypes()
            .Where(t => !t.IsAbstract && t.IsAssignableTo(typeof(AssetFormat)))
            .Select(t => (AssetFormat)Activator.CreateInstance(t)!)
            .ToDictionary(f => f.Kind));

    /// <summary>The format of a kind; a kind without one is the class name of a data asset.</summary>
    public static AssetFormat Of(string kind) => byKind.Value.GetValueOrDefault(kind) ?? new DataAssetFormat(kind);

    public static AssetFormat Of(EngineObject asset)
    {
        for (var type = asset.GetType(); type is not null; type = type.BaseType)
            if (byKind.Value.Values.FirstOrDefault(f => f.AssetType == type) is { } format) return format;
        throw new NotSupportedException($"There is no format for a {asset.GetType().Name}.");
    }
}

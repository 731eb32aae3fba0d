namespace Ostrelle.Game;

/// <summary>Which files have been fetched from the content server, in which version. All else is read as shipped.</summary>
public static partial class ResourceManager
{
    private const string CacheKey = "CachedData";
    private const string CacheVersionKey = "AssetCachedVersion";

    /// <summary>The content server's list of its files and their versions.</summary>
    internal const string VersionList = "VersionList.xml";

    /// <summary>Large and seldom changed: what was fetched of them outlives an update of the product.</summary>
    private static readonly string[] keptOnUpdate =
        ["citymap_street.gpak", "citymap_indoor.gpak", "citymap_national.gpak", "citymap_oversea.gpak"];

    private static Dictionary<string, string> mCache;
    private static ShippedAssets mShippedAssets;

    /// <summary>File names with the hash of the copy that is on the device.</summary>
    public static IReadOnlyDictionary<string, string> pCache => Cache;

    public static ShippedAssets pShippedAssets => mShippedAssets;

    /// <summary>The content server's list, once it has been read.</summary>
    public static ShippedAssets mAssetVersions { get; set; }

    private static Dictionary<string, string> Cache => mCache ??= ReadCache();

    public static ShippedAssets GetDefaultVersionList()
    {
        var list = LoadFromResources<TextAsset>("BundledAssets");
        return list && list.Text.Length > 0 ? Utilities.Deserialize<ShippedAssets>(list.Text) : null;
    }

    /// <summary>Reads the content server's list anew. Without an answer the last one holds.</summary>
    /// <param name="loss">What the log says that nothing will be then.</param>
    internal static void LoadVersionList(string loss, Mask mask, Action onEnd)
    {
        var address = PlatformUtilities.GetCDNPath(VersionList);
        LoadRaw<string>(address, list =>
        {
            if (list is not null)
            {
                mAssetVersions = Utilities.Deserialize<ShippedAssets>(list);
                Unload(address, forceUnload: true);
            }
            else ZVDebug.LogError($"Error! Failed to load {address} nothing will be {loss}.", mask);
            onEnd();
        });
    }

    /// <summary>Empty without a manifest.</summary>
    public static string GetAssetBundleHash(string inName) =>
        mAssetBundleManifest ? mAssetBundleManifest.Hash(GetBundleName(inName) ?? "") : "";

    public static string GetVersionAssetHash(string inName) =>
        mAssetVersions?.Assets is null ? GetAssetBundleHash(inName) : mAssetVersions.FindHash(inName);

    public static string GetBundledAssetHash(string inName) => mShippedAssets?.FindHash(inName) ?? "";

    public static bool IsShippedWithApp(string inURL) =>
        mShippedAssets?.Assets is { } assets && assets.Exists(asset => inURL.Contains(asset.Name, StringComparison.OrdinalIgnoreCase));

    public static bool IsUpdateAvailable(string inURL)
    {
        if (!IsTextAsset(inURL)) return GetAssetBundleHash(inURL) != GetBundledAssetHash(inURL) && !IsCached(inURL);
        if (mAssetVersions?.Assets is null) return false;
        var published = GetVersionAssetHash(inURL);
        return !string.IsNullOrEmpty(published) && published != GetBundledAssetHash(inURL);
    }

    /// <summary>Whether the device holds the newest version of a file; without the internet, any version.</summary>
    public static bool IsCached(string inURL)
    {
        var name = NameInCache(inURL);
        if (!Cache.TryGetValue(name, out var hash)) return false;
        if (!ConnectivityMonitor.pIsInternetAvailable) return true;
        var current = IsTextAsset(name) ? GetVersionAssetHash(name) : GetAssetBundleHash(name);
        if (!string.IsNullOrEmpty(current) && current != hash) return false;
        if (FileUtilities.FileExists(name) || Preferences.Has(name)) return true;
        RemoveFromCache(GetAssetName(name));
        return false;
    }

    public static void AddToCache(string inFileName, string inHash)
    {
        Cache[NameInCache(inFileName)] = inHash;
        WriteCache();
    }

    public static void RemoveFromCache(string inFileName)
    {
        Cache.Remove(NameInCache(inFileName));
        WriteCache();
    }

    /// <summary>Keeps a loaded bundle as a file on the device. False when it isn't loaded.</summary>
    public static bool CacheBundle(string inURL)
    {
        var name = GetRootAsset(inURL).ToLowerInvariant();
        if (GetResource(name) is not { } entry) return false;
        FileUtilities.WriteToFile(name, entry.Bytes);
        AddToCache(name, GetAssetBundleHash(name));
        return true;
    }

    public static void ClearCache()
    {
        Preferences.Delete(CacheKey);
        Preferences.Save();
    }

    /// <summary>Drops what an older version of the product had fetched.</summary>
    private static void PruneCache()
    {
        var version = ProductSettings.GetProductVersion();
        var isUpdate = Preferences.Has(CacheVersionKey) && Preferences.GetText(CacheVersionKey) != version;
        Preferences.Set(CacheVersionKey, version);
        if (!isUpdate) return;
        if (ProductConfig.pInstance.ClearCache)
        {
            Cache.Clear();
            ClearCache();
            return;
        }
        foreach (var name in Cache.Keys.Except(keptOnUpdate).ToArray()) Cache.Remove(name);
        WriteCache();
    }

    private static Dictionary<string, string> ReadCache()
    {
        if (!Preferences.Has(CacheKey)) return [];
        try
        {
            return Preferences.GetText(CacheKey).FromJson<Dictionary<string, string>>() ?? [];
        }
        catch (System.Text.Json.JsonException e)
        {
            ZVDebug.LogError("Failed to deserialize cached asset data : Error : " + e.Message, Mask.Resources);
            return [];
        }
    }

    private static void WriteCache()
    {
        Preferences.Set(CacheKey, Cache.ToJson());
        Preferences.Save();
    }

    private static string NameInCache(string name) => IsTextAsset(name) ? name : name.ToLowerInvariant();
}

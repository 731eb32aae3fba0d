namespace Ostrelle.Game;

/// <summary>What a path says: the file, the asset in it and the kind of both.</summary>
public static partial class ResourceManager
{
    public enum ResourceType
    {
        XML, Text, AssetBundle, Object, RawImage, NONE,
    }

    /// <summary>Hosts whose addresses are pictures although they don't end like one.</summary>
    private static readonly string[] pictureHosts = ["/userImages/", "/picture?type="];

    public static ResourceType GetResourceType(string inURL)
    {
        var extension = Path.GetExtension(inURL).ToLowerInvariant();
        switch (extension)
        {
            case ".xml": return ResourceType.XML;
            case ".txt" or ".log" or ".csv" or ".json" or ".lzma": return ResourceType.Text;
            case ".gpak": return ResourceType.AssetBundle;
            case ".png" or ".jpg":
            case var _ when Array.Exists(pictureHosts, inURL.Contains):
                return Transfer.IsWeb(inURL) ? ResourceType.RawImage : ResourceType.Object;
            case "": return ResourceType.Object;
            default:
                ZVDebug.LogException("IMPLEMENT ME : " + inURL);
                return ResourceType.NONE;
        }
    }

    /// <summary>Data files keep the case of their names; all others lie in the data folder in lower case.</summary>
    public static bool IsTextAsset(string inURL) =>
        inURL.EndsWith(".xml") || inURL.EndsWith(".lzma") || inURL.EndsWith(".json") || inURL.EndsWith(".csv");

    /// <summary>The file of a path: the part before the slash, if that is a file.</summary>
    public static string GetRootAsset(string inURL)
    {
        var first = inURL.Split('/')[0];
        return first.Contains('.') ? first : inURL;
    }

    /// <summary>The bundle in a path; none when there is none.</summary>
    public static string GetBundleName(string inURL)
    {
        foreach (var part in inURL.AsSpan().Split('/'))
            if (inURL.AsSpan()[part].EndsWith("gpak")) return inURL[part];
        return inURL.Length == 0 ? "" : null;
    }

    public static string GetAssetName(string inURL) => inURL[(inURL.LastIndexOf('/') + 1)..];

    public static string ResolvePath(string inURL, bool toLower)
    {
        var folder = PlatformUtilities.GetPlatformAssetPath();
        var separator = Transfer.IsWeb(folder) ? '/' : Path.DirectorySeparatorChar;
        return folder + separator + (toLower ? inURL.ToLowerInvariant() : inURL);
    }
}

namespace Ostrelle.Game;

/// <summary>
/// What kind of build this is and where its data lies. The game presents itself as its phone edition, whose names
/// its content, its service and its stored records use.
/// </summary>
public static class PlatformUtilities
{
    private static string mPersistentDataPath;

    /// <summary>Off only in tests of the content server's downloads: all data ships with the game.</summary>
    internal static bool LocalBuild { get; set; } = true;

    public static Platform GetCurrentPlatform() => Platform.Android;

    public static bool IsEditor() => false;

    public static bool IsLocalBuild() => LocalBuild;

    public static bool IsKorvoFacebook() => false;

    public static bool IsFBSimulation() => IsEditor() && ProductSettings.pInstance._SimulateFBLogin;

    /// <summary>The name of the bundle that holds the manifest.</summary>
    public static string GetAssetFolderPath() => BundleManifest.FileName;

    /// <summary>The folder of the shipped data.</summary>
    public static string GetPlatformAssetPath(bool isLocalAsset = true) => ShippedData.Files;

    /// <summary>A file's address on the content server.</summary>
    public static string GetPlatformAssetPath(string inPath) =>
        $"{ProductConfig.pInstance.DataPath}/{ProductConfig.mAppName}/{GetCurrentPlatform()}/{ProductSettings.GetProductVersion()}/{Utilities.GetLocale()}/Data/{inPath}";

    public static string GetCDNRoot() => ProductSettings.pInstance._LivePath;

    public static string GetCDNBasePath() =>
        $"{GetCDNRoot()}/{ProductSettings.pInstance._AppName}/{GetCurrentPlatform()}/{ProductSettings.GetProductVersion()}";

    public static string GetCDNPath(string fileName) => $"{GetCDNBasePath()}/{Utilities.GetLocale()}/Data/{fileName}";

    /// <summary>The writable data folder; colons and blanks in its path have always been replaced.</summary>
    public static string GetPersistentDataPath() => mPersistentDataPath ??= Files.Data.Replace(':', '_').Replace(" ", "");

    public static string GetDeviceModel() => Device.Model;

    public static string GetOSVersion() => Device.OperatingSystem;

    public static string GetBuildServerType() => "Live";
}

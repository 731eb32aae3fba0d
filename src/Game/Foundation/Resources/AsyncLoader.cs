/*
 * Polls ResourceManager once a frame and carries a manifest download from request to result.
 * LoadManifest puts the download into static fields; OnFrame waits for its end and passes it to
 * TakeManifest or FallBack, which may call LoadManifest again. Init must have made the instance,
 * for only its frames notice that a manifest has arrived.
 */
namespace Ostrelle.Game;

/// <summary>Drives the running loads and fetches the manifest, the record of every bundle's hash and dependencies.</summary>
public sealed class AsyncLoader : BaseBehaviour
{
    private static AsyncLoader mInstance;
    private static Download mManifestObj;
    private static bool mManifestLoaded;

    /// <summary>Raised for every manifest that arrives.</summary>
    public static readonly Signal<BundleManifest> OnManifestLoadedEvent = new();

    public static void Init()
    {
        if (!mInstance) new SceneObject(nameof(AsyncLoader)).Add<AsyncLoader>();
    }

    /// <param name="forceLocal">Leaves the content server alone.</param>
    public static void LoadManifest(bool forceLocal)
    {
        mManifestLoaded = false;
        var name = PlatformUtilities.GetAssetFolderPath();
        mManifestObj = Download.OfBundle(
            !forceLocal && UiPrefetchManager.CanPrefetch() ? PlatformUtilities.GetPlatformAssetPath(name)
            : !PlatformUtilities.IsLocalBuild() && FileUtilities.FileExists(name) ? Files.Join(PlatformUtilities.GetPersistentDataPath(), name)
            : Files.Join(PlatformUtilities.GetPlatformAssetPath(), name));
    }

    protected override void OnWake()
    {
        if (mInstance)
        {
            ZVDebug.LogError("Duplicate instance found, deleting it : " + Name);
            Object.Destroy();
            return;
        }
        mInstance = this;
        Object.IsStatic = true;
        Object.SurvivesSceneLoads = true;
    }

    protected override void OnFrame()
    {
        ResourceManager.Poll();
        if (mManifestObj is not { IsDone: true } || mManifestLoaded) return;
        // Set before the result is handled, because FallBack may call LoadManifest, which clears
        // it again for the next download.
        mManifestLoaded = true;
        if (mManifestObj.Error.Length == 0 && mManifestObj.Bundle) TakeManifest(mManifestObj);
        else FallBack(mManifestObj);
    }

    private static void TakeManifest(Download download)
    {
        var manifest = download.Bundle.Get<BundleManifest>(BundleManifest.AssetName);
        // The manifest is still handed on below, so its bundle goes without the assets.
        download.Bundle.Unload(withAssets: false);
        if (Transfer.IsWeb(download.Address)) FileUtilities.WriteToFile(PlatformUtilities.GetAssetFolderPath(), download.Bytes);
        OnManifestLoadedEvent.Raise(manifest);
    }

    /// <summary>From the content server to the copy that was kept of it, from there to the one that ships.</summary>
    private static void FallBack(Download download)
    {
        var name = PlatformUtilities.GetAssetFolderPath();
        // A kept copy that failed is deleted first, so that LoadManifest no longer finds it and
        // turns to the shipped one. The shipped one has nothing behind it: its failure is reported
        // as damage.
        var isKept = download.Address == Files.Join(PlatformUtilities.GetPersistentDataPath(), name);
        if (isKept) Files.Delete(download.Address);
        if (isKept || Transfer.IsWeb(download.Address))
        {
            Log.Error($"Failed to load : {download.Address}, Error : {download.Error}");
            LoadManifest(forceLocal: true);
        }
        else DamagedData.Report(name);
    }
}

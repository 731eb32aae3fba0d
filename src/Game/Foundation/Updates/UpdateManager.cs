/*
 * Finds outdated files, downloads them and tells their readers, as a state machine driven by the
 * pState setter. A check starts on regained focus, on a verified network or through
 * CheckForUpdates; it loads the manifest and the version list, then collects outdated names in
 * mUpdatedAssetList. If there are any, Fetch downloads them, and SendNotice unloads the old copies
 * and calls the listeners registered by file name. In a scene named in _NotifyIgnoreScenes the
 * notice is held back, together with the list, until a later level load. Done ends the check and
 * clears up after it.
 */
using System.Collections;

namespace Ostrelle.Game;

/// <summary>
/// Fetches files that have changed on the content server while the game runs, and tells those who have read them. All
/// data of this game ships with it, so a check ends at once and nobody is told.
/// </summary>
public sealed class UpdateManager : BaseBehaviour
{
    public enum State
    {
        None, Initializing, Initialized, Waiting, Downloading, Done, Pause, Resume,
    }

    private const float WaitAfterFocus = 0.5f;

    /// <summary>Scenes that must not be disturbed: the notice waits for the next one.</summary>
    public string[] _NotifyIgnoreScenes = [];

    /// <summary>
    /// Keyed by file name, case included; static, so that readers can register before an instance
    /// exists.
    /// </summary>
    private static readonly Dictionary<string, Signal<string>> mAssetUpdateListeners = [];
    private static UpdateManager mInstance;
    private readonly PrefetchList mUpdatedAssetList = new();
    private State mState;
    /// <summary>
    /// While set, the names in mUpdatedAssetList still await their notice: EndCheck leaves them
    /// there and StartCheck begins no new check.
    /// </summary>
    private bool mSendUpdateEventPending;

    public static readonly Signal<State> OnStateChanged = new();

    public static UpdateManager pInstance => mInstance;

    public State pState
    {
        get => mState;
        private set
        {
            // A repeated Done does not run EndCheck again. Otherwise the work of the new state
            // comes before the signal, and CheckUpdates moves the state on in the meantime.
            if (mState == value) return;
            mState = value;
            if (value == State.Initialized) CheckUpdates();
            else if (value == State.Done) EndCheck();
            OnStateChanged.Raise(mState);
        }
    }

    /// <summary>Calls the listener with the file's name whenever a new version of it has come.</summary>
    public static void AddUpdateListener(string inFileName, Action<string> inListener)
    {
        if (inListener is null) return;
        if (!mAssetUpdateListeners.TryGetValue(inFileName, out var listeners)) mAssetUpdateListeners[inFileName] = listeners = new();
        listeners.AddOnce(inListener);
    }

    public static void RemoveUpdateListener(string inFileName, Action<string> inListener)
    {
        if (inListener is null) return;
        if (mAssetUpdateListeners.TryGetValue(inFileName, out var listeners)) listeners.Remove(inListener);
        else ZVDebug.LogWarning("Trying to remove listener for an asset that does not exist : " + inFileName);
    }

    public static void Init() => ReachabilityVerifier.OnStatusChanged.AddOnce(OnInternetStatusChanged);

    public static bool CanUpdate() => UiPrefetchManager.CanPrefetch();

    public static void CheckForUpdates()
    {
        if (mInstance) mInstance.StartCheck();
    }

    /// <summary>Whether the check that is under way has found a newer version of a file.</summary>
    public bool IsAssetUpdated(string inFileName) => mUpdatedAssetList.Bundles.Contains(inFileName);

    protected override void OnWake()
    {
        if (mInstance)
        {
            Object.Destroy();
            return;
        }
        mInstance = this;
        ResourceManager.OnLevelLoadedEvent.Add(OnLevelLoaded);
    }

    protected override void OnFocusChanged(bool focused)
    {
        if (focused) Delay(CheckForUpdates, WaitAfterFocus);
    }

    private static void OnInternetStatusChanged(ReachabilityStatus status)
    {
        if (status == ReachabilityStatus.NetVerified) CheckForUpdates();
    }

    private void StartCheck()
    {
        // This also ends a download under way: Done makes EndCheck stop the Fetch routine.
        if (!CanUpdate())
        {
            pState = State.Done;
            return;
        }
        if (mState == State.Downloading || mSendUpdateEventPending) return;
        pState = State.Initializing;
        Application.RunInBackground(this, true);
        AsyncLoader.OnManifestLoadedEvent.AddOnce(OnManifestLoaded);
        AsyncLoader.LoadManifest(forceLocal: false);
    }

    private void OnManifestLoaded(BundleManifest manifest)
    {
        AsyncLoader.OnManifestLoadedEvent.Remove(OnManifestLoaded);
        // Setting Initialized is what starts CheckUpdates, through the setter.
        ResourceManager.LoadVersionList("updated", Mask.UpdateManager, () => pState = State.Initialized);
    }

    private void CheckUpdates()
    {
        var outdated = mUpdatedAssetList.Bundles;
        foreach (var shipped in ResourceManager.pShippedAssets?.Assets ?? [])
            if (shipped.Hash != ShippedAssets.NotCompared && IsOutdated(shipped)) Add(shipped.Name);
        // Cached names that IsCached no longer accepts count as outdated too. The keys are copied
        // so that the loop survives changes to the cache; Add lists a name found by both loops
        // once.
        foreach (var name in ResourceManager.pCache.Keys.ToArray())
            if (!ResourceManager.IsCached(name)) Add(name);
        if (outdated.Count == 0)
        {
            Log.Message($"{mState} : No updates available");
            pState = State.Done;
            return;
        }
        Log.Message($"{mState} : updating {outdated.Count} assets.");
        pState = State.Downloading;
        Object.SetActive(true);
        StartRoutine(Fetch());

        void Add(string name)
        {
            if (!outdated.Contains(name)) outdated.Add(name);
        }
    }

    private static bool IsOutdated(ShippedAssets.Asset shipped)
    {
        // An equal hash settles it for files other than texts; text files skip that test and
        // depend on the two below.
        if (!ResourceManager.IsTextAsset(shipped.Name) && shipped.Hash == ResourceManager.GetAssetBundleHash(shipped.Name)) return false;
        return ResourceManager.IsUpdateAvailable(shipped.Name) && !ResourceManager.IsCached(shipped.Name);
    }

    private IEnumerator Fetch()
    {
        yield return ContentFetcher.Fetch(mUpdatedAssetList.Bundles, Mask.UpdateManager);
        // Must come before Done, since EndCheck empties the list that the notice reads. A listener
        // may change the state, hence the test that follows.
        SendNotice();
        if (mState == State.Downloading) pState = State.Done;
    }

    private void EndCheck()
    {
        if (!mSendUpdateEventPending) mUpdatedAssetList.Bundles.Clear();
        StopAllRoutines();
        Application.RunInBackground(this, false);
    }

    private void OnLevelLoaded(string level)
    {
        if (!mSendUpdateEventPending) return;
        mSendUpdateEventPending = false;
        SendNotice();
        // The notice is put off again if this level is on the ignore list too; the names then stay
        // for the next one.
        if (!mSendUpdateEventPending) mUpdatedAssetList.Bundles.Clear();
    }

    /// <summary>Lets go of the old files, then has their readers read the new ones.</summary>
    private void SendNotice()
    {
        if (_NotifyIgnoreScenes.Contains(ResourceManager.pCurrentLevel, StringComparer.OrdinalIgnoreCase))
        {
            mSendUpdateEventPending = true;
            return;
        }
        // A copy, because a listener may start a check whose end clears the list. Unloading has a
        // loop of its own, ahead of the listeners, because one of them may read several of these
        // files.
        var names = mUpdatedAssetList.Bundles.ToArray();
        foreach (var name in names)
            if (!ResourceManager.Unload(name, forceUnload: true, unloadLoadedObjects: false))
                ZVDebug.LogWarning("Failed to unload : " + name, Mask.UpdateManager);
        foreach (var name in names)
            if (mAssetUpdateListeners.TryGetValue(name, out var listeners)) listeners.Raise(name);
    }
}

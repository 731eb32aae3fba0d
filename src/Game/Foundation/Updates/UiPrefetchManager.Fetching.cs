/*
 * Carries out what entering a state of the manager means, and fetches the files that the lists
 * name. A loading state asks for its list; OnListLoaded strikes out what is already current, and
 * Fetch passes the rest to ContentFetcher and then moves on to Done or DoneSecondary. Both lists
 * take this path and share mPrefetchList, told apart by mState alone.
 */
using System.Collections;

namespace Ostrelle.Game;

/// <summary>The two lists of files that are fetched in the background.</summary>
public sealed partial class UiPrefetchManager
{
    /// <summary>Whether a file is on the device in its newest version.</summary>
    public static bool IsCached(string inName)
    {
        if (ResourceManager.IsTextAsset(inName) && ResourceManager.IsUpdateAvailable(inName)) return ResourceManager.IsCached(inName);
        var hash = ResourceManager.GetAssetBundleHash(inName);
        // A cache entry decides alone: if its hash differs, the answer is false even when the
        // shipped copy would match.
        if (ResourceManager.pCache.TryGetValue(inName.ToLowerInvariant(), out var cached)) return cached == hash;
        var shipped = ResourceManager.pShippedAssets?.Assets?.Find(asset => inName.Contains(asset.Name, StringComparison.OrdinalIgnoreCase));
        return shipped is not null && shipped.Hash == hash;
    }

    /// <summary>
    /// Called by the setter of pState after mState has changed and before the listeners hear of it.
    /// A case that sets pState again thus nests a whole change inside the first.
    /// </summary>
    private void Enter(State state)
    {
        switch (state)
        {
            case State.Initializing:
                mElapsedTime = 0;
                break;
            case State.LoadingXML:
                ResourceManager.LoadRaw<string>(PlatformUtilities.GetCDNPath(_PrefetchXML), OnListLoaded);
                break;
            case State.LoadingSecondaryXML when string.IsNullOrEmpty(_SecondaryPrefetchXML):
                pState = State.DoneSecondary;
                break;
            case State.LoadingSecondaryXML:
                ResourceManager.LoadRaw<string>(PlatformUtilities.GetCDNPath(_SecondaryPrefetchXML), OnListLoaded);
                break;
            case State.Done:
                EndPhase();
                mPrimaryDone = true;
                break;
            case State.DoneSecondary:
                EndPhase();
                // Only the secondary phase pauses for levels, so its end is where these calls are
                // dropped.
                ResourceManager.OnLoadLevelRequested.Remove(PauseForLevel);
                ResourceManager.OnLevelLoadedEvent.Remove(ResumeAfterLevel);
                mSecondaryDone = true;
                break;
            case State.Resume when mPrefetchList is { Bundles.Count: 0 }:
                pState = State.DoneSecondary;
                break;
            // Sets the field and not pState, since Enter would ask for the secondary list a second
            // time if the pause had begun in LoadingSecondaryXML.
            case State.Resume:
                // What was going on before the pause still is: only its name comes back.
                mState = stateBeforePause;
                break;
        }
    }

    /// <summary>Fetches one file, whatever the lists say.</summary>
    public void Prefetch(string inName) => StartRoutine(Fetch([inName]));

    private void EndPhase()
    {
        StopAllRoutines();
        Application.RunInBackground(this, false);
    }

    private void OnListLoaded(string text)
    {
        if (text is null) return;
        // Any state but LoadingXML means the secondary list, so an answer that arrives during
        // Pause is still taken for it.
        var isPrimary = mState == State.LoadingXML;
        if (Utilities.Deserialize<PrefetchList>(text) is not { Bundles: { } names } list) return;
        mPrefetchList = list;
        // Shrinks the list that mPrefetchList holds as well, so GetStatus counts only what is left
        // to fetch.
        names.RemoveAll(name => IsListFile(name) || IsCached(name));
        if (isPrimary) AddOutdatedShippedFiles(names);
        if (names.Count == 0)
        {
            Log.Message($"{mState} : Either prefetch list is empty or everything is alreay prefetched");
            pState = isPrimary ? State.Done : State.DoneSecondary;
            return;
        }
        Log.Message($"{mState} : Prefetching {names.Count} assets.");
        pState = isPrimary ? State.Prefetching : State.PrefetchingSecondary;
        Object.SetActive(true);
        StartRoutine(Fetch(names));
    }

    private IEnumerator Fetch(List<string> names)
    {
        // Failed files count too, because ContentFetcher reports each transfer before it looks at
        // the error.
        yield return ContentFetcher.Fetch(names, Mask.Prefetching, () => mCompletedCount++);
        if (mState == State.PrefetchingSecondary) pState = State.DoneSecondary;
        else if (mState == State.Prefetching) pState = State.Done;
    }

    /// <summary>What ships and is current need not be fetched; what ships and is outdated must be.</summary>
    private void AddOutdatedShippedFiles(List<string> names)
    {
        foreach (var shipped in ResourceManager.pShippedAssets?.Assets ?? [])
        {
            if (shipped.Hash == ShippedAssets.NotCompared || IsListFile(shipped.Name) || shipped.Name == ResourceManager.VersionList) continue;
            // For a shipped text file IsCached always decides; for a bundle, only if its hash
            // differs from the wanted one. A bundle shipped with hash 7 while 8 is wanted is
            // added, unless 8 is cached.
            var isOutdated = ResourceManager.IsTextAsset(shipped.Name) || shipped.Hash != ResourceManager.GetAssetBundleHash(shipped.Name);
            if (!isOutdated || IsCached(shipped.Name)) names.Remove(shipped.Name);
            else if (!names.Contains(shipped.Name)) names.Add(shipped.Name);
        }
    }

    private bool IsListFile(string name) => name == _PrefetchXML || name == _SecondaryPrefetchXML;
}

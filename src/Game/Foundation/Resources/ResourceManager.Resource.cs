/*
 * Carries one file from its request to its release. Load starts the download and the bundles it
 * needs, IsDone is asked each frame, and OnLoadingComplete tries once more or lets Deliver answer
 * all who wait. An entry stands in mResourceLoadingList while on its way and in mResources once it
 * has arrived, which IsLoaded tests. AddAsset takes a reference for each caller; Deliver gives it
 * back on an error, Release when the caller is finished.
 */
namespace Ostrelle.Game;

public static partial class ResourceManager
{
    /// <summary>One who waits for an asset of an entry.</summary>
    public sealed record AssetInfo(string _URL, ResourceType _Type, object _UserData, ResourceEventHandler _Event);

    /// <summary>One file with all who wait for it, all who use it and the bundles that it needs itself.</summary>
    public sealed class Resource
    {
        private readonly bool isRaw;
        private readonly List<AssetInfo> mAssets = [];
        /// <summary>
        /// Names asked for and not yet answered; IsDone holds the load back until none is left or
        /// the time is up.
        /// </summary>
        private readonly HashSet<string> mPendingDependencies = [];

        /// <summary>The bundles that this one needs, with the number of references taken on each.</summary>
        private readonly Dictionary<Resource, int> mDependencies = [];
        private Download mObject;
        private Task mPreparing;
        private float mWaitTime;
        private bool mTimedOut;
        private int mRetryCount = 1;

        internal Resource(string url, bool isRaw)
        {
            this.isRaw = isRaw;
            mURL = url;
            mReourceType = GetResourceType(url);
            var setting = "WaitTime-" + url;
            mWaitTime = GameDataConfig.HasVariable(setting) ? GameDataConfig.GetFloat(setting, mDefaultWaitTime) : mDefaultWaitTime;
        }

        /// <summary>Empty once the entry has been let go of.</summary>
        public string mURL { get; private set; }

        public ResourceType mReourceType { get; }

        public int pRefCount { get; private set; }

        internal bool mLoadDependency { get; init; }

        /// <summary>Goes on through a change of scene.</summary>
        public bool mImmortal { get; internal set; }

        internal Bundle pBundle => IsBundle ? mObject?.Bundle : null;

        private bool IsBundle => mReourceType is ResourceType.AssetBundle or ResourceType.Object;

        private int Limit => mReourceType == ResourceType.RawImage ? AnswerLimit.Picture : AnswerLimit.Record;

        private bool IsLoaded => mResources.Contains(this);

        internal void Load()
        {
            if (isRaw)
            {
                mObject = mReourceType == ResourceType.AssetBundle ? Download.OfBundle(mURL) : Download.Of(mURL, Limit);
                return;
            }
            if (mLoadDependency) LoadDependencies();
            // A path such as "a.gpak/Hat" has no extension at its end and so is an Object; the
            // file to open is "a.gpak".
            var file = mReourceType == ResourceType.Object ? mURL.Split('/')[0] : mURL;
            var address = ResolvePath(file, toLower: !IsTextAsset(mURL));
            mObject = IsBundle ? Download.OfBundle(address) : Download.Of(address, Limit);
        }

        internal byte[] Bytes => mObject.Bytes;

        /// <summary>Adds one who waits; when the file is there already, he hears at once.</summary>
        internal void AddAsset(string url, ResourceEventHandler callback, object userData)
        {
            pRefCount++;
            foreach (var dependency in mDependencies.Keys.ToArray()) TakeReference(dependency);
            mAssets.Add(new AssetInfo(url, GetResourceType(url), userData, callback));
            if (IsLoaded) Deliver();
        }

        /// <summary>What an immortal bundle needs has to come through as well.</summary>
        internal void MakeImmortal()
        {
            mImmortal = true;
            foreach (var name in mPendingDependencies) MarkImmortal(name);
        }

        /// <summary>Looks after the running load, once a frame; true when it is to be finished.</summary>
        internal bool IsDone()
        {
            mWaitTime -= Clock.Delta;
            // Tested before the timeout, so a load that ends in the last frame still counts. While
            // nobody waits, a finished load is held back and can't time out.
            if (mObject.IsDone && mPendingDependencies.Count == 0 && IsPrepared()) return mAssets.Count > 0;
            if (mWaitTime <= 0)
            {
                ZVDebug.LogError("Time out while loading " + mURL, Mask.Resources);
                return mTimedOut = true;
            }
            for (var i = 0; i < mAssets.Count; i++) Tell(mAssets[i]._Event, ResourceEvent.PROGRESS, mURL, mObject.Progress, null);
            return false;
        }

        internal void OnLoadingComplete()
        {
            var arrived = !mTimedOut && mObject.Error.Length == 0;
            mResourceLoadingList.Remove(this);
            // A file that arrives empty is tried again too. If it is empty the second time as
            // well, it still joins mResources, but Take finds nothing in it and those who wait
            // hear ERROR.
            if ((!arrived || !HasContent()) && mRetryCount > 0)
            {
                Retry();
                return;
            }
            // Has to come before Deliver, which answers COMPLETE only for an entry in mResources.
            if (arrived) mResources.Add(this);
            Deliver();
            if (arrived) return;
            ZVDebug.LogError($"Failed to load asset : {mURL}, Error : {mObject.Error}", Mask.Resources);
            Reset();
        }

        /// <summary>Gives one reference back. The data goes with the last one, or at once when forced.</summary>
        internal bool Release(bool force, bool withObjects)
        {
            // The last reference on a dependency is left for Reset. With two callers and taken at
            // 2, the first Release lowers it to 1; the second leaves it at 1, and Reset then
            // releases the dependency itself.
            foreach (var (dependency, taken) in mDependencies.ToArray())
                if (taken > 1)
                {
                    mDependencies[dependency]--;
                    dependency.pRefCount--;
                }
            pRefCount--;
            if (pRefCount > 0 && !force) return false;
            if (IsBundle && pBundle) pBundle.Unload(withObjects);
            else if (mReourceType == ResourceType.RawImage && mObject.Texture) mObject.Texture.Unload();
            mResources.Remove(this);
            Reset();
            return true;
        }

        /// <summary>Forgets all: the ones who wait are not answered.</summary>
        internal void Reset()
        {
            mURL = "";
            pRefCount = 0;
            mObject = null;
            mAssets.Clear();
            mPendingDependencies.Clear();
            foreach (var (dependency, taken) in mDependencies)
            {
                // All but one are subtracted here, and the last goes through Release, which can
                // unload the bundle: of 3 taken, 2 go here and 1 there.
                dependency.pRefCount -= taken - 1;
                if (dependency.IsLoaded) dependency.Release(force: false, withObjects: true);
            }
            mDependencies.Clear();
        }

        private void Retry()
        {
            mRetryCount--;
            mTimedOut = false;
            // The new download brings a new bundle; the old task would make IsPrepared take it for
            // read already.
            mPreparing = null;
            ZVDebug.LogWarning($"Warning! Failed to load {mURL}, Retrying", Mask.Resources);
            mResourceLoadingList.Add(this);
            Load();
        }

        private void LoadDependencies()
        {
            // The name must be pending before the load starts, as the answer may come inside the
            // call. Known and pending names are skipped, so a retry takes no second reference on
            // them.
            foreach (var name in mAssetBundleManifest ? mAssetBundleManifest.AllDependencies(GetBundleName(mURL) ?? "") : [])
                if (!mDependencies.Keys.Any(known => known.mURL.Equals(name, StringComparison.OrdinalIgnoreCase)) && mPendingDependencies.Add(name))
                    ResourceManager.Load(name, OnDependencyLoaded, null, loadDependency: false, dontDestroyOnLoad: mImmortal);
        }

        /// <summary>A bundle whose dependency is missing is delivered without it.</summary>
        private void OnDependencyLoaded(ResourceEvent inEvent, string inURL, object inObject, object inUserData)
        {
            if (inEvent == ResourceEvent.PROGRESS) return;
            // False when Reset has cleared the names in the meantime. The reference that came with
            // the load is then given back by Unload; otherwise mDependencies takes it over as its
            // first.
            var isWanted = mPendingDependencies.Remove(inURL);
            if (inEvent == ResourceEvent.ERROR) ZVDebug.LogError("Failed to load : " + inURL, Mask.Resources);
            else if (isWanted) mDependencies[GetResource(inURL)] = 1;
            else Unload(inURL);
        }

        private void TakeReference(Resource dependency)
        {
            mDependencies[dependency]++;
            dependency.pRefCount++;
        }

        private bool IsPrepared()
        {
            // Without a bundle there is nothing to read ahead; true lets OnLoadingComplete deal
            // with the failure instead of waiting for the timeout.
            if (!IsBundle || Transfer.ReadsInPlace || !mObject.Bundle) return true;
            mPreparing ??= ReadAhead.Start(mObject.Bundle, mAssets.ConvertAll(static asset => GetAssetName(asset._URL)));
            return mPreparing.IsCompleted;
        }

        /// <summary>
        /// A picture passes here and is judged in Take, so one that can't be decoded leads to ERROR
        /// without a retry.
        /// </summary>
        private bool HasContent() => mReourceType switch
        {
            ResourceType.XML or ResourceType.Text => mObject.Text.Length > 0,
            ResourceType.AssetBundle or ResourceType.Object => mObject.Bundle,
            _ => true,
        };

        /// <summary>
        /// Gives each who waits his one answer, in the order of their coming. An answer may lead to further loads and
        /// unloads of this same entry.
        /// </summary>
        private void Deliver()
        {
            while (mAssets.Count > 0)
            {
                var asset = mAssets[0];
                // Removed before he is told: his answer may call AddAsset, whose own Deliver would
                // otherwise answer him again. The loop counts anew each time, as an answer may
                // also empty the list through Reset.
                mAssets.RemoveAt(0);
                if (asset._Type == ResourceType.NONE) continue;
                if (IsLoaded && Take(asset) is { } result)
                {
                    mLoadedAssets.Add(asset._URL);
                    Tell(asset._Event, ResourceEvent.COMPLETE, asset._URL, result, asset._UserData);
                    continue;
                }
                // Takes back what AddAsset counted, so one who hears ERROR holds no reference on
                // this entry.
                pRefCount--;
                Tell(asset._Event, ResourceEvent.ERROR, asset._URL, null, asset._UserData);
            }
        }

        /// <summary>One who fails over his answer must not keep the others from theirs.</summary>
        private static void Tell(ResourceEventHandler callback, ResourceEvent what, string url, object result, object userData)
        {
            try
            {
                callback?.Invoke(what, url, result, userData);
            }
            catch (Exception e)
            {
                ZVDebug.LogException(e);
            }
        }

        private object Take(AssetInfo asset)
        {
            if (!HasContent()) return null;
            switch (asset._Type)
            {
                case ResourceType.XML or ResourceType.Text: return mObject.Text;
                case ResourceType.AssetBundle: return mObject.Bundle;
                case ResourceType.RawImage: return mObject.Texture ? mObject.Texture : null;
                default:
                    var found = mObject.Bundle.Get<EngineObject>(GetAssetName(asset._URL));
                    // Deliver's pattern only looks for null, so an engine object that tests false
                    // is turned into a true null.
                    return found ? found : null;
            }
        }
    }
}

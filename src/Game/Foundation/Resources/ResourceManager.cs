namespace Ostrelle.Game;

/// <summary>
/// The one way to read what is not compiled in: data files, bundles, assets in bundles, pictures. All who ask for the
/// same file share one download; who has loaded something lets go of it with <see cref="Unload"/>.
/// </summary>
public static partial class ResourceManager
{
    private const string ResourceBundleName = "Resources.gpak";

    private static readonly List<Resource> mResourceLoadingList = [];
    private static readonly List<Resource> mResources = [];
    private static readonly HashSet<string> mLoadedAssets = new(StringComparer.OrdinalIgnoreCase);
    private static float mDefaultWaitTime = 90;
    private static BundleManifest mAssetBundleManifest;
    private static Bundle mResourceBundle;

    /// <summary>Raised when start-up loading is over. Nobody is removed from it: subscribers do that themselves.</summary>
    public static readonly Signal OnReady = new();

    /// <summary>The entries that are still on their way.</summary>
    public static IReadOnlyList<Resource> pResourcesLoadingList => mResourceLoadingList;

    public static bool pIsReady => mAssetBundleManifest;

    public static void Init(Action inCallback = null)
    {
        AsyncLoader.Init();
        GameDataConfig.OnReady.AddOnce(ReadDefaultWaitTime);
        PruneCache();
        if (inCallback is not null) OnReady.AddOnce(inCallback);
        AsyncLoader.OnManifestLoadedEvent.AddOnce(OnManifestLoaded);
        AsyncLoader.LoadManifest(forceLocal: false);
    }

    /// <summary>
    /// Loads a file ("EnergyData.xml"), a bundle ("main.gpak") or an asset in a bundle ("mainmenu.gpak/Panel-MainMenu").
    /// </summary>
    /// <param name="dontDestroyOnLoad">Lets the load go on through a change of scene.</param>
    public static void Load(
        string inURL, ResourceEventHandler inCallback = null, object inUserData = null, bool loadDependency = true, bool dontDestroyOnLoad = false)
    {
        if (string.IsNullOrEmpty(inURL))
        {
            ZVDebug.LogError("Error! Trying to load an asset from an empty path.", Mask.Resources);
            inCallback?.Invoke(ResourceEvent.ERROR, inURL, null, inUserData);
            return;
        }
        var root = GetRootAsset(inURL);
        var entry = GetResource(root) ?? FindLoading(root);
        if (entry is null)
        {
            entry = new Resource(root, isRaw: false) { mLoadDependency = loadDependency };
            mResourceLoadingList.Add(entry);
            if (dontDestroyOnLoad) entry.MakeImmortal();
            entry.Load();
        }
        else if (dontDestroyOnLoad) entry.MakeImmortal();
        entry.AddAsset(inURL, inCallback, inUserData);
    }

    /// <summary>For whoever waits only for the end: he gets what was loaded, or none if it can't be had.</summary>
    public static void Load<T>(string path, Action<T> onEnd, bool dontDestroyOnLoad = false) where T : class =>
        Load(path, HearEnd(onEnd), dontDestroyOnLoad: dontDestroyOnLoad);

    /// <summary>Puts a picture into its place on the screen as soon as it is there.</summary>
    /// <param name="failure">What the log says before its path if it can't be had.</param>
    public static void Show(string picture, TextureWidget place, string failure = "Failed to load the picture ") => Load<Texture>(picture, texture =>
    {
        if (!texture) ZVDebug.LogError(failure + picture);
        else if (place) place.Texture = texture;
    });

    /// <summary>Loads an address exactly as it stands: pictures and the content server's files.</summary>
    public static void LoadRaw(string inURL, ResourceEventHandler inCallback = null, object inUserData = null, bool dontDestroyOnLoad = false)
    {
        if (string.IsNullOrEmpty(inURL))
        {
            ZVDebug.LogWarning("Trying to load a empty/null url.");
            inCallback?.Invoke(ResourceEvent.ERROR, inURL, null, inUserData);
            return;
        }
        var entry = GetResource(inURL) ?? FindLoading(inURL);
        if (entry is null)
        {
            entry = new Resource(inURL, isRaw: true) { mImmortal = dontDestroyOnLoad };
            mResourceLoadingList.Add(entry);
            entry.Load();
        }
        entry.AddAsset(inURL, inCallback, inUserData);
    }

    /// <summary>The same for whoever waits only for the end.</summary>
    public static void LoadRaw<T>(string address, Action<T> onEnd, bool dontDestroyOnLoad = false) where T : class =>
        LoadRaw(address, HearEnd(onEnd), dontDestroyOnLoad: dontDestroyOnLoad);

    private static ResourceEventHandler HearEnd<T>(Action<T> onEnd) where T : class => (inEvent, _, loaded, _) =>
    {
        if (inEvent != ResourceEvent.PROGRESS) onEnd(loaded as T);
    };

    /// <summary>Gives one reference back; true when it was the last one and the entry is gone.</summary>
    public static bool Unload(string inURL, bool forceUnload = false, bool unloadLoadedObjects = true)
    {
        if (string.IsNullOrEmpty(inURL))
        {
            ZVDebug.LogWarning("Trying to unload an empty/null path", Mask.Resources);
            return false;
        }
        if ((GetResource(GetRootAsset(inURL)) ?? GetResource(inURL)) is not { } entry) return false;
        if (!entry.Release(forceUnload, unloadLoadedObjects)) return false;
        mLoadedAssets.Remove(inURL);
        return true;
    }

    /// <summary>Drops a load that is on its way; those who wait for it hear nothing more.</summary>
    public static bool Kill(string inURL)
    {
        if (string.IsNullOrEmpty(inURL))
        {
            ZVDebug.LogWarning("Trying to kill an empty/null path", Mask.Resources);
            return false;
        }
        if (FindLoading(GetRootAsset(inURL)) is not { } entry) return false;
        mResourceLoadingList.Remove(entry);
        entry.Reset();
        return true;
    }

    /// <summary>Lets the load of a path go on through a change of scene.</summary>
    public static bool MarkImmortal(string inURL)
    {
        if (string.IsNullOrEmpty(inURL))
        {
            ZVDebug.LogWarning("Trying to immortalize an empty/null path", Mask.Resources);
            return false;
        }
        var root = GetRootAsset(inURL);
        if ((FindLoading(root) ?? GetResource(root)) is not { } entry) return false;
        entry.MakeImmortal();
        return true;
    }

    /// <summary>Drops what the old scene was waiting for.</summary>
    public static void KillAllLoads()
    {
        foreach (var entry in mResourceLoadingList.FindAll(static entry => !entry.mImmortal))
        {
            mResourceLoadingList.Remove(entry);
            entry.Reset();
        }
        KillRequests();
        UtBehaviour.StopAll();
    }

    /// <summary>Drops the calls to the web service that nobody waits for in the next scene.</summary>
    private static partial void KillRequests();

    /// <summary>Lets go of a bundle's file; the objects taken from it stay.</summary>
    public static bool ReleaseBundleData(string inURL)
    {
        if (GetResource(GetRootAsset(inURL))?.pBundle is not { } bundle || !bundle) return false;
        bundle.Unload(withAssets: false);
        return true;
    }

    /// <summary>An asset of a bundle that is loaded already.</summary>
    public static EngineObject LoadAssetFromBundle(string inURL) => TakeFromBundle<EngineObject>(inURL);

    public static T LoadAssetFromBundle<T>(string inURL) where T : EngineObject
    {
        var asset = TakeFromBundle<T>(inURL);
        if (!asset) Log.Error("There is no asset : " + inURL);
        return asset;
    }

    /// <summary>An asset that is there from the first frame on.</summary>
    public static EngineObject LoadFromResources(string inName) =>
        TakeFromResources<EngineObject>(inName, "Could not find resource : ");

    public static T LoadFromResources<T>(string inName) where T : EngineObject => TakeFromResources<T>(inName, "Could not find : ");

    /// <summary>Whether this very path has been loaded and not been let go of since.</summary>
    public static bool IsAssetLoaded(string inURL) => mLoadedAssets.Contains(inURL);

    /// <summary>The loaded entry of a path, or none.</summary>
    public static Resource GetResource(string inURL) => Find(mResources, inURL);

    public static void UnloadUnusedAssets() => Asset.CollectUnused();

    public static void Dump(TextWriter inWriter)
    {
        Dump(inWriter, mResources, "Loaded", "==========No Assets Loaded assets================");
        Dump(inWriter, mResourceLoadingList, "Loading", "==========No Assets waiting to load================");
    }

    /// <summary>Once a frame. Entries that come up again in the course of it, for a retry, are looked at again.</summary>
    internal static void Poll()
    {
        for (var i = 0; i < mResourceLoadingList.Count;)
        {
            var entry = mResourceLoadingList[i];
            if (entry.IsDone()) entry.OnLoadingComplete();
            if (i < mResourceLoadingList.Count && mResourceLoadingList[i] == entry) i++;
        }
    }

    private static Resource FindLoading(string path) => Find(mResourceLoadingList, path);

    private static Resource Find(List<Resource> entries, string path)
    {
        foreach (var entry in entries)
            if (entry.mURL.Equals(path, StringComparison.OrdinalIgnoreCase)) return entry;
        return null;
    }

    private static T TakeFromBundle<T>(string path) where T : EngineObject
    {
        if (string.IsNullOrEmpty(path))
        {
            ZVDebug.LogError("Trying to load from null/empty path", Mask.Resources);
            return null;
        }
        if (GetBundleName(path) is { } name && GetResource(name) is { } entry && entry.pBundle) return entry.pBundle.Get<T>(GetAssetName(path));
        ZVDebug.LogError($"Could not find asset : \"{path}\". Make sure the bundle is loaded before calling this function.", Mask.Resources);
        return null;
    }

    private static T TakeFromResources<T>(string name, string complaint) where T : EngineObject
    {
        try
        {
            var asset = mResourceBundle ? mResourceBundle.Get<T>(name) : null;
            if (!asset) asset = BuiltIn.Get<T>(name);
            if (!asset) ZVDebug.LogError($"{complaint}{name} in Resources folder", Mask.Resources);
            return asset;
        }
        catch (Exception e)
        {
            ZVDebug.LogException($"Exception thrown while trying to load : {name}\n Message : {e.Message}");
            return null;
        }
    }

    private static void Dump(TextWriter writer, List<Resource> entries, string title, string whenEmpty)
    {
        if (entries.Count == 0)
        {
            writer.Write(whenEmpty);
            return;
        }
        writer.Write($"=========={title} assets start===============\n");
        foreach (var entry in entries) writer.Write($"{entry.mURL}, {entry.pRefCount}\n");
        writer.Write($"=========={title} assets end================");
    }

    private static void ReadDefaultWaitTime()
    {
        GameDataConfig.OnReady.Remove(ReadDefaultWaitTime);
        mDefaultWaitTime = GameDataConfig.GetFloat("DafaultWaitTime", 90);
    }

    private static void OnManifestLoaded(BundleManifest manifest)
    {
        mAssetBundleManifest = manifest;
        if (mResourceBundle) return;
        mShippedAssets = GetDefaultVersionList();
        Load(ResourceBundleName, OnResourceBundleLoaded);
    }

    private static void OnResourceBundleLoaded(ResourceEvent inEvent, string inURL, object inObject, object inUserData)
    {
        if (inEvent == ResourceEvent.PROGRESS) return;
        if (inEvent == ResourceEvent.COMPLETE) mResourceBundle = (Bundle)inObject;
        else ZVDebug.LogError("Failed to load Resource bundle : " + inURL, Mask.Resources);
        OnReady.Raise();
    }
}

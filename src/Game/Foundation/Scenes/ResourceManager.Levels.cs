using System.Collections;

namespace Ostrelle.Game;

/// <summary>The way from one scene to the next: loading screen, the small "Transition" scene, the scene itself.</summary>
public static partial class ResourceManager
{
    private const string StartupLevel = "Startup";
    private const string TransitionLevel = "Transition";

    private static UiLoadingScreen mUiLoadingScreen;

    /// <summary>It still fills its bar, and the next scene has one of its own.</summary>
    private static UiLoadingScreen leavingScreen;
    private static bool mHasRetriedLevel;

    /// <summary>Raised with the scene's name when a change starts.</summary>
    public static readonly Signal<string> OnLoadLevelRequested = new();

    /// <summary>Raised with the scene's name when it is there.</summary>
    public static readonly Signal<string> OnLevelLoadedEvent = new();

    /// <summary>The scene that is shown or on its way.</summary>
    public static string pCurrentLevel { get; internal set; } = StartupLevel;

    public static string pLastLevel { get; private set; } = "";

    public static bool pIsLevelLoading { get; private set; }

    public static UiLoadingScreen pUiLoadingScreen => mUiLoadingScreen;

    /// <summary>Whether the player sees that the game loads, and nothing else.</summary>
    public static bool IsCovered => mUiLoadingScreen || leavingScreen || pCurrentLevel == StartupLevel;

    public static void LoadLevel(string inLevelName)
    {
        Log.Message("Loading Level : " + inLevelName);
        OnLoadLevelRequested.Raise(inLevelName);
        pIsLevelLoading = true;
        mHasRetriedLevel = false;
        pLastLevel = pCurrentLevel;
        pCurrentLevel = inLevelName;
        ShowLoadingScreen();
        KillAllLoads();
        Log.Message("switching to " + TransitionLevel);
        EnterScene(TransitionLevel);
    }

    /// <summary>Called from the transition scene when it has made room.</summary>
    public static void ProcessLoadLevel() => LoadLevelAsync(pCurrentLevel);

    public static void LoadLevelAsync(string inLevelName)
    {
        if (IsBundledLevel(inLevelName))
        {
            Load(BundleOf(inLevelName), OnLevelBundleLoaded, inLevelName);
            return;
        }
        EnterScene(inLevelName);
        OnLevelLoaded();
    }

    /// <summary>Reads what a scene names before it is asked for.</summary>
    public static void ExpectLevel(string inLevelName)
    {
        if (IsBundledLevel(inLevelName)) Expect($"{BundleOf(inLevelName)}/{inLevelName}");
    }

    /// <summary>Reads what a template names, with the pictures of its bundle, before it is asked for.</summary>
    /// <param name="path">"bundle/template".</param>
    public static void Expect(string path)
    {
        if (!Transfer.ReadsInPlace && Bundle.Open(Path.Combine(ShippedData.Files, GetBundleName(path).ToLowerInvariant()), out _) is { } bundle)
            ReadAhead.Start(bundle, [GetAssetName(path)]);
    }

    /// <summary>Whether a scene lies in a bundle of its own and not in the program.</summary>
    public static bool IsBundledLevel(string inLevelName) => !ProductSettings.pInstance._NonBundledLevels.Contains(inLevelName);

    /// <summary>Starts the present scene anew, without any show.</summary>
    public static void ReloadLevel()
    {
        KillAllLoads();
        EnterScene(pCurrentLevel);
    }

    public static void DestroyLoadingScreen()
    {
        if (!mUiLoadingScreen) return;
        mUiLoadingScreen.Destroy();
        (leavingScreen, mUiLoadingScreen) = (mUiLoadingScreen, null);
    }

    private static void OnLevelBundleLoaded(ResourceEvent inEvent, string inURL, object inObject, object inUserData)
    {
        var name = (string)inUserData;
        if (inEvent == ResourceEvent.ERROR) OnLevelFailed(name);
        if (inEvent != ResourceEvent.COMPLETE) return;
        var template = ((Bundle)inObject).Get<SceneObject>(name);
        if (!template)
        {
            Unload(inURL);
            OnLevelFailed(name);
            return;
        }
        Scenes.Define(name, () => template);
        UtBehaviour.RunRoutine(FinishLoading(Scenes.Load(name), inURL));
        OnLevelLoaded();
    }

    private static IEnumerator FinishLoading(SceneLoad load, string bundle)
    {
        yield return load;
        Unload(bundle, forceUnload: false, unloadLoadedObjects: false);
        UnloadUnusedAssets();
    }

    /// <summary>The game must not stay between two scenes: try once more, then go back to where it came from.</summary>
    private static void OnLevelFailed(string name)
    {
        ZVDebug.LogError("Failed to load the scene : " + name, Mask.Resources);
        if (!mHasRetriedLevel)
        {
            mHasRetriedLevel = true;
            LoadLevelAsync(name);
        }
        else if (pLastLevel is StartupLevel or "" || pLastLevel == name)
            DamagedData.Report(BundleOf(name).ToLowerInvariant());
        else
        {
            (pCurrentLevel, pLastLevel) = (pLastLevel, StartupLevel);
            mHasRetriedLevel = false;
            LoadLevelAsync(pCurrentLevel);
        }
    }

    private static void OnLevelLoaded()
    {
        UnloadUnusedAssets();
        pIsLevelLoading = false;
        OnLevelLoadedEvent.Raise(pCurrentLevel);
    }

    /// <summary>Scenes of the program itself are templates among the built-in assets.</summary>
    private static void EnterScene(string name)
    {
        if (!Scenes.IsDefined(name) && BuiltIn.Get<SceneObject>(name) is { } template)
            Scenes.Define(name, () => template);
        Scenes.Load(name);
    }

    private static void ShowLoadingScreen()
    {
        if (mUiLoadingScreen) return;
        var template = LoadFromResources<SceneObject>("PfUiLoadingScreen");
        if (!template) return;
        var copy = template.Clone();
        copy.SurvivesSceneLoads = true;
        mUiLoadingScreen = copy.GetInChildren<UiLoadingScreen>(includeInactive: true);
    }

    private static string BundleOf(string level) => level + ".gpak";
}

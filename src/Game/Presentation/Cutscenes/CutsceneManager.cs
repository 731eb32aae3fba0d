namespace Ostrelle.Game;

/// <summary>
/// Runs one cut-scene at a time. A cut-scene that is stopped is still the current one while the others are told of its
/// end, and for the rest of that frame.
/// </summary>
public sealed class CutsceneManager : Component
{
    public static readonly Signal<CutSceneBase> OnMovieStart = new();

    /// <summary>Without cut-scenes in the game it is raised by every request to stop, so that those who wait go on.</summary>
    public static readonly Signal OnMovieFinished = new();

    public static CutsceneManager mInstance;

    public static CutSceneBase mCurrentCutscene;

    private static int clearings;

    public static CutsceneManager pInstance
    {
        get
        {
            if (!mInstance) mInstance = Scenes.FindFirst<CutsceneManager>();
            if (!mInstance) mInstance = new SceneObject("CutSceneManager").Add<CutsceneManager>();
            return mInstance;
        }
    }

    private static bool IsEnabled => GameDataConfig.GetBool("EnableCutscene", false);

    /// <summary>Loads a cut-scene and runs it in place of the one that runs then.</summary>
    /// <param name="movieUrl">As "cutscenes.gpak/PfPlayer_Warmup".</param>
    public static void StartMovie(string movieUrl, SceneObject parent, object[] parameters) => pInstance.Load(movieUrl, parent, parameters);

    public static void StopMovie() => Stop(isSilent: false);

    /// <summary>What the cut-scene has led up to begins. One that is still being loaded comes too late, and would stay over it.</summary>
    public static void Clear()
    {
        clearings++;
        if (IsMovieAlive()) StopMovie();
    }

    public static bool IsMovieAlive() => mCurrentCutscene;

    /// <summary>The player has had enough, which he can't before he sees anything of it. The back key that says so does nothing else.</summary>
    public static bool IsSkipped()
    {
        if (!IsMovieAlive() || GuiManager.pProcessing || !Input.WentDown && !Input.WasPressed(Key.Escape)) return false;
        ZVUI.mLastExecutedFrameNumber = Clock.Frame;
        return true;
    }

    /// <summary>None when no cut-scene runs, or another kind.</summary>
    public static T GetCurrentMovie<T>() where T : CutSceneBase => IsMovieAlive() ? mCurrentCutscene as T : null;

    /// <summary>A manager that has gone with its scene has nothing left to start.</summary>
    private void Load(string movieUrl, SceneObject parent, object[] parameters)
    {
        var asked = clearings;
        ResourceManager.Load<SceneObject>(movieUrl, template =>
        {
            if (!this || asked != clearings) return;
            if (template) Begin(template, parent, parameters);
            else Fail(movieUrl);
        });
    }

    private static void Begin(SceneObject template, SceneObject parent, object[] parameters)
    {
        Stop(isSilent: true);
        mCurrentCutscene = template.Clone().Get<CutSceneBase>();
        if (parent) mCurrentCutscene.ParentTo(parent.Transform);
        mCurrentCutscene.Run(parameters);
        MenuMusic.Stop();
        OnMovieStart.Raise(mCurrentCutscene);
    }

    /// <summary>Whoever waits for the end of the cut-scene is told that there is none; one that led up to it ends as well.</summary>
    private static void Fail(string url)
    {
        ZVDebug.LogError($"FATAL ERROR!!! Failed to load the Cutscene data, {url}");
        if (mCurrentCutscene) mCurrentCutscene.Delete();
        mCurrentCutscene = null;
        OnMovieFinished.Raise();
    }

    private static void Stop(bool isSilent)
    {
        if (mCurrentCutscene)
        {
            ZVAnalyticsManager.SendStep(ZVAnalyticEventsData.pInstance._MatchCutsceneCompletes);
            mCurrentCutscene.Delete();
            SoftCut.Start();
            if (IsEnabled) OnMovieFinished.Raise();
        }
        else if (!isSilent) ZVDebug.LogError("CutsceneManager Log: Ignoring stop, no movies running");
        if (!IsEnabled) OnMovieFinished.Raise();
    }
}

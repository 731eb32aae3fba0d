using System.Collections;

namespace Ostrelle.Game;

/// <summary>
/// One lasting object that runs routines for code that is no component, and passes on the program's pause and quit.
/// </summary>
public sealed class UtBehaviour : BaseBehaviour
{
    private static UtBehaviour mInstance;

    /// <summary>Raised with true when the program pauses, with false when it goes on.</summary>
    public static readonly Signal<bool> OnAppPauseEvent = new();

    public static readonly Signal OnAppQuit = new();

    /// <summary>Made at its first use; once it has gone, it stays gone.</summary>
    public static UtBehaviour pInstance => ReferenceEquals(mInstance, null) ? Init() : mInstance;

    public static UtBehaviour Init()
    {
        if (mInstance) return mInstance;
        var host = new SceneObject(nameof(UtBehaviour)) { SurvivesSceneLoads = true };
        return mInstance = host.Add<UtBehaviour>();
    }

    public static Routine RunRoutine(IEnumerator inRoutine) => IsReady() ? mInstance.StartRoutine(inRoutine) : null;

    public static void StopAll()
    {
        if (IsReady()) mInstance.StopAllRoutines();
    }

    public static void Stop(Routine inRoutine)
    {
        if (IsReady()) mInstance.StopRoutine(inRoutine);
    }

    protected override void OnPauseChanged(bool paused) => OnAppPauseEvent.Raise(paused);

    protected override void OnQuitting()
    {
        OnAppQuit.Raise();
        OnAppQuit.Clear();
    }

    private static bool IsReady()
    {
        if (pInstance) return true;
        Log.Error("UtBehaviour not initialized.");
        return false;
    }
}

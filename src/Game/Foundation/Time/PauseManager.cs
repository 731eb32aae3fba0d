namespace Ostrelle.Game;

/// <summary>
/// Stops the game's time. Whoever asks for a pause withdraws it when he is done; time goes on when nobody needs it any
/// longer.
/// </summary>
public sealed class PauseManager : Singleton<PauseManager>
{
    private int pauseCallCount;

    /// <summary>The speed of time before the first request.</summary>
    private float previousTimeScale = 1;

    /// <summary>The pauses asked for; 0 lets time go on.</summary>
    public static int PauseCallCount
    {
        get => HasInstance() ? Instance.pauseCallCount : 0;
        set
        {
            if (value < 0) ZVDebug.LogWarning("Something tried to Unpause before it paused.");
            Instance.pauseCallCount = Math.Max(0, value);
            if (Instance.pauseCallCount == 0) Clock.Scale = Instance.previousTimeScale;
        }
    }

    public static void Pause()
    {
        if (PauseCallCount == 0) Instance.previousTimeScale = Clock.Scale;
        PauseCallCount++;
        Clock.Scale = 0;
    }

    public static void Unpause() => PauseCallCount--;

    /// <summary>Withdraws all requests.</summary>
    public static void Resume() => PauseCallCount = 0;

    protected override void OnWake() => RegisterSingleton(this);
}

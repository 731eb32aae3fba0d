namespace Ostrelle.Game;

/// <summary>A round that ends with its time. The clock runs from the first kick on.</summary>
public sealed class QuestTimer : Quest
{
    public static readonly Signal OnTimerStarted = new();
    public static readonly Signal OnTimerFinished = new();

    /// <summary>Seconds left, seconds added, whether an item brought them, whether the clock may warn of little time.</summary>
    public static readonly Signal<float, int, bool, bool> OnTimerUpdate = new();

    private float mTimer;
    private bool mClimaxActivated;

    public static bool pStartTimer { get; set; }

    public override void OnAccepted(RoundData inRound)
    {
        base.OnAccepted(inRound);
        pStartTimer = false;
        mTimer = inRound.Timer;
        OnTimerStarted.Raise();
        OnTimerUpdate.Raise(mTimer, 0, false, false);
        MatchLogic.OnClimaxActivated.Add(OnClimaxActivated);
    }

    public override void OnUpdate()
    {
        if (mTimer <= 0 || mClimaxActivated || !pStartTimer) return;
        mTimer = Math.Max(0, mTimer - Clock.Delta);
        OnTimerUpdate.Raise(mTimer, 0, false, true);
        if (mTimer <= 0) OnTimerFinished.Raise();
    }

    public override void OnTimerCollected(int inSeconds, bool inCollected, bool inWarning)
    {
        mTimer += inSeconds;
        OnTimerUpdate.Raise(mTimer, inSeconds, inCollected, inWarning);
    }

    public override void Clear() => MatchLogic.OnClimaxActivated.Remove(OnClimaxActivated);

    private void OnClimaxActivated(bool inActivated) => mClimaxActivated = inActivated;
}

namespace Ostrelle.Game;

/// <summary>
/// Runs a match from its first shot to its result. A mode begins it with <see cref="Initialize"/> and ends it with
/// <see cref="DeInitialize"/>; in between it hands the shot controller one shot after the other.
/// </summary>
public sealed partial class MatchLogic : BaseBehaviour
{
    /// <summary>The match's result has been submitted.</summary>
    public static readonly Signal OnMatchEnded = new();

    /// <summary>The match has been torn down.</summary>
    public static readonly Signal OnDeinit = new();

    /// <summary>A level of one round is about to be lost, and the player may still buy kicks or time.</summary>
    public static readonly Signal OnShowOutOfKicks = new();

    /// <summary>The same for one round of several.</summary>
    public static readonly Signal OnShowRoundFailUI = new();

    /// <summary>After each shot of the career: whether the bonus shot comes now.</summary>
    public static readonly Signal<bool> OnClimaxActivated = new();

    /// <summary>The stadium stands and the first shot has begun.</summary>
    public static readonly Signal StageLoaded = new();

    /// <summary>Points that an item has brought for the next goal.</summary>
    public static int mScoreBonus;

    private static MatchPhase phase;

    /// <summary>They come with the pitch, which is made when it is first played on.</summary>
    [Optional] public Camera mainCamera;
    [Optional] public ScenarioLogic scenarioLogic;
    [Optional] public CrowdAudioController matchCrowdAudio;

    [Optional] public PowerupAudioController powerupAudio;
    [Optional] public AudioToolkitAnimationEvents animationAudio;
    [Optional] public Hud hud;

    /// <summary>What the shot controller shows. It is made with the pitch, so the scene can't give it these.</summary>
    [Optional] public UiObjectivePanel _ObjectivePanel;
    [Optional] public CountDown _Countdown;
    [Optional] public BonusPopUp _ObjectiveCompletePanel;
    [Optional] public SceneObject _ClimaxEffects;

    /// <summary>Seconds between the end of a shot and the next one.</summary>
    public float nextSequenceDelay = 4.5f;

    /// <summary>Seconds in which one sees that the time has run out, before anything is offered.</summary>
    public float endMatchDelay = 2.5f;

    /// <summary>Retakes for a player who still has to learn what they are.</summary>
    public MatchData.FreePowerup[] _FreeRetakePowerUps = [];

    private MatchData mMatchData;
    private string mCutSceneName;

    private Routine preparing;

    /// <summary>It costs energy with its first kick, and only once.</summary>
    private bool isPaid;

    /// <summary>Seconds left in a timed round.</summary>
    private float mTimer;

    public static bool pIsMatchingEndingNow => phase >= MatchPhase.Ending;

    /// <summary>The bonus shot is announced or played.</summary>
    public static bool IsBonus => phase == MatchPhase.Bonus;

    /// <summary>Without rounds nothing can be lost: whatever was reached is a result.</summary>
    public static RoundStanding Standing =>
        Mode.HasRounds && QuestManager.Instance && Quests.IsRoundComplete() ? RoundStanding.Won
        : phase < MatchPhase.Ending ? RoundStanding.Open
        : Mode.HasRounds ? RoundStanding.Closed : RoundStanding.Won;

    public GraskFSM FSM => GraskFSM.pInstance;

    /// <summary>Its shots are recorded.</summary>
    private static bool IsCounting => phase is not (MatchPhase.None or MatchPhase.Left);

    private static MatchMode Mode => MatchMode.Current;

    private static QuestManager Quests => QuestManager.Instance;

    private static MatchStateData Match => StageManager.matchStateData;

    /// <param name="cutSceneName">Empty for a match that begins with its first shot.</param>
    public void Initialize(MatchData matchData, string cutSceneName)
    {
        StopRoutine(preparing);
        if (!matchData)
        {
            Abandon("match_missing");
            return;
        }
        (mMatchData, mCutSceneName, isPaid) = (matchData, cutSceneName, false);
        QuestTimer.pStartTimer = false;
        Subscribe();
        DestroyStage(matchData);
        // Before the next round, or another try, there would be a while without any pitch.
        if (mLoadedStage && mainCamera) mainCamera.Object.SetActive(true);
        (StageManager.CurrentMatchType, StageManager.currentStage) = (matchData.type, matchData.stage);
        if (Mode.HasRounds)
        {
            UiLoadingCursor.Show(true, this);
            if (!mLoadedStage && UiCommonBackground.HasInstance()) UiCommonBackground.Instance.ShowArena(matchData.stage);
        }
        if (StageManager.pCurrentRound == 0) LevelRewards.Begin();
        preparing = StartRoutine(Prepare());
    }

    /// <summary>The mode's opening has ended, or there was none: the first shot begins.</summary>
    public void OnCutsceneFinished()
    {
        if (phase != MatchPhase.Opening) return;
        phase = Mode.IsLed ? MatchPhase.None : MatchPhase.Playing;
        StartFirstShot();
        Brief();
    }

    public void DeInitialize()
    {
        UiLoadingCursor.Show(false, this);
        EndBriefing();
        _DefenderOutfitdata = null;
        phase = MatchPhase.Left;
        DropOutfit();
        if (!Mode.HasRounds) DestroyStage(null);
        CancelMatch();
        if (matchCrowdAudio) matchCrowdAudio.DeInit();
        if (animationAudio) animationAudio.DeInit();
        if (powerupAudio) powerupAudio.DeInit();
        OnDeinit.Raise();
        foreach (var sound in powerupSounds) AudioController.Stop(sound);
        if (scenarioLogic && scenarioLogic.goalieController) scenarioLogic.goalieController.Object.SetActive(false);
        mTimer = mScoreBonus = 0;
        if (hud && hud.mulliganPanel) hud.mulliganPanel.AnimateMulliganOut();
        Unsubscribe();
    }

    /// <summary>Also the next shot, if the last one has just ended.</summary>
    public void CancelMatch()
    {
        Halt();
        if (scenarioLogic) scenarioLogic.Cancel();
        StopAlarm();
    }

    protected override void OnWake()
    {
        ScenarioLogic.OnKick.Add(HandleOnKick);
        ScenarioLogic.OnGoal.Add(HandleOnGoal);
        ScenarioLogic.OnMiss.Add(HandleOnMiss);
        if (scenarioLogic) scenarioLogic.OnScenarioComplete.Add(HandleOnScenarioComplete);
        if (mainCamera) mainCamera.Object.SetActive(false);
    }

    protected override void OnFrame()
    {
        if (IsCounting) RunBlitzClock();
    }

    private void Subscribe()
    {
        QuestTimer.OnTimerFinished.AddOnce(HandleOnTimerFinished);
        QuestTimer.OnTimerUpdate.AddOnce(HandleOnTimerUpdate);
        OutOfKicksPanel.OnClose.AddOnce(HandleOnOfferDeclined);
        UiRoundFail.OnGiveUp.AddOnce(HandleOnOfferDeclined);
        OutOfKicksPanel.OnStartKicks.AddOnce(HandleOnStartKicks);
        UiRoundFail.OnStartKicks.AddOnce(HandleOnStartKicks);
        UiRoundFail.OnRestartRound.AddOnce(HandleOnRestart);
        PauseMenu.OnRestarting.AddOnce(HandleOnRestart);
        PauseMenu.OnGivingUp.AddOnce(HandleOnGivingUp);
    }

    private void Unsubscribe()
    {
        QuestTimer.OnTimerFinished.Remove(HandleOnTimerFinished);
        QuestTimer.OnTimerUpdate.Remove(HandleOnTimerUpdate);
        OutOfKicksPanel.OnClose.Remove(HandleOnOfferDeclined);
        UiRoundFail.OnGiveUp.Remove(HandleOnOfferDeclined);
        OutOfKicksPanel.OnStartKicks.Remove(HandleOnStartKicks);
        UiRoundFail.OnStartKicks.Remove(HandleOnStartKicks);
        UiRoundFail.OnRestartRound.Remove(HandleOnRestart);
        PauseMenu.OnRestarting.Remove(HandleOnRestart);
        PauseMenu.OnGivingUp.Remove(HandleOnGivingUp);
    }

    private void HandleOnTimerUpdate(float inTimerValue, int inValue, bool inCollected, bool inWarning) => mTimer = inTimerValue;
}

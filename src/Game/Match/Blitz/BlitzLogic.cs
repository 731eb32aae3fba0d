namespace Ostrelle.Game;

/// <summary>Drives the state "Blitz": as many goals as one can within the time, from a mix of the career's shots.</summary>
public sealed class BlitzLogic : StateBase
{
    private const string ClockScreen = "blitz.gpak/BlitzClock";

    public MatchLogic match;
    public BlitzPreMatchLogic _BlitzPreMatchLogic;
    [Optional] public Hud hud;

    private BlitzClock clock;

    public static BlitzLogic Instance { get; private set; }

    public ScenarioLogic Shots => match.scenarioLogic;

    /// <summary>The energy that a match costs which isn't free. One more try is cheaper.</summary>
    public static int PriceOf(bool isReplay) =>
        isReplay ? GameDataConfig.GetInt("TournamentReplayCost", 2) : GameDataConfig.GetInt("TournamentCost", 5);

    public override void OnAwake()
    {
        Instance = this;
        MatchLogic.StageLoaded.Add(HandleStageLoaded);
        MatchLogic.OnMatchEnded.Add(HandleOnMatchEnded);
        PauseMenu.OnRestarting.Add(HandleOnRestart);
        PauseMenu.OnGivingUp.Add(HandleOnGivingUp);
    }

    public override void Init()
    {
        base.Init();
        FriendManager.pCanShowNotification = false;
        UiLoadingCursor.Show(true, this);
        MenuMusic.Stop();
        StageManager.SetBlitzMatchData(MakeMatch(StageManager.blitzData.randomBlitz));
        match.Initialize(StageManager.GetBlitzMatchData(), "");
    }

    public override void DeInit()
    {
        base.DeInit();
        if (clock) clock.Hide(true);
        if (hud) hud.Hide(true);
        match.DeInitialize();
        StageManager.ClearBlitzMatchData();
    }

    public void ConnectionLost() => match.EndMatchWithDelay();

    public void HandleExitGame()
    {
        if (isRunning) fsm.ChangeState(States.BlitzPreMatch);
    }

    private static MatchData MakeMatch(RandomBlitz blitz)
    {
        var stage = (Stage)blitz.stage;
        var shots = blitz.randomScenarios.Select(static shot => ScenarioData.GetScenarioData(shot.match, shot.scenario));
        return new MatchData
        {
            id = -1, type = StageManager.CurrentMatchType == MatchData.Type.Challenge ? MatchData.Type.Challenge : MatchData.Type.Blitz, stage = stage, stageModel = $"{stage}.gpak/{stage}", scoreBonus = 0,
            scenarios = [.. shots.Where(static shot => shot)],
        };
    }

    private void HandleStageLoaded()
    {
        if (!isRunning) return;
        UiLoadingCursor.Show(false, this);
        if (hud) hud.Show(true);
        GuiManager.Open<BlitzClock>(ClockScreen, TakeClock, GuiManager.Instance._StatePanels.Object, isAwaited: false);
    }

    /// <summary>The player may have left while it was loaded.</summary>
    private void TakeClock(BlitzClock opened)
    {
        if (isRunning) clock = opened;
        else opened.Object.Destroy();
    }

    /// <summary>The player sees that the time is up before he sees what it was worth.</summary>
    private void HandleOnMatchEnded()
    {
        if (!isRunning) return;
        var notice = Shots._Countdown;
        notice.OnTimesUpDone.AddForNext(HandleExitGame);
        notice.ShowTimesUp();
    }

    /// <summary>The same shots from the beginning: one more try once the first kick has paid for them.</summary>
    private void HandleOnRestart()
    {
        if (!isRunning) return;
        if (QuestTimer.pStartTimer) _BlitzPreMatchLogic.ReplayRound();
        Keep();
        DeInit();
        Init();
    }

    private void HandleOnGivingUp()
    {
        if (!isRunning) return;
        Keep();
        HandleExitGame();
    }

    /// <summary>Who stops early has paid with his first kick: he keeps what he has scored, and may try the same shots again.</summary>
    private static void Keep()
    {
        if (QuestTimer.pStartTimer) MatchMode.Current.Submit(StageManager.matchStateData.matchScoreRecord, onKept: null);
    }
}

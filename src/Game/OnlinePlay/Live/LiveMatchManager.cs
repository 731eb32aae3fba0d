using System.Collections;

namespace Ostrelle.Game;

/// <summary>
/// Has the local player live through his matches: he comes into the stadium, picks boosters, shoots until the time is up, and
/// sees the result.
/// </summary>
public abstract partial class LiveMatchManager : KOTournamentManager
{
    private const string BoosterPanel = "ingameboosterpanel.gpak/Panel-InGameBooster";

    /// <summary>The screen before it stays no longer than this for an opening that doesn't come. A slow machine takes several seconds to prepare one.</summary>
    private const float CutSceneWait = 12;

    /// <summary>The same for what a headline says.</summary>
    private const float HeadlineWait = 5;

    /// <summary>Nobody needs to be told of those who are done a moment later.</summary>
    private const float OthersDelay = 2;

    /// <summary>While the stadium loads, heartbeats may come later by so much.</summary>
    private const float LoadingAllowance = 2;

    private MatchLogic mMatchLogic;

    /// <summary>The one for which he has come onto the pitch.</summary>
    private KOTournamentStageMatch mStageMatch;
    private InGameSelectingBoosterPanel mBoosterSelectPanel;

    /// <summary>What the player is being led through.</summary>
    private Routine scene;
    private bool mIsLocalMatchTimeOver;

    public override void Init(params object[] args)
    {
        base.Init(args);
        WatchConnection(true);
        // Bots plan their shots before there is a pitch: without its rules they would think that a combo brings nothing.
        ScoringSystem.LoadScoreSetup();
        MultiplayerBotManager.pInstance.Init();
    }

    public override void DeInit()
    {
        ClearStage();
        WatchConnection(false);
        mMatchLogic.DeInitialize();
        if (ChallengerMannequin.HasInstance()) ChallengerMannequin.Instance.ResetChallengers();
        base.DeInit();
    }

    protected override void OnWake()
    {
        base.OnWake();
        mMatchLogic = Scenes.FindFirst<MatchLogic>();
    }

    protected override void OnFrame()
    {
        TellShots();
        base.OnFrame();
        HoldShots();
        StopAskingWithoutLine();
        // A shot that was taken in time counts.
        if (mIsLocalMatchTimeOver && mMatchLogic.scenarioLogic is not { IsUnderWay: true }) WrapUpLocalMatch();
    }

    protected override void OnLocalPlayerEnteringGamePlay(KOTournamentStageMatch match)
    {
        ZVMultiplayerManager.SetHeartBeatLatencyOffset(LoadingAllowance);
        UIPlayerConnectivityIssue.NamesMissing = true;
        Lead(EnterPitch(match));
    }

    protected override void OnLocalMatchPlayersReadyToPlay(KOTournamentStageMatch match)
    {
        mMatchLogic._Countdown.OnCountDownDone.AddOnce(OnCountDownDone);
        mMatchLogic._Countdown.ShowCountDown();
        if (CutsceneManager.GetCurrentMovie<CutSceneWarmup>() is var film && film) film.FlyIn();
    }

    protected override void OnLocalPlayerMatchStarted(KOTournamentStageMatch match)
    {
        mIsLocalMatchTimeOver = isHeld = false;
        match.OnMatchTimeOver = () => mIsLocalMatchTimeOver = true;
        StageManager.matchStateData.OnChange.AddOnce(OnShotEnd);
    }

    /// <summary>The player comes onto the pitch from here.</summary>
    protected abstract void HideWaitingScreen();

    /// <summary>Who isn't among the best is out, and sees how the others stand.</summary>
    protected override void OnLocalMatchTied(KOTournamentStageMatch match)
    {
        if (match.IsLocalPlayerTied()) ClearStage();
        else FourPlayersMatchTie.ShowPopUp(match);
    }

    /// <summary>Who has left by himself knows why he is out. Who was away for too long doesn't: his computer may have slept.</summary>
    protected override void OnLocalPlayerMatchAborted(KOTournamentStageMatch match)
    {
        var wasGivenUp = LocalPlayer.WasGivenUp;
        base.OnLocalPlayerMatchAborted(match);
        UiStageSelection.Leave();
        if (wasGivenUp) MatchStake.Explain("match_went_on");
    }

    private void Lead(IEnumerator steps)
    {
        StopRoutine(scene);
        scene = StartRoutine(steps);
    }

    private IEnumerator EnterPitch(KOTournamentStageMatch match)
    {
        var isBuilt = false;
        MatchLogic.StageLoaded.AddForNext(() => isBuilt = true);
        // The stadium loads behind this.
        var draw = match.IsPlayingUnderExtraTime ? StartRoutine(Say(HeaderTextManager.MatchResults, Localization.Get("matchDraw"))) : null;
        mMatchLogic._DefenderOutfitdata = GetOpponentsOutfit(match);
        mMatchLogic.Initialize(match.GetMatchDataToSetup(), match.IsPlayingUnderExtraTime ? CutsceneMatchStart.WarmUp : CutsceneMatchStart.Opening);
        while (!isBuilt) yield return null;
        for (var waited = 0f; !mMatchLogic.IsInSight && waited < CutSceneWait; waited += Clock.Delta) yield return null;
        HideWaitingScreen();
        mStageMatch = match;
        MenuMusic.Stop();
        yield return Wait.Seconds(MatchLogic.FreeSight);
        while (draw is { IsDone: false }) yield return null;
        yield return Announce(match);
        if (!match.IsPlayingUnderExtraTime)
        {
            HeaderTextManager.ShowText(HeaderTextManager.TopTicker, "");
            if (BasicsTutorialFlowManager.IsFirstMatchOver) yield return PickBoosters(match);
        }
        SetStatusReadyToPlay(LocalPlayer);
    }

    private IEnumerator PickBoosters(KOTournamentStageMatch match)
    {
        var isOver = false;
        GuiManager.Open<InGameSelectingBoosterPanel>(BoosterPanel, panel =>
        {
            mBoosterSelectPanel = panel;
            panel.OnDidHide.AddForNext(_ => isOver = true);
            panel.OnSkipBoosterSelection = () => HurryBots(match);
        }, isAwaited: false, onFailed: () => isOver = true);
        while (!isOver) yield return null;
    }

    /// <summary>Whoever skips the boosters often finds the others ready, too.</summary>
    private static void HurryBots(KOTournamentStageMatch match)
    {
        if (CutsceneManager.GetCurrentMovie<CutsceneMatchStart>() is var film && film) film.RunWarmUpScene();
        if (!ZVMultiplayerManager.pIsMaster) return;
        foreach (var bot in match.GetPlayersInMatch<KOTournamentBotPlayer>())
            if (Chance.Value > (match.pPlayersCountInMatch == 2 ? 0.5f : 0.3f)) SetStatusReadyToPlay(bot);
    }

    /// <summary>What the players now play for.</summary>
    protected virtual IEnumerator Announce(KOTournamentStageMatch match)
    {
        if (match.IsPlayingUnderExtraTime) yield return Say(HeaderTextManager.ExtraTime, string.Format(Localization.Get("extra_time"), mArena._ExtraTimeOnMatchTie));
    }

    protected static IEnumerator Say(string type, string text)
    {
        var isSaid = false;
        HeaderTextManager.ShowText(type, text, said => isSaid |= said == type);
        for (var waited = 0f; !isSaid && waited < HeadlineWait; waited += Clock.Delta) yield return null;
    }

    private void OnCountDownDone()
    {
        mMatchLogic._Countdown.OnCountDownDone.Remove(OnCountDownDone);
        ZVAnalyticsManager.SendStep(Names._MatchStarts);
        UiHudOneVsOne.ShowHud(mStageMatch, FindWarning("quit_match"), OnQuitGame);
        SetStatusCountDownDone();
        CutsceneManager.Clear();
        PlayerModelAligner.Instance.SetPositionMode(PositionMode.SinglePlayer);
        mMatchLogic.OnCutsceneFinished();
        HeaderTextManager.HideUi();
    }

    private void WrapUpLocalMatch()
    {
        mIsLocalMatchTimeOver = false;
        mMatchLogic.EndMatchWithDelay(0);
        if (UiHudOneVsOne.HasInstance()) UiHudOneVsOne.Instance.ShowTimesUp(OnTimeUp);
        else OnTimeUp();
    }

    private void OnTimeUp()
    {
        SetStatusEnded();
        Lead(AwaitOthers());
    }

    /// <summary>Whose line was down in the middle has time left, while the player looks at an empty pitch.</summary>
    private IEnumerator AwaitOthers()
    {
        yield return Wait.Seconds(OthersDelay);
        if (mStageMatch.Awaited.Find(static player => !player.IsLocal) is { } other)
            NotificationPanel.ShowUI(string.Format(Localization.Get("waiting_for_friend"), other.Name));
    }

    /// <summary>Whatever the player was just shown ends.</summary>
    private void ClearStage()
    {
        StopRoutine(scene);
        mIsLocalMatchTimeOver = false;
        untold.Clear();
        mMatchLogic._Countdown.OnCountDownDone.Remove(OnCountDownDone);
        if (mMatchLogic._Countdown.IsCountingDown()) mMatchLogic._Countdown.Hide(true);
        if (mBoosterSelectPanel) mBoosterSelectPanel.Hide(true);
        HeaderTextManager.HideUi();
        UiHudOneVsOne.HideHud();
        UIPlayerConnectivityIssue.NamesMissing = false;
        CutsceneManager.Clear();
        mMatchLogic.CancelMatch();
        mMatchLogic.DisableNPCnPlayer();
    }
}

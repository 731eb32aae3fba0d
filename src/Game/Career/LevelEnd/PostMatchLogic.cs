using System.Collections;

namespace Ostrelle.Game;

/// <summary>Drives the state "Post Match", to which a level leads that has been won: the player is cheered, sees his result and goes on.</summary>
public sealed class PostMatchLogic : StateBase
{
    /// <summary>For the first levels the reports tell how long players look at their result.</summary>
    private const int ReportedLevels = 10;

    /// <summary>The career has been played to its end in this city.</summary>
    public static readonly Signal<Stage> CelebrationTime = new();

    [Optional] public PostMatchPanel postMatchPanel;
    [Optional] public SinglePlayerLogic _SinglePlayerLogic;

    /// <summary>Shows the winner before the stands.</summary>
    [Optional] public SceneObject portraitCam;

    /// <summary>Seconds of cheers before the result.</summary>
    public float _ShowPanelDelay = 3;

    private Routine cheers;

    /// <summary>What the player has reached in the level so far.</summary>
    public static MatchInfo Info => StageManager.GetMatchInfo(StageManager.currentMatch);

    /// <summary>The level just won has opened the next one.</summary>
    internal static bool LeadsOn => StageManager.currentMatch < CareerMap.LevelCount - 1 && CareerMap.IsLevelUnlocked(StageManager.currentMatch + 1);

    /// <summary>A second press comes too late: the first one has led away.</summary>
    private bool IsHere => fsm.current.name == States.PostMatch;

    public override void OnAwake()
    {
        if (!postMatchPanel) return;
        postMatchPanel.OnNextMatchPressed.Add(NextMatch);
        postMatchPanel.OnReplayPressed.Add(ReplayMatch);
        postMatchPanel.OnCelebrationPressed.Add(HandleLastStageComplete);
        postMatchPanel.OnClosePressed.Add(Close);
        ItemListSlot.OnRewardClicked.Add(this, TryOn);
    }

    public override void Init()
    {
        if (UiBottomBar.HasInstance()) UiBottomBar.Instance._MatchPlayed = true;
        if (postMatchPanel) postMatchPanel.Fill();
        ShowWinner();
        AudioController.PlayVO(Chance.Pick(Sounds.MatchWonVOs));
        if (GuiManager.HasInstance()) HeaderTextManager.ShowText(HeaderTextManager.MatchResults, Localization.Get("youWin"));
        cheers = StartRoutine(Cheer());
    }

    public override void DeInit()
    {
        StopRoutine(cheers);
        if (portraitCam) portraitCam.SetActive(false);
        if (PlayerModelAligner.HasInstance()) PlayerModelAligner.Instance.SetPositionMode(PositionMode.SinglePlayer);
        HeaderTextManager.HideUi();
        if (postMatchPanel && postMatchPanel.isShown) postMatchPanel.Hide(true);
        if (StageManager.currentMatch < ReportedLevels) ZVAnalyticsManager.SendStep(ZVAnalyticEventsData.pInstance._EndLevelClose, StageManager.currentMatch + 1);
    }

    /// <summary>The map shows the way to the next level, if there is a new one, and asks whether to play it.</summary>
    public void NextMatch(bool countAnimOver)
    {
        if (!IsHere) return;
        if (Array.Exists(Info.matchBalls, static ball => ball)) ShuffleShots();
        if (LeadsOn) (CareerMapPanel.pShowPreLevelUI, CareerMap.pMovePlayer, CareerMapPanel.pMovePlayer) = (true, true, true);
        LeaveTo(States.CareerMap);
    }

    public void ReplayMatch(bool countAnimOver)
    {
        if (!IsHere) return;
        if (!PlayerIOManager.Energy.IsHaveEnergy(StageManager.Instance.GetLivesForAllRounds(StageManager.currentMatch)._LivesDeduction))
        {
            LivesRefillPanel.ShowEnergyPanel();
            return;
        }
        ShuffleShots();
        DestroyStage();
        SinglePlayerLogic.PlayLevel(StageManager.currentMatch);
    }

    /// <summary>The map goes on with the celebration.</summary>
    public void HandleLastStageComplete()
    {
        if (!IsHere) return;
        (CareerMapPanel.pShowPreLevelUI, CareerMapPanel.pStageCompleted) = (false, true);
        CareerMap.pMovePlayer = CareerMapPanel.pMovePlayer = true;
        CelebrationTime.Raise(StageManager.currentStage);
        LeaveTo(States.CareerMap);
    }

    /// <summary>Who isn't logged in to the social network is asked to do so first.</summary>
    public void HandleOnFacebookPressed()
    {
        if (ConnectivityMonitor.pIsInternetAvailable) FacebookManager.LogInAndShare(Share);
        else GuiManager.ShowNoInternetPopUp(onOkay: null, showOk: true, showBtns: true);
    }

    public void HandleOnTwitterPressed() => Share();

    private void Close()
    {
        if (!IsHere) return;
        if (CareerMap.IsLevelUnlocked(StageManager.currentMatch + 1) && StageManager.currentMatch < StageManager.GetMatchesTillStage(StageManager.currentStage) - 1)
        {
            CareerMap.pMovePlayer = CareerMapPanel.pMovePlayer = true;
            CareerMapPanel.pShowPreLevelUI = false;
        }
        LeaveTo(States.CareerMap);
    }

    private void TryOn()
    {
        if (IsHere && fsm.IsDriven(States.LockerRoom)) LeaveTo(States.LockerRoom);
    }

    private static void Share()
    {
        var level = StageManager.currentMatch + 1;
        var score = StageManager.matchStateData?.matchScoreRecord.Score ?? 0;
        FacebookManager.ShareLink(level, score, string.Format(Localization.Get("fb_share_level_Complete_title"), level));
    }

    private void ShowWinner()
    {
        if (!portraitCam || !PlayerModelAligner.HasInstance()) return;
        if (_SinglePlayerLogic) _SinglePlayerLogic.match.LeavePicture();
        PlayerModelAligner.Instance.SitFor(portraitCam, PositionMode.PostMatch);
        if (portraitCam.Get<Mates>() is { } mates) mates.JoinIn(PlayerModelAligner.Instance.Transform);
    }

    private IEnumerator Cheer()
    {
        CrowdMood.Celebrate(strength: 3);
        yield return Wait.Seconds(_ShowPanelDelay);
        MenuMusic.Play();
        if (postMatchPanel) postMatchPanel.Show(true);
    }

    private void LeaveTo(string state)
    {
        DestroyStage();
        fsm.ChangeState(state);
    }

    /// <summary>A level that is played again brings its shots in another order.</summary>
    private static void ShuffleShots()
    {
        if (StageManager.GetMatch() is not { } level || !level || !level._QuestData) return;
        foreach (var round in level._QuestData._RoundData) Utilities.ShuffleList(round._Scenarios);
    }

    private void DestroyStage()
    {
        StageManager.pCurrentRound = 0;
        if (_SinglePlayerLogic) _SinglePlayerLogic.DestroyStage();
    }
}

using System.Globalization;

namespace Ostrelle.Game;

/// <summary>
/// Tells how a level was won: the score counts up, the balls fill with it, and what they bring drops in. It shows a result
/// once, however often it comes back to the screen.
/// </summary>
public sealed partial class PostMatchPanel : GuiPanel
{
    /// <summary>Seconds that the screen waits for the friends' board; then it stands without it.</summary>
    private const float Patience = 1;

    private const float RevealTime = 0.25f;

    /// <summary>A match of this kind was won.</summary>
    public static readonly Signal<MatchData.Type> OnPostMatchSuccess = new();

    /// <summary>These tell whether the player has seen the score to its end.</summary>
    public readonly Signal<bool> OnNextMatchPressed = new();
    public readonly Signal<bool> OnReplayPressed = new();

    public readonly Signal OnCelebrationPressed = new();
    public readonly Signal OnClosePressed = new();

    public Button nextMatchButton;
    public Button replayButton;
    public Button celebrationButton;

    /// <summary>Where the button for the next match leads.</summary>
    public Label _NextText;

    /// <summary>All that there is to see.</summary>
    public Panel panel;

    public Label completeLabel;
    public string _LevelCompleteText = "LEVEL WON";
    public Label _LevelLabel;
    public FBFriendListPanel _FriendListPanel;

    private MatchScoreRecord match;

    /// <summary>The player has seen the result: when the screen comes back, it stands still.</summary>
    private bool isRevealed;

    private static int Level => StageManager.currentMatch;

    private int Score => match.Score;

    public void Next() => OnNextMatchPressed.Raise(countLabelAnimator.pHasFinished);

    public void Replay() => OnReplayPressed.Raise(countLabelAnimator.pHasFinished);

    public void Celebrate() => OnCelebrationPressed.Raise();

    public void Close() => OnClosePressed.Raise();

    /// <summary>Tells how the pressed ball is earned.</summary>
    public void StartMatchBallTutorial(string id)
    {
        if (TutorialManager.GetActiveTutorialName() is "" or TutorialManager.BallsLesson) TutorialManager.StartTutorial(id);
    }

    protected override void OnWake()
    {
        base.OnWake();
        _FriendListPanel.OnLBItemsLoaded.Add(Reveal);
    }

    /// <summary>Takes in the match that has just been won.</summary>
    public void Fill()
    {
        (match, isRevealed) = (StageManager.matchStateData.matchScoreRecord, false);
        completeLabel.Text = Localization.Get(_LevelCompleteText);
        _LevelLabel.Text = (Level + 1).ToString(CultureInfo.InvariantCulture);
        ShowButtons();
        EmptyBalls();
        HideScore();
        ListRewards();
        Report();
        OnPostMatchSuccess.Raise(StageManager.CurrentMatchType);
    }

    protected override void OnShown()
    {
        base.OnShown();
        if (isRevealed) rewardsList.SetDataList(rewardsList._dataList);
        else
        {
            (panel.Alpha, panel.TakesTouches) = (0, false);
            TizoAdManager.ShowInterstitials(AdsPlacementType.LevelCompleted, 1);
            if (ConnectivityMonitor.pIsInternetAvailable) AskForBoard();
            else Reveal();
        }
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        AudioController.Stop(Sounds.SinglePlayerScoreFillUp);
        AudioController.Stop(CountLabelAnimator.TallySound);
        TutorialManager.FinishTutorial();
        UserData.Save();
    }

    /// <summary>
    /// The last level has no next one: it ends in a celebration, the first time. Who has won an older level goes on to the map.
    /// As long as that has something to celebrate, nothing leads past it.
    /// </summary>
    private void ShowButtons()
    {
        var isLast = Level >= QuestManager.Instance.GetTotalQuestMatches() - 1;
        var isCelebration = isLast && StageManager.oldMatchBalls is not [true, ..];
        celebrationButton.Object.SetActive(isCelebration);
        nextMatchButton.Object.SetActive(!isCelebration);
        _NextText.Text = Localization.Get(PostMatchLogic.LeadsOn ? "next_level" : "continue");
        replayButton.Object.SetActive(!CityVictory.IsWaiting);
    }

    /// <summary>The level's board is asked once the service has the new score.</summary>
    private void AskForBoard()
    {
        Delay(Reveal, Patience);
        if (CareerMap.pResetEvents || Level >= PlayerIOManager.UserData.pCareerProgress.Count) return;
        if (StageManager.Instance.GetMatchHighScore(Level) < Score) _FriendListPanel.ShowLB();
        else WSLeague.PostToGlobalLeaderboard(OnScorePosted, CareerMap.LevelLBName + Level, Score, 0, match.Goals, match);
    }

    private void OnScorePosted(WebServiceEvent inEvent, string inData, object inMatch)
    {
        if (inEvent is WebServiceEvent.COMPLETE or WebServiceEvent.ERROR && isShown && inMatch == match) _FriendListPanel.ShowLB();
    }

    /// <summary>Once for each result: the board may tell of its rows several times.</summary>
    private void Reveal()
    {
        if (isRevealed) return;
        isRevealed = panel.TakesTouches = true;
        CancelDelayed(nameof(Reveal));
        FadeTween.Begin(panel.Object, RevealTime, 1);
        HeaderTextManager.HideUi();
        PopBalls();
        CountScore();
    }
}

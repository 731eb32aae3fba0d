namespace Ostrelle.Game;

/// <summary>The row of shortcuts under the menus, with the numbers of what is new behind them.</summary>
public sealed partial class UiBottomBar : GuiSingleton<UiBottomBar>
{
    private const string BallLesson = "TutorialIntroduceBallsShop";
    private const string FirstMatchLesson = "TutorialvsBot";
    private const string LockerLesson = "TutorialIntroduceLockerRoom";

    /// <summary>The preference with which the first match against a bot asks for the lesson about balls.</summary>
    private const string BallLessonWanted = "StartIntroduceBallShopTutorial";

    /// <summary>The object around each number is its badge.</summary>
    public Label _NewAvailItemsForLocker;
    public Label _NewAvailItemsForBalls;
    public Label _BallsToolTip;
    public Button _BallsButton;
    public Button _LockerButton;

    /// <summary>Since the program's start.</summary>
    [Runtime] public bool _MatchPlayed;

    [Clips("Show")] public Anim3D _NewBallUnlockedAnim;

    /// <summary>Whether any of the shortcuts leads somewhere.</summary>
    public bool HasWays => GetAllInChildren<Doorway>(includeInactive: true).Exists(static way => way.IsOpen);

    /// <summary>Whether a bubble above the bar tells of a new ball.</summary>
    public bool HasBubble => _BallsToolTip.Object.Parent.ActiveSelf;

    /// <summary>Counts anew what the player has got and not looked at.</summary>
    public static void RefreshItemsHistoryCount()
    {
        if (!HasInstance()) return;
        Instance.CountBalls();
        Badge(Instance._NewAvailItemsForLocker, ZVItemsHistoryManager.GetCountForType(ZVItemsHistoryManager._AvatarItemsID));
    }

    public void OnClickLockerRoom()
    {
        if (!isShown) return;
        GuiManager.BeginLeaving(this);
        OnDidHide.AddForNext(_ =>
        {
            if (!TutorialManager.IsTutorialComplete(LockerLesson)) Data.Persistent.MarkTutorialComplete(LockerLesson);
            GraskFSM.pInstance.ChangeState(States.LockerRoom);
        });
        Hide(true);
    }

    /// <summary>Opens the shelf of the ball whose cards came last.</summary>
    public void OnBallIconClick()
    {
        var newest = ZVItemsHistoryManager.GetAllItemsForType(ZVItemsHistoryManager._BallsID).LastOrDefault();
        UiShop.ShowUi("Balls", newest is null ? "" : CatalogueManager.GetArticleByID(newest._Id)?._RarityType ?? "");
        Hide(true);
    }

    public void OnShopClick() => UiShop.LoadStoreWithType(Money.Gold, spring: true);

    protected override void OnWake()
    {
        base.OnWake();
        TutorialManager.OnTutorialFinsihed.Add(HandleOnTutorialFinished);
        UiRewardsBagScreen.OnOpenBagPanelClosed.Add(this, static _ => RefreshItemsHistoryCount());
        Localization.Changed.Add(this, RefreshItemsHistoryCount);
        ListenForNews();
    }

    protected override void OnShown()
    {
        base.OnShown();
        AskForNews();
    }

    protected override void OnFocusChanged(bool focused)
    {
        if (focused && isShown) AskForNews();
    }

    protected override void OnSwitchedOn()
    {
        base.OnSwitchedOn();
        RefreshItemsHistoryCount();
    }

    protected override void OnAnimInComplete()
    {
        base.OnAnimInComplete();
        if (!Preferences.Has(BallLessonWanted) || TutorialManager.IsTutorialActive) return;
        if (!TutorialManager.IsTutorialComplete(FirstMatchLesson) || TutorialManager.IsTutorialComplete(BallLesson)) return;
        ZVAnalyticsManager.SendStep(ZVAnalyticEventsData.pInstance._BallTutorial);
        TutorialManager.StartTutorial(BallLesson, target: _BallsButton.Get<BoxCollider>());
    }

    private partial void ListenForNews();

    private partial void AskForNews();

    private void HandleOnTutorialFinished(Tutorial tutorial)
    {
        if (tutorial.Name != BallLesson) return;
        Preferences.Delete(BallLessonWanted);
        Preferences.Save();
        OnBallIconClick();
    }

    /// <summary>A player who hasn't lost yet hears of balls only when he has been shown their shop.</summary>
    private void CountBalls()
    {
        var cards = ZVItemsHistoryManager.GetAllItemsForType(ZVItemsHistoryManager._BallsID);
        var full = cards.Count(static entry => CardManager.GetOwnedForItem(entry._Id) == CardManager.GetRequiredQuantityForItem(entry._Id));
        var isAllowed = cards.Count > 0 && (TutorialManager.IsTutorialComplete(BallLesson) || HasLost);
        _BallsToolTip.Object.Parent.SetActive(full > 0 && isAllowed);
        _BallsToolTip.Text = Localization.Get(full < 2 ? "new_ball_unlocked" : "new_balls_unlocked");
        _NewBallUnlockedAnim.Object.SetActive(full > 0);
        if (full > 0 && _NewBallUnlockedAnim.Object.Active) _NewBallUnlockedAnim.Play("Show");
        Badge(_NewAvailItemsForBalls, isAllowed ? ZVItemsHistoryManager.GetCountForType(ZVItemsHistoryManager._BallsID) : 0);
    }

    private static bool HasLost => UserData.pInstance.GetPlayersTotalMatches() > UserData.pInstance.GetTotalWins;

    private static void Badge(Label count, int number)
    {
        count.Text = number.ToString();
        count.Object.Parent.SetActive(number > 0);
    }
}

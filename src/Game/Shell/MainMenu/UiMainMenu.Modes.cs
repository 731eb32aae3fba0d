namespace Ostrelle.Game;

/// <summary>The cards of the modes: how far the player has come, and what is locked.</summary>
public sealed partial class UiMainMenu
{
    private const string TournamentSeen = "KOTUnlockAnim";
    private const float Gap = 16;
    private const float AboveBar = 148;
    private const float AboveBubble = 240;
    private const float AboveEdge = 26;

    /// <summary>Holds the cards, each named after what it opens.</summary>
    public WidgetTransform _Modes;

    /// <summary>Shows the city that is being played.</summary>
    public SpriteWidget _CareerCard;
    public Label _CareerCity;
    public Label _CareerProgress;
    public ProgressBar _SagaBar;

    /// <summary>Under the player's picture.</summary>
    public Label _PlayerMedal;

    /// <summary>The card game waits for the player.</summary>
    public SceneObject _MiniGameNotification;

    /// <summary>How many friends are there, and how many challenges have come.</summary>
    public Label _FriendsOnlineText;
    public Label _OpenChallengesWidget;

    /// <summary>Covers the tournament until the player has the medals for it.</summary>
    public Label _KOTournamentLocked;
    public Label _KOTournamentDescText;
    [Clips("OnUnlock", "Refuse")] public Anim3D _KOTournamentLockedAnim;

    /// <summary>The mode that the player has chosen when its opening was announced.</summary>
    private string mModePopupDisplayed = "";

    /// <summary>The cup has just opened, and the player doesn't know yet.</summary>
    internal static bool IsCupNews =>
        !Preferences.Has(TournamentSeen) && !MenuLessons.IsLocked(States.KOTournament) && Doorway.LeadsTo(States.KOTournament);

    public void OnLockMoved() => ShowTournament();

    public void OnModePlayclick(string mode)
    {
        mModePopupDisplayed = mode;
        MenuLessons.Learn(MenuLessons.Tournament);
        ModeUnlockPopUp.Instance.Hide(true);
    }

    /// <summary>The announcement has gone: on to the mode, or to what the menu wants to teach.</summary>
    public void OnHideAnimationDone()
    {
        var mode = mModePopupDisplayed;
        mModePopupDisplayed = "";
        if (mode.Length > 0) OnModeSelect(mode);
        else if (isShown) CheckForTutorials(checkAfterMenuShown: true);
    }

    private void Announce(string mode)
    {
        ModeUnlockPopUp.Instance.OnPlayClicked.AddOnce(OnModePlayclick);
        ModeUnlockPopUp.Instance.OnDidHide.AddForNext(_ => OnHideAnimationDone());
        ModeUnlockPopUp.Instance.ShowModeUnlocked(mode);
    }

    private void ShowProgress()
    {
        _PlayerMedal.Text = Localization.Number(MedalSystemManager.GetCurrentMedalCount());
        var (played, total) = (StageManager.CurrentStageMatchInfo?.Length ?? 0, QuestManager.Instance.GetTotalQuestMatches());
        var city = (Stage)StageManager.Instance.GetStageByIndex(Math.Min(played, total - 1));
        _CareerCard.SpriteName = city.ToString();
        _CareerCity.Text = Localization.Get(StageManager.Instance.Database?.GetDisaplayName(city) ?? "");
        _CareerProgress.Text = $"{played}/{total}";
        _SagaBar.Value = total > 0 ? (float)played / total : 0;
    }

    private void ShowFriends()
    {
        var (online, challenges) = (FriendManager.pOnlineFriends, ZVNotificationManager.ChallengesCount);
        _FriendsOnlineText.Text = online > 0 ? string.Format(Localization.Get(online > 1 ? "friends_online" : "active_player"), online) : Localization.Get("with_friends_desc");
        _OpenChallengesWidget.Object.Parent.SetActive(challenges > 0);
        _OpenChallengesWidget.Text = Utilities.GetNumInUSFormat(challenges);
    }

    /// <summary>Where something waits for the player, or somebody. His first way leads to the challenges.</summary>
    private static void OpenFriends()
    {
        var (isNew, isAnyoneThere) = (!TutorialManager.IsTutorialComplete(MenuLessons.Friends), FriendManager.pOnlineFriends > 0);
        MenuLessons.Learn(MenuLessons.Friends);
        UiPlayWithFriends.ShowUI(isNew || (ZVNotificationManager.ChallengesCount > 0 && !isAnyoneThere) ? UiPlayWithFriends.InboxTab
            : isAnyoneThere ? UiPlayWithFriends.FriendsTab : UiPlayWithFriends.SendChallenges);
    }

    /// <summary>The card of a game stays away until the game says when it can be played.</summary>
    private void HandleOnMiniGameActivated(bool isInCooldown)
    {
        _Modes.Object.Find("MiniGames").SetActive(true);
        _MiniGameNotification.SetActive(!isInCooldown);
        ArrangeModes();
    }

    /// <summary>The career stands above the others, two of which share a row. Without the bottom bar all move down; upright, they make room for its bubble.</summary>
    private void ArrangeModes()
    {
        var bar = UiBottomBar.Instance;
        _Modes.LocalPosition = new Vector3(0, !bar.HasWays ? AboveEdge : bar.HasBubble && !Screen.IsWide ? AboveBubble : AboveBar, 0);
        var cards = _Modes.Object.Children.Where(static card => card.ActiveSelf && card.Name != States.CareerMap).Select(static card => (WidgetTransform)card.Transform).ToArray();
        for (var i = 0; i < cards.Length; i++)
        {
            var isAlone = i % 2 == 0 && i == cards.Length - 1;
            var aside = isAlone ? 0 : (cards[i].Size.X + Gap) / 2 * (i % 2 == 0 ? -1 : 1);
            cards[i].LocalPosition = new Vector3(aside, i / 2 * (cards[i].Size.Y + Gap), 0);
        }
        var rows = (cards.Length + 1) / 2;
        _CareerCard.Transform.LocalPosition = new Vector3(0, rows > 0 ? rows * (cards[0].Size.Y + Gap) : 0, 0);
    }

    /// <summary>Says why a card doesn't open.</summary>
    private void Refuse(string mode)
    {
        if (mode == States.KOTournament) _KOTournamentLockedAnim.Play("Refuse");
        NotificationPanel.ShowUI(MenuLessons.IsLocked(mode)
            ? string.Format(Localization.Get("medals_needed"), MenuLessons.MissingMedals(mode))
            : Localization.Get("mode_coming_soon"));
    }

    /// <summary>The first time that the player has enough medals, the lock springs open before his eyes.</summary>
    /// <param name="isSettled">The menu has come to rest.</param>
    private void ShowTournament(bool isSettled = false)
    {
        var isLocked = MenuLessons.IsLocked(States.KOTournament);
        var isNews = !Preferences.Has(TournamentSeen);
        _KOTournamentLocked.Text = string.Format(Localization.Get("win_to_unlock"), Localization.Number(MenuLessons.MissingMedals(States.KOTournament)));
        _KOTournamentLockedAnim.Object.SetActive(isLocked || isNews);
        _KOTournamentDescText.Object.SetActive(!isLocked && !isNews);
        if (isLocked || !isNews || !isSettled) return;
        if (IsCupNews) Announce(States.KOTournament);
        _KOTournamentLockedAnim.Play("OnUnlock");
        Preferences.Set(TournamentSeen, 0);
        Preferences.Save();
    }
}

namespace Ostrelle.Game;

/// <summary>
/// Tells the player what friends do, in toasts over whatever is on the screen, one at a time and only where they don't
/// disturb. Every few seconds it asks for news.
/// </summary>
public sealed partial class ZVNotificationManager : Singleton<ZVNotificationManager>
{
    /// <summary>Raised with the number of challenges, and of friends' requests, that wait for an answer.</summary>
    public static readonly Signal<int> OnUpdateChallengesCount = new();
    public static readonly Signal<int> OnUpdateBuddyRequestCount = new();

    /// <summary>Raised with all challenges when one of them has come or has been answered.</summary>
    public static readonly Signal<List<ZVChallengeData>> OnNewChallenges = new();

    private static readonly Dictionary<NotificationType, string> templates = new()
    {
        [NotificationType.ONLINE_CHALLENGE] = "Panel - Notification-ChallengeRecived",
        [NotificationType.ONLINE_FRIENDS] = "Panel - FriendOnlineNotification",
        [NotificationType.OFFLINE_CHALLENGES] = "Panel - OfflineChallengeNotification",
        [NotificationType.FRIEND_REQUEST] = "Panel - Notification-FriendRequest",
        [NotificationType.VERSION_UPDATE] = "Panel - NotificationInbox",
    };

    private static int challengesCount;

    private readonly NotificationQueue mNotificationQueue = new();

    /// <summary>On the screen, with its toast. What comes meanwhile is news of its own.</summary>
    private Notification shown;
    private NotificationsBase toast;
    private float _UpdateFrequency = 10;
    private float mElapsedTime;

    /// <summary>Challenges that wait for an answer. All badges that tell of them read it here.</summary>
    public static int ChallengesCount
    {
        get => challengesCount;
        set
        {
            if (challengesCount == value) return;
            challengesCount = value;
            OnUpdateChallengesCount.Raise(value);
        }
    }

    /// <summary>Answers that are still out: the first toast waits until all news are in their order.</summary>
    [Runtime] public int pLoadingCount { get; set; }

    /// <summary>Closes what is on the screen.</summary>
    public static void HideAll()
    {
        if (HasInstance() && Instance.toast) Instance.toast.CloseNotification();
    }

    public void AddToNotificationQueue(Notification news) => mNotificationQueue.Add(news);

    /// <summary>Some news are over, also if they are being told.</summary>
    public void Withdraw(Predicate<Notification> isOver)
    {
        mNotificationQueue.Withdraw(isOver);
        if (toast && isOver(shown)) toast.CloseNotification();
    }

    /// <summary>A lesson speaks alone.</summary>
    public void ShowNextNotification()
    {
        if (TutorialManager.IsTutorialActive || toast || !FriendManager.pCanShowNotification || !GuiManager.HasInstance()) return;
        // The player may come from a long match.
        mNotificationQueue.Withdraw(static news => news._RoomToJoin is { } room && PWFModeManager.GetTimeLeft(room) <= 0);
        if (mNotificationQueue.First is not { } news || !HasRoom(news)) return;
        mNotificationQueue.Remove(shown = news);
        toast = Utilities.Instantiate<NotificationsBase>(ResourceManager.LoadFromResources<SceneObject>(templates[shown._Type]), templates[shown._Type], GuiManager.Instance._Root);
        toast.Init(shown);
        toast.OpenNotification();
        AudioController.PlaySFX("Whoosh_Small");
    }

    /// <summary>A toast has left the screen.</summary>
    internal void OnNotificationDone()
    {
        (shown, toast) = (null, null);
        ShowNextNotification();
    }

    protected override void OnWake()
    {
        RegisterSingleton(this);
        OnConfigUpdated();
        GameDataConfig.OnConfigVariablesUpdated.Add(OnConfigUpdated);
        FriendManager.OnlineFriendsEvent.Add(HandleOnOnlineFriendsUpdated);
        UiRewardsBagScreen.OnOpenBagPanelClosed.Add(this, _ => Refresh());
    }

    protected override void OnFrame()
    {
        if (!UserData.pLoggedIn) return;
        mElapsedTime += Clock.Delta;
        // No question for news holds up a match: they come right after it.
        if (mElapsedTime >= _UpdateFrequency && FriendManager.pAreNewsWelcome) Refresh();
        if (toast && !HasRoom(shown)) toast.CloseNotification();
        if (pLoadingCount <= 0) ShowNextNotification();
    }

    /// <summary>The connection may need a moment to come back.</summary>
    protected override void OnFocusChanged(bool focused)
    {
        if (!focused || !UserData.pLoggedIn) return;
        mElapsedTime = 0;
        Delay(Refresh, 1);
    }

    /// <summary>A toast would hide what a popup says. Only a friend who stands in his room can't wait until that has been read.</summary>
    private static bool HasRoom(Notification news) => GuiPanel._ExclusiveCount == 0 || news._Type == NotificationType.ONLINE_CHALLENGE;

    private void OnConfigUpdated() => _UpdateFrequency = GameDataConfig.GetFloat("FriendListUpdateFrequency", 10);
}

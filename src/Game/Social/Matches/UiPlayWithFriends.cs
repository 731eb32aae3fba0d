namespace Ostrelle.Game;

/// <summary>Where players choose whom to challenge, and find the challenges that have come for them.</summary>
public sealed partial class UiPlayWithFriends : GuiSingleton<UiPlayWithFriends>
{
    /// <summary>The tabs, by the names of their buttons.</summary>
    public const string FriendsTab = "Friends";
    public const string InboxTab = "Inbox";
    public const string SendChallenges = "World";

    /// <summary>A match against a friend has ended since the screen was last shown.</summary>
    public static bool pShowInterstitials;

    public const string _AssetBundlePath = "playwithfriends.gpak/Panel-PlayWithFriends";

    public CheckBox _FriendsBtn;
    public CheckBox _ChallengesBtn;
    public CheckBox _WorldChallengesBtn;

    /// <summary>What belongs to each of them.</summary>
    public UiFriends _FriendsUI;
    public UiChallenges _ChallengesUI;
    public UiWorldChallenges _WorldChallenges;

    /// <summary>Stands beside the lists: the chosen friend above his plate, or else the player himself.</summary>
    public ChosenFriend _Company;
    public ChosenFriend _Player;

    /// <summary>Somebody is there.</summary>
    public SceneObject _FriendsNotification;
    public Label _ChallengeNotification;

    private string mDefaultTab = FriendsTab;

    public static void ShowUI(string defaultTab) => GuiManager.Open<UiPlayWithFriends>(_AssetBundlePath, hub =>
    {
        hub.mDefaultTab = defaultTab;
        if (hub.isShown) hub.ShowTab(defaultTab);
    });

    /// <summary>Back from a result. Who is no friend has to be looked up first.</summary>
    public static void ChallengeOfflineAgain(string uuid)
    {
        if (FriendManager.GetFriendByUUID(uuid) is { } friend)
        {
            FriendChallenge.Begin(friend);
            return;
        }
        WSBuddySystem.GetUserData(GuiManager.AwaitReply(reply =>
        {
            if (UserData.Read(reply) is { } profile) FriendChallenge.Begin(ZVPlayerInfo.Of(profile, uuid));
            else NotificationPanel.ShowUI(Localization.Get("friend_gone"));
        }, "friend_gone"), uuid, null);
    }

    public void ShowTab(string tab)
    {
        foreach (var button in (ReadOnlySpan<CheckBox>)[_FriendsBtn, _ChallengesBtn, _WorldChallengesBtn]) button.SetSilently(button.Name == tab);
        OnTabChange();
    }

    /// <summary>It is there again when the player comes back from the shop.</summary>
    public void OnTabChange()
    {
        mDefaultTab = _ChallengesBtn.Value ? InboxTab : _WorldChallengesBtn.Value ? SendChallenges : FriendsTab;
        _FriendsUI.Object.SetActive(_FriendsBtn.Value);
        _ChallengesUI.Object.SetActive(_ChallengesBtn.Value);
        _WorldChallenges.Object.SetActive(_WorldChallengesBtn.Value);
        ShowCompany();
        ShowNews();
    }

    /// <summary>Sent by the row of a player.</summary>
    public void OnChallengeFriends(UiFriendItem selectedFriendItem)
    {
        if (!isShown || selectedFriendItem.pFriendInfo is not { } friend) return;
        FriendChallenge.Begin(friend, isLive: friend is { _IsOnline: true, _IsBusy: false });
    }

    public void OnClickShareBuddyCode() => NativeShare.ShareBuddyCode();

    public void OnClickBack()
    {
        if (!isShown) return;
        Hide(true);
        GraskFSM.pInstance.ChangeState(States.MainMenu);
    }

    protected override void OnWake()
    {
        base.OnWake();
        FriendManager.OnFriendStatusChangedEvent.Add(ShowNews);
        ZVNotificationManager.OnUpdateChallengesCount.Add(this, _ => ShowNews());
        _FriendsUI._FriendsMenu.OnChosen.Add(this, _ => ShowCompany());
        _FriendsUI._FriendsMenu.OnEdit.Add(this, isEditing => _Company.ShowPlate(!isEditing));
        Screen.ShapeChanged.Add(ShowCompany);
    }

    protected override void OnShown()
    {
        base.OnShown();
        if (UiTopBar.HasInstance()) UiTopBar.Instance.Show(true);
        if (UiCommonBackground.HasInstance()) UiCommonBackground.Instance.Show(true);
        ShowTab(mDefaultTab);
        FindNearby();
        if (!pShowInterstitials) return;
        pShowInterstitials = false;
        TizoAdManager.ShowInterstitials(AdsPlacementType.ChallengeFriends, 1);
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        if (isShown && UiTopBar.HasInstance()) UiTopBar.Instance.Hide(true);
        _Company.Hide();
        _Player.Hide();
    }

    private void ShowCompany()
    {
        if (!isShown) return;
        var friend = _FriendsBtn.Value && Screen.IsWide ? _FriendsUI._FriendsMenu.Chosen : null;
        var (here, gone) = friend is null ? (_Player, _Company) : (_Company, _Player);
        gone.Hide();
        _Player.PassTimeWith(ChoosePastimes());
        here.Show(friend);
    }

    /// <summary>Upright he is so large that his open arms would reach out of the window.</summary>
    private string[] ChoosePastimes()
    {
        if (_ChallengesBtn.Value) return ["Warmup_Fists", "Idle1"];
        if (_WorldChallengesBtn.Value) return ["Juggle", "HoldBall"];
        return Screen.IsWide ? ["Wave", "Welcome", "Idle1"] : ["Wave", "Idle1"];
    }

    private void ShowNews()
    {
        var challenges = ZVNotificationManager.ChallengesCount;
        _FriendsNotification.SetActive(!_FriendsBtn.Value && FriendManager.pOnlineFriends > 0);
        _ChallengeNotification.Object.Parent.SetActive(!_ChallengesBtn.Value && challenges > 0);
        _ChallengeNotification.Text = Utilities.GetNumInUSFormat(challenges);
    }
}

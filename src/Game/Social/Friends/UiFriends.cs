namespace Ostrelle.Game;

/// <summary>
/// The player's friends, whoever is there first, and below them those who could be invited. The list of friends may come, or
/// change, while it is open.
/// </summary>
public sealed class UiFriends : BaseBehaviour
{
    /// <summary>Two who have just played leave the result one after the other. Whoever seems busy for long would be challenged instead of invited.</summary>
    private const float SecondsBetweenLooks = 2;

    public UiFriendsMenu _FriendsMenu;
    public SceneObject _EditButton;
    public SceneObject _DoneButton;

    /// <summary>Leads to more friends; who has none finds a larger word about it.</summary>
    public SceneObject _AddButton;

    /// <summary>Shown to a player who has no friends yet.</summary>
    public SceneObject _NoFriends;
    public Label _NoFriendsText;
    public SceneObject _NoFriendsHint;

    /// <summary>On it: to look for the first friend, or to answer somebody who would like to be that.</summary>
    public SceneObject _FirstButton;
    public SceneObject _AnswerButton;

    /// <summary>Who is there stands above. After that all rows stay: one that jumps can't be pressed.</summary>
    private bool isArranged;
    private float untilLook;

    public void AddFriends()
    {
        var friends = ZVPlayerInfo.Sort(FriendManager.pFriends);
        var rows = friends.Where(static friend => !friend.pIsBlocked).Concat(friends.Where(static friend => friend.pIsBlocked))
            .Select(static friend => new ChallengeFriendsData(friend)).ToList();
        if (FacebookManager.pIsLoggedIn && FacebookManager.mInvitableFriends.Count > 0)
        {
            rows.Add(new ChallengeFriendsData());
            Utilities.ShuffleList(FacebookManager.mInvitableFriends);
            rows.AddRange(FacebookManager.mInvitableFriends.Select(static user => new ChallengeFriendsData(_FBUser: user)));
        }
        _FriendsMenu.PopulateItems(rows);
        _NoFriends.SetActive(rows.Count == 0);
        _AddButton.SetActive(rows.Count > 0 && !_DoneButton.ActiveSelf);
        _EditButton.SetActive(friends.Count > 0 && !_DoneButton.ActiveSelf);
    }

    public void OnClickEdit() => Edit(true);

    /// <summary>Who has been blocked is written down now.</summary>
    public void OnClickDone()
    {
        Edit(false);
        UserData.Save();
    }

    public void OnClickAddFriends() => UiAddFriends.ShowUi();

    /// <summary>Requests wait in the inbox.</summary>
    public void OnClickAnswer() => Departure.To(States.MainMenu, static () => UiInbox.ShowInbox(UiInbox.SocialTab));

    /// <summary>Matches may have been played since the tab was last seen, and somebody may have accepted.</summary>
    protected override void OnSwitchedOn()
    {
        AddFriends();
        FriendManager.LoadGuestFriends();
        Arrange();
        ShowRequest([]);
        LookForRequests();
    }

    protected override void OnFrame()
    {
        if ((untilLook -= Clock.Delta) < 0) Look();
    }

    protected override void OnBegin()
    {
        FriendManager.OnFriendsLoaded.Add(OnFriendsLoaded);
        FriendManager.OnPresenceTold.Add(OnPresenceTold);
        FacebookManager.OnGetInvitableFriends.Add(OnGetInvitableFriends);
        ZVNotificationManager.OnUpdateBuddyRequestCount.Add(this, _ => LookForRequests());
        FriendRequests.OnSent.Add(LookForRequests);
    }

    /// <summary>The first friend may be one who asks.</summary>
    private void LookForRequests()
    {
        if (_NoFriends.Active) FriendRequests.Fetch(ShowRequest);
    }

    /// <param name="requests">None if there was no answer: then there may be friends, too.</param>
    private void ShowRequest(List<ZVPlayerInfo> requests)
    {
        if (!this) return;
        var asking = requests?.FirstOrDefault();
        var reason = requests is null ? "no_internet" : FriendRequests.AreOpen ? "request_waits" : "no_friends";
        _NoFriendsText.Text = asking is null ? Localization.Get(reason) : string.Format(Localization.Get("buddy_request"), asking.Name);
        _NoFriendsHint.SetActive(asking is null && reason == "no_friends");
        _FirstButton.SetActive(asking is null);
        _AnswerButton.SetActive(asking is not null);
    }

    private void OnFriendsLoaded()
    {
        if (_FriendsMenu.ShowsAll(FriendManager.pFriends)) return;
        AddFriends();
        Arrange();
    }

    /// <summary>As soon as it is known who is there.</summary>
    private void Arrange()
    {
        isArranged = false;
        Look();
    }

    private void Look()
    {
        untilLook = SecondsBetweenLooks;
        FriendManager.Refresh();
    }

    private void OnPresenceTold()
    {
        if (isArranged || !FriendManager.IsPresenceKnown) return;
        isArranged = true;
        if (!_FriendsMenu.HasPlayerChosen) AddFriends();
    }

    private void OnGetInvitableFriends(bool success)
    {
        if (success) AddFriends();
    }

    private void Edit(bool isEditing)
    {
        _DoneButton.SetActive(isEditing);
        _EditButton.SetActive(!isEditing);
        _AddButton.SetActive(!isEditing);
        _FriendsMenu.Edit(isEditing);
    }
}

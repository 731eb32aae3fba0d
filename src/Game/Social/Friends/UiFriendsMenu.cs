namespace Ostrelle.Game;

/// <summary>The rows of the friend list. There are only as many as can be seen.</summary>
public sealed class UiFriendsMenu : ZVUIMenu
{
    public UiFriends _FriendsUI;

    private static readonly ChallengeFriendsData headline = new();

    private List<ChallengeFriendsData> mFriendsData = [];

    /// <summary>The same as they stand in the grid; none is a blank.</summary>
    private List<ChallengeFriendsData> cells = [];
    private bool mIsEditing;

    public void PopulateItems(List<ChallengeFriendsData> rows)
    {
        mFriendsData = rows;
        ShowAgain();
    }

    public bool ShowsAll(IReadOnlyList<ZVPlayerInfo> friends) => mFriendsData.Count(static row => row._PlayerInfo is not null) == friends.Count;

    /// <summary>Lets the player block friends, or challenge them again.</summary>
    public void Edit(bool isEditing)
    {
        mIsEditing = isEditing;
        foreach (var item in Items) item.EnableEditMode(isEditing);
    }

    protected override void OnBegin()
    {
        base.OnBegin();
        FriendManager.OnFriendStatusChangedEvent.Add(OnFriendListUpdated);
    }

    /// <summary>The next screen that shows friends finds them fresh.</summary>
    protected override void OnRemoved()
    {
        base.OnRemoved();
        FriendManager.LoadGuestFriends();
    }

    protected override void ShowAgain()
    {
        cells = SetApart(mFriendsData, headline, blank: null);
        ShowRows(cells.Count);
    }

    protected override void FillRow(SceneObject item, int index)
    {
        var row = cells[index];
        var friend = item.Get<UiFriendItem>();
        friend.EnableEditMode(mIsEditing);
        friend.Init(row?._PlayerInfo);
        friend._GapWidget.SetActive(row == headline);
        var invitable = item.Get<UiInvitableFriendItem>();
        invitable.Init(row?._FBUser);
        invitable.OnInviteComplete.Assign(_FriendsUI.AddFriends);
    }

    private IEnumerable<UiFriendItem> Items => _Grid.Object.Children.Select(static child => child.Get<UiFriendItem>()).Where(static item => item && item.pFriendInfo is not null);

    /// <summary>Friends have come or gone. Everybody keeps his row: one that jumps can't be pressed.</summary>
    private void OnFriendListUpdated()
    {
        foreach (var item in Items) item.Refresh();
    }
}

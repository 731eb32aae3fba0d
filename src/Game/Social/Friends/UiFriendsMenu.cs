namespace Ostrelle.Game;

/// <summary>The rows of the friend list. There are only as many as can be seen.</summary>
public sealed class UiFriendsMenu : ZVUIMenu
{
    public UiFriends _FriendsUI;

    private List<ChallengeFriendsData> mFriendsData = [];
    private bool mIsEditing;

    /// <summary>Raised with the friend whom the player has chosen, or none if there are no friends.</summary>
    public readonly Signal<ZVPlayerInfo> OnChosen = new();

    /// <summary>Raised with whether the player sees to his friends instead of playing against them.</summary>
    public readonly Signal<bool> OnEdit = new();

    /// <summary>The first one until the player chooses.</summary>
    [Runtime] public ZVPlayerInfo Chosen { get; private set; }

    [Runtime] public bool HasPlayerChosen { get; private set; }

    public void PopulateItems(List<ChallengeFriendsData> rows)
    {
        mFriendsData = rows;
        var friends = rows.Select(static row => row._PlayerInfo).Where(static friend => friend is not null).ToList();
        Choose((HasPlayerChosen ? friends.Find(friend => friend._UUID == Chosen?._UUID) : null) ?? friends.FirstOrDefault());
        ShowRows(rows.Count);
    }

    /// <summary>Sent by his row.</summary>
    public void OnChooseFriend(UiFriendItem row)
    {
        HasPlayerChosen = true;
        Choose(row.pFriendInfo);
        foreach (var item in Items) Mark(item);
    }

    public bool ShowsAll(IReadOnlyList<ZVPlayerInfo> friends) => mFriendsData.Count(static row => row._PlayerInfo is not null) == friends.Count;

    /// <summary>Lets the player block friends, or challenge them again.</summary>
    public void Edit(bool isEditing)
    {
        mIsEditing = isEditing;
        foreach (var item in Items) item.EnableEditMode(isEditing);
        OnEdit.Raise(isEditing);
    }

    protected override void OnBegin()
    {
        base.OnBegin();
        FriendManager.OnFriendStatusChangedEvent.Add(OnFriendListUpdated);
    }

    protected override void FillRow(SceneObject item, int index)
    {
        var row = mFriendsData[index];
        var friend = item.Get<UiFriendItem>();
        friend.EnableEditMode(mIsEditing);
        friend.Init(row._PlayerInfo);
        Mark(friend);
        friend._GapWidget.SetActive(row == new ChallengeFriendsData());
        var invitable = item.Get<UiInvitableFriendItem>();
        invitable.Init(row._FBUser);
        invitable.OnInviteComplete.Assign(_FriendsUI.AddFriends);
    }

    private void Choose(ZVPlayerInfo friend)
    {
        Chosen = friend;
        OnChosen.Raise(friend);
    }

    private void Mark(UiFriendItem item) => item._Mark.SetActive(item.pFriendInfo is not null && item.pFriendInfo == Chosen);

    private IEnumerable<UiFriendItem> Items => _Grid.Object.Children.Select(static child => child.Get<UiFriendItem>()).Where(static item => item && item.pFriendInfo is not null);

    /// <summary>Friends have come or gone. Everybody keeps his row: one that jumps can't be pressed.</summary>
    private void OnFriendListUpdated()
    {
        foreach (var item in Items) item.Refresh();
    }
}

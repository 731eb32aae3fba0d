namespace Ostrelle.Game;

/// <summary>A row that shows somebody who wants to be a friend, with the player's two answers.</summary>
public sealed class UiFriendRequestItem : BaseBehaviour
{
    public readonly Signal<ZVPlayerInfo> OnFriendAdded = new();
    public readonly Signal<ZVPlayerInfo> OnFriendRejected = new();

    public Label _Name;
    public SceneObject _FriendRequestContainer;
    public UIProfilePicture2D _Icon;

    private ZVPlayerInfo mFriendInfo;

    public void Init(ZVPlayerInfo player)
    {
        mFriendInfo = player;
        _FriendRequestContainer.SetActive(true);
        _Name.Text = string.Format(Localization.Get("added_you_as"), player.Name.Stress());
        _Icon.UserID = player._UUID;
    }

    /// <summary>The list takes the row back.</summary>
    public void Reset()
    {
        mFriendInfo = null;
        _FriendRequestContainer.SetActive(false);
        _Icon.UserID = "";
    }

    /// <summary>The row may show somebody else when the service answers.</summary>
    public void OnClickAccept()
    {
        var player = mFriendInfo;
        FriendRequests.Accept(player, () => OnFriendAdded.Raise(player));
    }

    public void OnClickReject()
    {
        var player = mFriendInfo;
        FriendRequests.Reject(player, () => OnFriendRejected.Raise(player));
    }

    public void OnClickShowProfile()
    {
        if (mFriendInfo is not null) UiProfile.ShowUi(mFriendInfo._UUID);
    }
}

namespace Ostrelle.Game;

/// <summary>What the player can do with somebody else: ask him to be a friend.</summary>
public sealed partial class UiProfile
{
    public Button _AddFriendBtn;

    public void OnClickAddFriend() => FriendRequests.Send(mPlayer.BuddyCode, () =>
    {
        if (this) _AddFriendBtn.Enabled = false;
    });

    private void ShowWays() => _AddFriendBtn.Enabled = !FriendManager.IsFriendByUUID(GetPlayerID());
}

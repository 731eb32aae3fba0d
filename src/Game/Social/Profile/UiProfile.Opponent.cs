namespace Ostrelle.Game;

/// <summary>What the player can do with somebody else: ask him to be a friend, or challenge him.</summary>
public sealed partial class UiProfile
{
    public Button _AddFriendBtn;
    public Button _ChallengeBtn;

    public void OnClickAddFriend() => FriendRequests.Send(mPlayer.BuddyCode, () =>
    {
        if (this) _AddFriendBtn.Enabled = false;
    });

    public void OnClickChallenge()
    {
        if (isShown) FriendChallenge.Begin(ZVPlayerInfo.Of(mPlayer, GetPlayerID()));
    }

    /// <summary>The service knows no bots.</summary>
    private void ShowWays()
    {
        _AddFriendBtn.Enabled = mBotProfileStats is null && !FriendManager.IsFriendByUUID(GetPlayerID());
        _ChallengeBtn.Enabled = !ZVMultiplayerManager.pIsInRoom;
    }
}

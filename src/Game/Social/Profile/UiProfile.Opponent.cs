namespace Ostrelle.Game;

/// <summary>What the player can do with somebody else: ask him to be a friend, or challenge him.</summary>
public sealed partial class UiProfile
{
    public Button _AddFriendBtn;
    public Button _ChallengeBtn;

    /// <summary>Takes the place of the request when it is on its way.</summary>
    public SceneObject _Asked;

    public void OnClickAddFriend() => FriendRequests.Send(mPlayer.BuddyCode, () =>
    {
        if (!this) return;
        AllowToAsk(false);
        _Asked.SetActive(true);
    });

    public void OnClickChallenge()
    {
        if (isShown) FriendChallenge.Begin(ZVPlayerInfo.Of(mPlayer, GetPlayerID()));
    }

    /// <summary>The service knows no bots.</summary>
    private void ShowWays()
    {
        AllowToAsk(mBotProfileStats is null && !FriendManager.IsFriendByUUID(GetPlayerID()));
        _Asked.SetActive(false);
        _ChallengeBtn.Enabled = !ZVMultiplayerManager.pIsInRoom;
    }

    private void AllowToAsk(bool canAsk)
    {
        _AddFriendBtn.Enabled = canAsk;
        _AddFriendBtn.Object.SetActive(canAsk);
    }
}

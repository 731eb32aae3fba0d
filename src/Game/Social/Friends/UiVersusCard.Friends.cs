/*
 * Offers friendship only to a human player who isn't a friend yet, and hides the button when the
 * sent request calls back.
 */
namespace Ostrelle.Game;

public sealed partial class UiVersusCard
{
    /// <summary>For who would like to meet him again.</summary>
    [Optional] public Button _AddFriend;

    public void OnClickAddAsFriend() => FriendRequests.Send(Player.BuddyCode, () => _AddFriend.Object.SetActive(false));

    private partial void OfferFriendship()
    {
        if (_AddFriend) _AddFriend.Object.SetActive(!Player.IsBot && !FriendManager.IsFriendByBuddyCode(Player.BuddyCode));
    }
}

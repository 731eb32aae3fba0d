/*
 * Fill chooses between picture and number by the count of friends in the news, and a click leads
 * to the "Friends" page once the ChallengeFriends state is reached.
 */
namespace Ostrelle.Game;

/// <summary>Friends have come online: one with his picture, more as a number.</summary>
public sealed class UiFriendOnlineNotification : NotificationsBase
{
    public Label _Name;
    public UIProfilePicture2D _ProfilePic;
    public SceneObject _MultipleFriendsSprite;

    public void OnNotificationClicked() => Follow(States.ChallengeFriends, static () => UiPlayWithFriends.ShowUI("Friends"));

    protected override void Fill()
    {
        var friends = _Notification._Players;
        _ProfilePic.Object.SetActive(friends.Count == 1);
        _MultipleFriendsSprite.SetActive(friends.Count > 1);
        _Name.Text = friends.Count == 1 ? string.Format(Localization.Get("friend_online"), friends[0].Name) : string.Format(Localization.Get("friends_online"), friends.Count);
        // With several friends the picture is switched off, so it needs no id.
        if (friends.Count == 1) _ProfilePic.UserID = friends[0]._UUID;
    }
}

/*
 * Shows a text that was put together before the news were queued, and a click leads to the "Inbox"
 * page in the ChallengeFriends state.
 */
namespace Ostrelle.Game;

/// <summary>Challenges have come, or have been answered.</summary>
public sealed class UiOfflineChallengeNotification : NotificationsBase
{
    public Label _Name;
    public UIProfilePicture2D _ProfilePic;

    public void OnNotificationClicked() => Follow(States.ChallengeFriends, static () => UiPlayWithFriends.ShowUI("Inbox"));

    protected override void Fill()
    {
        _Name.Text = _Notification._ChallengeText;
        // An empty id means several challenges, so no picture is shown.
        _ProfilePic.Object.SetActive(_Notification._ChallengeID.Length > 0);
        _ProfilePic.UserID = _Notification._ChallengeID;
    }
}

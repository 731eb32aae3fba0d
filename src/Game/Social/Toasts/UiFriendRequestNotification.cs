namespace Ostrelle.Game;

/// <summary>Somebody wants to be the player's friend.</summary>
public sealed class UiFriendRequestNotification : NotificationsBase
{
    public Label _Text;
    public UIProfilePicture2D _ProfilePic;

    private ZVPlayerInfo Player => _Notification._Players[0];

    public void OnClickAccept() => Answer(FriendRequests.Accept);

    public void OnClickReject() => Answer(FriendRequests.Reject);

    protected override void Fill()
    {
        _Text.Text = string.Format(Localization.Get("buddy_request"), Player.Name);
        _ProfilePic.UserID = Player._UUID;
    }

    /// <summary>If the answer gets lost, the request is news again.</summary>
    private void Answer(Action<ZVPlayerInfo, Action> answer)
    {
        if (IsClosing) return;
        CloseNotification();
        ZVNotificationManager.Instance.ForgetRequest(Player);
        answer(Player, null);
    }
}

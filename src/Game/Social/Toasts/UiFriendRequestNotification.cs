namespace Ostrelle.Game;

/// <summary>Somebody wants to be the player's friend.</summary>
public sealed class UiFriendRequestNotification : NotificationsBase
{
    /// <summary>Stays while the service is asked.</summary>
    private const float Patience = 100;

    public Label _Text;
    public UIProfilePicture2D _ProfilePic;

    private bool isAnswered;

    private ZVPlayerInfo Player => _Notification._Players[0];

    public void OnClickAccept() => Answer(static (player, onDone, onFailed) => FriendRequests.Accept(player, () =>
    {
        FriendManager.AddFriend(player);
        onDone();
    }, onFailed));

    public void OnClickReject() => Answer(FriendRequests.Reject);

    protected override void Fill()
    {
        _Text.Text = string.Format(Localization.Get("buddy_request"), Player.Name);
        _ProfilePic.UserID = Player._UUID;
    }

    private void Answer(Action<ZVPlayerInfo, Action, Action> answer)
    {
        if (isAnswered) return;
        isAnswered = true;
        if (TimeLeft is not null) TimeLeft = Patience;
        answer(Player, End, End);
    }

    private void End()
    {
        ZVNotificationManager.Instance.ForgetRequest(Player);
        if (this) CloseNotification();
    }
}

namespace Ostrelle.Game;

/// <summary>There is a newer version of the game.</summary>
public sealed class UiInboxNotification : NotificationsBase
{
    public Label _Text;

    public void OnNotificationClicked() => Follow(States.MainMenu, static () => UiInbox.ShowInbox(UiInbox.MessageTab));

    protected override void Fill() => _Text.Text = _Notification._ChallengeText;
}

namespace Ostrelle.Game;

/// <summary>Tells the player who is away that a free bag waits for him.</summary>
public sealed class LNotificationFreeBagAvailable : BaseBehaviour
{
    private const int Notif_ID = 20173;

    protected override void OnBegin() => OnFocusChanged(true);

    protected override void OnFocusChanged(bool focused)
    {
        if (focused) LocalNotifications.CancelLocalNotification(Notif_ID);
        else if (BagManager.GetBonusRemainingTime() is > 0 and var seconds)
            LocalNotifications.Remind(Notif_ID, TimeSpan.FromSeconds(seconds), "lnotify_freebag_available");
    }
}

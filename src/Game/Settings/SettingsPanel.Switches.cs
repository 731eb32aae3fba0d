namespace Ostrelle.Game;

/// <summary>What the switches do, and how they come to show what is set.</summary>
public sealed partial class SettingsPanel
{
    public void OnToggleSound()
    {
        if (isInteractive) AudioController.ToggleSoundMute();
    }

    public void OnToggleMusic()
    {
        if (isInteractive) AudioController.ToggleMusicMute();
    }

    public void OnToggleVO()
    {
        if (isInteractive) AudioController.ToggleVOMute();
    }

    /// <summary>Reminders that were planned before the switch was turned count no more, whichever way it went.</summary>
    public void HandleOnToggleLocalNotifications()
    {
        User.LocalNotificationsEnabled = !User.LocalNotificationsEnabled;
        LocalNotifications.CancellAll();
    }

    public void OnToggleFullScreen() => Application.FillsScreen = _FullScreenCheckbox.Value;

    /// <summary>A panel of its own, so that the back key closes it and not the whole screen.</summary>
    public void ToggleNotificationPopup()
    {
        var box = _NotificationPanel.Get<GuiPanel>();
        if (box.isShown) box.Hide(true);
        else box.Show(true);
    }

    public void OnNotificationChoiceChanged()
    {
        User.NotifyFriendOnline = _FriendOnlineCheckbox.Value;
        User.NotifyChallengeReceived = _ChallengeCheckbox.Value;
        User.NotifyGiftSent = _SentGiftCheckbox.Value;
    }

    private void RefreshSwitches()
    {
        Tick(_SoundCheckbox, !AudioController.SoundMuted);
        Tick(_MusicCheckbox, !AudioController.MusicMuted);
        Tick(_VOCheckBox, !AudioController.VOMuted);
        Tick(_LocalNotificationsCheckbox, User.LocalNotificationsEnabled);
        Tick(_FriendOnlineCheckbox, User.NotifyFriendOnline);
        Tick(_ChallengeCheckbox, User.NotifyChallengeReceived);
        Tick(_SentGiftCheckbox, User.NotifyGiftSent);
        facebookButton.Parent.SetActive(!FacebookManager.HasAccount);
        SetActive(_Offset, !FacebookManager.HasAccount);
        Rearrange();
    }

    /// <summary>Silently, or a switch that is still to be set would be read as the player's choice.</summary>
    private static void Tick(CheckBox box, bool on)
    {
        if (box) box.SetSilently(on);
    }
}

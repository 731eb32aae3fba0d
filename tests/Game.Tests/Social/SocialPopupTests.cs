/*
 * Opens the popups for sharing and for the permission to send notifications, presses their buttons
 * through code, and checks what reached the clipboard, the host or the preferences that decide on
 * asking again.
 */
namespace Ostrelle.Game.Tests;

/// <summary>The small popups around friends.</summary>
public sealed class SocialPopupTests : ShippedScreenTest
{
    [Fact]
    public void What_is_shared_goes_to_the_program_that_the_player_picks()
    {
        for (var click = 0; click < 2; click++) GUISocialShare.Share("1 & 2", "Look", "https://ostrelle.example");
        var selector = WaitFor<UISocialAppSelectorDialog>();
        var apps = selector.Grid.Object.GetAllInChildren<UISocialAppSelectorItem>();
        Assert.Equal(["Copy", "E-mail"], apps.Select(static app => app._Name.Text));
        apps[0].Share();
        apps[1].Share();
        Assert.Equal("1 & 2 https://ostrelle.example", Application.Clipboard);
        // The text must be escaped: a bare "&" in "1 & 2" would end the body of the mail there, so
        // it is sent as %26.
        Assert.Equal(["mailto:?subject=Look&body=1%20%26%202%20https%3A%2F%2Fostrelle.example"], Application.Host.Opened);
    }

    /// <summary>Twice at the most before a day of peace, once in a run, and never again after a yes.</summary>
    [Fact]
    public void Whoever_lets_the_game_write_to_him_is_not_asked_again()
    {
        Assert.True(Asks());
        Assert.False(Asks());
        StartAnew();
        Assert.True(Asks());
        StartAnew();
        Assert.False(Asks());
        // Two popups have used up the count. Without it the next one may come, and after the yes
        // it is deleted again, so that only the remembered answer can hold back the last popup.
        Preferences.Delete("PushNotifTotalPopups");
        StartAnew();
        Assert.True(Asks(static popup => popup.Allow()));
        Preferences.Delete("PushNotifTotalPopups");
        StartAnew();
        Assert.False(Asks());

        static void StartAnew()
        {
            // Null puts a static field back to its default, also one of a value type, while the
            // preferences stay: together this is like starting the game again. Constants can't be
            // set and are passed over.
            foreach (var field in typeof(PushNotificationPermissionPopup).GetFields(System.Reflection.BindingFlags.Static | System.Reflection.BindingFlags.NonPublic))
                if (!field.IsLiteral) field.SetValue(null, null);
        }
    }

    private bool Asks(Action<PushNotificationPermissionPopup> answer = null)
    {
        PushNotificationPermissionPopup.ShowPushNotificationPermission();
        Step(30);
        // False means that no popup had come after 30 frames. Otherwise it is answered, by closing
        // it if the test names no answer, and gets 60 frames to go.
        if (Root.GetInChildren<PushNotificationPermissionPopup>() is not { } popup) return false;
        (answer ?? (static shown => shown.Close()))(popup);
        Step(60);
        return true;
    }
}

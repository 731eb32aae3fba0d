/*
 * Checks that sharing waits for its screenshot, and that mail and SMS links carry their text
 * escaped. The results are read from the engine's clipboard and from the list of addresses the
 * host was asked to open.
 */
using Ostrelle.Engine.Tests;

namespace Ostrelle.Game.Tests;

public sealed class ShareTests : GameTest
{
    /// <summary>The text used to be shared with the picture before, or with none.</summary>
    [Fact]
    public void A_screen_is_shared_when_its_picture_is_there()
    {
        NativeShare.ZVShareScreenshotWithText("Top corner!");
        // Still empty right after the call, because the text is handed over only once the picture
        // has been written.
        Assert.Equal("", Application.Clipboard);
        CleanEngine.StepInRealTimeUntil(static () => Application.Clipboard.Length > 0);
        Assert.Equal("Top corner!", Application.Clipboard);
        Assert.True(Files.Exists(Files.Join(PlatformUtilities.GetPersistentDataPath(), "screenshot.png")));
    }

    [Fact]
    public void A_mail_and_a_short_message_keep_their_words()
    {
        NativeShare.SendEmail("a@ostrelle.example", "Hi there", "1 & 2");
        NativeShare.SendSMS("+49123", "1 & 2");
        NativeShare.ZVShare(NativeShare.App.WhatsApp, "", "Hello", "");
        // An unescaped ampersand would end the body early, so "1 & 2" travels as 1%20%26%202.
        // Three calls leave two entries: the WhatsApp share opens no address here.
        Assert.Equal(["mailto:a@ostrelle.example?subject=Hi%20there&body=1%20%26%202", "sms:+49123?&body=1%20%26%202"], Application.Host.Opened);
        Assert.Equal(["", "com.whatsapp", ""], new[] { 0, 3, 8 }.Select(static app => NativeShare.GetAppID((NativeShare.App)app)));
    }
}

using System.Collections;

namespace Ostrelle.Game;

/// <summary>
/// Hands texts, links and pictures to other programs. A desktop has no list of them to offer, so what is shared goes to the
/// clipboard, and the log tells where its picture lies.
/// </summary>
public sealed partial class NativeShare : BaseBehaviour
{
    private const string Prefix_Log = "Native Share: ";
    private const string Saved = "ShareImageSaved";

    private static NativeShare mInstance;

    /// <summary>The built-in picture that goes with what is shared.</summary>
    public string _ShareImageName = "Icon";

    /// <summary>Where other programs find that picture.</summary>
    public static string ShareImagePath => InData((mInstance ? mInstance._ShareImageName : "Icon") + ".png");

    /// <summary>Shares a message with the address of the game behind it.</summary>
    public static void ZVSendAppInvite(string subject, string message)
    {
        Share(WithAddress(message, GameDataConfig.GetString("NativeAppStoreURL", "")), picture: null, title: "");
        if (GuiManager.HasInstance() && GuiManager.Instance.Popup) GuiManager.Instance.Popup.ShowPanel(
            "share_copied", "ok", onOkayClicked: null, "", onCancelClicked: null, showCancel: false, inTitle: "share_title");
    }

    /// <summary>An address that isn't known leaves no trace.</summary>
    public static string WithAddress(string message, string address) => $"{message} {address}".TrimEnd();

    /// <summary>Shares the code by which the player's friends find him.</summary>
    public static void ShareBuddyCode() => ZVSendAppInvite("Share:", string.Format(Localization.Get("buddycode_share_msg"), UserData.pBudyCode));

    /// <summary>Shares a text with a picture of what is on the screen.</summary>
    public static void ZVShareScreenshotWithText(string text) => UtBehaviour.RunRoutine(ShareScreenshot(text));

    public static void Share(string text, string picture, string title)
    {
        Application.Clipboard = text;
        if (picture is not null) Engine.Log.Message($"{Prefix_Log}the text is in the clipboard, its picture in {picture}");
    }

    public static void SendEmail(string address, string subject, string message) =>
        Application.OpenAddress($"mailto:{address}?subject={Uri.EscapeDataString(subject)}&body={Uri.EscapeDataString(message)}");

    public static void SendSMS(string number, string message) => Application.OpenAddress($"sms:{number}?&body={Uri.EscapeDataString(message)}");

    protected override void OnWake()
    {
        mInstance = this;
        if (!Preferences.Has(Saved) || !Files.Exists(ShareImagePath)) SaveShareImage();
    }

    /// <summary>The picture is of the next frame that is drawn, and its file comes later still.</summary>
    private static IEnumerator ShareScreenshot(string text)
    {
        var path = InData("screenshot.png");
        var picture = ScreenCapture.Save(path);
        yield return picture;
        if (picture.Error.Length == 0) Share(text, path, title: "");
    }

    private void SaveShareImage()
    {
        var picture = ResourceManager.LoadFromResources<Texture>(_ShareImageName);
        if (picture) Files.Write(ShareImagePath, Picture.EncodePng(picture));
        else ZVDebug.LogException($"Could not load file {_ShareImageName}, either the file is missing or the file extn is not .bytes.");
        Preferences.Set(Saved, 1);
    }

    private static string InData(string name) => Files.Join(PlatformUtilities.GetPersistentDataPath(), name);
}

namespace Ostrelle.Game;

/// <summary>Hands texts to other programs. A desktop has no list of them to offer, so the text goes to the clipboard.</summary>
public sealed class NativeShare : BaseBehaviour
{
    /// <summary>Shares a message with the address of the game behind it.</summary>
    public static void ZVSendAppInvite(string subject, string message) =>
        Share($"{message} {GameDataConfig.GetString("NativeAppStoreURL", "")}");

    private static void Share(string text)
    {
        Application.Clipboard = text;
        if (GuiManager.HasInstance() && GuiManager.Instance.Popup) GuiManager.Instance.Popup.ShowPanel(
            "share_copied", "ok", onOkayClicked: null, "", onCancelClicked: null, showCancel: false, inTitle: "share_title");
    }
}

/*
 * Set fills the button and has to run before Share, which closes the strip around it and then
 * either opens a mail or hands on the text.
 */
namespace Ostrelle.Game;

/// <summary>Shares something with one program.</summary>
public sealed class UISocialAppSelectorItem : BaseBehaviour
{
    public Label _Name;

    private NativeShare.App app;
    private string subject;
    private string message;

    public void Set(NativeShare.App target, string title, string text)
    {
        (app, subject, message) = (target, title, text);
        _Name.Key = target == NativeShare.App.Email ? "share_by_mail" : "share_copy";
    }

    public void Share()
    {
        GetInParents<UISocialAppSelectorDialog>().Close();
        if (app == NativeShare.App.Email) NativeShare.SendEmail("", subject, message);
        else
        {
            // The address is already part of the message, so only text goes out here.
            NativeShare.Share(message, picture: null, subject);
            NotificationPanel.ShowUI(Localization.Get("share_copied"));
        }
    }
}

namespace Ostrelle.Game;

/// <summary>Sharing with one chosen program. Those of phones are never installed on a desktop.</summary>
public sealed partial class NativeShare
{
    public enum App
    {
        Default, SMS, Email, WhatsApp, Facebook, FBMessenger, LinkedIn, Twitter,
    }

    public static void ZVShare(App target, string subject, string message, string link)
    {
        if (MobileUtilities.IsAppInstalled(GetAppID(target))) ZVShareAndroid(GetAppID(target), subject, message, link);
        else ZVDebug.LogError($"NativeShare: {target} not installed, ignoring ZVShare() call");
    }

    public static void ZVShareAndroid(string appId, string subject, string message, string link) =>
        MobileUtilities.ShareOn(string.IsNullOrEmpty(link) ? message : $"{message} {link}", subject, appId, imagePath: "");

    /// <summary>The name by which the system knows a program; empty for none.</summary>
    public static string GetAppID(App target) => target switch
    {
        App.SMS => "sms",
        App.Email => "email",
        App.WhatsApp => "com.whatsapp",
        App.Facebook => "com.facebook.katana",
        App.FBMessenger => "com.facebook.messenger",
        App.LinkedIn => "com.linkedin.android",
        App.Twitter => "com.twitter.android",
        _ => "",
    };
}

namespace Ostrelle.Game;

/// <summary>
/// Questions that a phone's own layer would answer. No such layer exists here, so these are the answers that the game
/// has always fallen back on.
/// </summary>
public static class MobileUtilities
{
    private const int ShareUnavailable = -2;

    public static long GetGCMemory() => GC.GetTotalMemory(forceFullCollection: false);

    public static string GetLocale() => "en-US";

    public static string GetDeviceLocale() => GetLocale();

    public static string GetOSVersion() => Device.OperatingSystem;

    public static void LaunchCustomURL(string inURL) { }

    public static bool IsAppInstalled(string inIdetifier) => inIdetifier is "mailto" or "email" or "sms";

    public static void LaunchApp(string inIdentifier)
    {
        if (IsAppInstalled(inIdentifier)) LaunchCustomURL(inIdentifier);
    }

    public static int ShareOn(string message, string subject, string shareAppName, string imagePath) => ShareUnavailable;

    public static void Alert(string title, string message) { }

    /// <summary>A screen of three by four, where some screens are laid out wider.</summary>
    public static bool IsScreen3_4()
    {
        double ratio = (float)Screen.Height / Screen.Width;
        return ratio is > 1.32 and < 1.35;
    }
}

using System.Diagnostics;

namespace Ostrelle.Desktop;

/// <summary>Tells once how long the player has waited for the first picture, and for a main menu that can be used.</summary>
internal static class StartReport
{
    private static bool hasShownMenu;

    private static double Milliseconds => (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds;

    /// <summary>The scene is loaded at the end of the first frame, so the second is the first that shows it.</summary>
    public static void Follow()
    {
        if (Clock.Frame == 2) Log.Message($"First frame after {Milliseconds:0} ms");
        if (hasShownMenu || !UiMainMenu.HasInstance() || !UiMainMenu.Instance.isInteractive || Scenes.FindFirst<UiLoadingScreen>()) return;
        hasShownMenu = true;
        Log.Message($"Main menu after {Milliseconds:0} ms");
    }
}

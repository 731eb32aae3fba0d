using System.Diagnostics;

namespace Ostrelle.Desktop;

/// <summary>
/// Tells once how long the player has waited for the first picture, and for a menu that can be used: who has played before comes to the title
/// first.
/// </summary>
internal static class StartReport
{
    private static bool hasShownMenu;
    private static HomeLogic? home;

    /// <summary>"./play" builds before it becomes the game, and the process keeps its start: so it says when that was over.</summary>
    private static DateTime Start => long.TryParse(Environment.GetEnvironmentVariable("OSTRELLE_START"), out var time)
        ? DateTime.UnixEpoch.AddMicroseconds(time) : Process.GetCurrentProcess().StartTime.ToUniversalTime();

    private static double Milliseconds => (DateTime.UtcNow - Start).TotalMilliseconds;

    /// <summary>The scene is loaded at the end of the first frame, so the second is the first that shows it.</summary>
    public static void Follow()
    {
        if (Clock.Frame == 2) Log.Message($"First frame after {Milliseconds:0} ms");
        if (hasShownMenu || ResourceManager.IsCovered || FindMenu() is not { isInteractive: true, Object.Active: true } menu) return;
        hasShownMenu = true;
        Log.Message($"{(menu is UiMainMenu ? "Main menu" : "Title")} after {Milliseconds:0} ms");
    }

    private static GuiPanel? FindMenu()
    {
        if (UiMainMenu.HasInstance()) return UiMainMenu.Instance;
        if (GraskFSM.pInstance && GraskFSM.pInstance.current.name == States.Home && !home) home = Scenes.FindFirst<HomeLogic>();
        return home ? home._LoginUI : null;
    }
}

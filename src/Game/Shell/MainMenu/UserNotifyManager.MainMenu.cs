namespace Ostrelle.Game;

public sealed partial class UserNotifyManager
{
    internal static partial bool HasModeChanged() => UiMainMenu.HasInstance() && UiMainMenu.Instance.ModeChangedInSession;

    /// <summary>An offer mustn't lie over the news that a mode has opened, which comes once the menu has settled.</summary>
    private static partial bool IsMainMenuOpen() => UiMainMenu.HasInstance() && UiMainMenu.Instance.Object.Active && !UiMainMenu.IsCupNews;
}

namespace Ostrelle.Game;

public sealed partial class UserNotifyManager
{
    internal static partial bool HasModeChanged() => UiMainMenu.HasInstance() && UiMainMenu.Instance.ModeChangedInSession;

    private static partial bool IsMainMenuOpen() => UiMainMenu.HasInstance() && UiMainMenu.Instance.Object.Active;
}

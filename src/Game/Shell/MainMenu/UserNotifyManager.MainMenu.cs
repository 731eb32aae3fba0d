namespace Ostrelle.Game;

public sealed partial class UserNotifyManager
{
    private static partial bool IsMainMenuOpen() => UiMainMenu.HasInstance() && UiMainMenu.Instance.Object.Active;
}

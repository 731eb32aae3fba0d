namespace Ostrelle.Game;

/// <summary>What stands behind the menus.</summary>
public sealed class UiCommonBackground : GuiSingleton<UiCommonBackground>
{
    public void UpdateBackgroundForScreen(GameType gameType) { }
}

namespace Ostrelle.Game;

public sealed partial class SettingsPanel
{
    /// <summary>Who opens the screen more often than this in one run is looking for the developers' console.</summary>
    private const int OpeningsBeforeConsole = 4;

    private static int mPanelOpenCount;

    private static partial void CountOpening()
    {
        if (++mPanelOpenCount > OpeningsBeforeConsole) UiConsole.pEnableConsole = true;
    }
}

namespace Ostrelle.Game;

public sealed partial class SettingsPanel
{
    /// <summary>True while the screen is shown: the ball takes no flicks.</summary>
    public static bool isBlockingInput;
}

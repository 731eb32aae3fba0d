namespace Ostrelle.Game;

/// <summary>The settings screen.</summary>
public sealed class SettingsPanel : Component
{
    /// <summary>True while the screen is shown: the ball takes no flicks.</summary>
    public static bool isBlockingInput;
}

namespace Ostrelle.Game;

/// <summary>The overlay that guides the player through a tutorial.</summary>
public sealed class TutorialPanel : GuiPanel
{
    /// <summary>Called by the screen manager when a scene starts.</summary>
    public void InitTutorialPanel() { }
}

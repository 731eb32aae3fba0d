namespace Ostrelle.Game;

/// <summary>Tells of a feat that has just been earned.</summary>
public sealed class AchievementPanel : GuiPanel
{
    /// <summary>Called by the screen manager when a scene starts.</summary>
    public void InitAchievementPanel() => Object.SetActive(true);
}

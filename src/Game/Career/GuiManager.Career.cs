namespace Ostrelle.Game;

/// <summary>The panels of the career that may appear over every screen.</summary>
public sealed partial class GuiManager
{
    [Optional] public AchievementPanel achievementPanel;

    private partial void InitCareerPanels()
    {
        if (tutorialPanel) tutorialPanel.InitTutorialPanel();
        if (achievementPanel) achievementPanel.InitAchievementPanel();
    }
}

/*
 * Holds the GUI manager's reference to the panel for lessons.
 */
namespace Ostrelle.Game;

public sealed partial class GuiManager
{
    [Optional] public TutorialPanel tutorialPanel;
}

namespace Ostrelle.Game;

/// <summary>Knows the tutorials and runs them one at a time.</summary>
public sealed class TutorialManager : Component
{
    public static readonly Signal<Tutorial> OnTutorialFinsihed = new();

    /// <summary>Counts every tutorial as complete.</summary>
    public static bool TutorialsComplete;

    /// <summary>A tutorial wants the player to touch its target and nothing else.</summary>
    public static bool IsBlockingInput => false;

    public static bool IsTutorialActive => false;

    public static bool IsTutorialComplete(string name) => TutorialsComplete || Data.Persistent.IsTutorialComplete(name);

    public static void StartTutorial(string tutorialIdString) { }
}

/*
 * Sets the switch for all lessons from a typed word and returns its new value as the result.
 */
namespace Ostrelle.Game;

/// <summary>"tutorial": whether all lessons count as done.</summary>
public sealed class TutorialConsole() : ConsoleModule("Tutorial", "Tutorial is failed to update", "true   false")
{
    public override bool OnExecute(List<string> args, string baseCommand)
    {
        if (args.Count == 0) return false;
        if (bool.TryParse(args[0], out var isComplete)) Write($"tutorial compete :{isComplete}");
        // TryParse leaves false for a word it can't read, so such a word switches the lessons back
        // too.
        return TutorialManager._TutorialsComplete = isComplete;
    }
}

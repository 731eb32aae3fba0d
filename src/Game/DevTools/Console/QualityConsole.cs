/*
 * Shows the quality level or changes it, then writes the level that is in force. A level can be
 * given by number or by name.
 */
namespace Ostrelle.Game;

/// <summary>"qlt": how good the picture is.</summary>
public sealed class QualityConsole() : ConsoleModule("Qlt", "Help from QualityConsole", "get   set Fast")
{
    public override bool OnExecute(List<string> args, string baseCommand)
    {
        if (args[0] == "get") WriteLevel();
        else if (args is ["set", var level, .. var flags]) Set(level, flags is [var flag, ..] && flag is "1" or "off");
        return true;
    }

    private static void Set(string level, bool withExpensive)
    {
        // What isn't a number is looked up as a name, case included. An unknown name gives -1,
        // which the range check below turns away together with numbers that are too high.
        if (!IsNumber(level, out var index)) index = Quality.Names.ToList().IndexOf(level);
        if (index < 0 || index >= Quality.Names.Count) WriteAndLog($"Invalid index : {index}");
        else
        {
            Quality.Set(index, withExpensive);
            WriteLevel();
        }
    }

    private static void WriteLevel() => WriteAndLog("Current Quality : " + Quality.Name);
}

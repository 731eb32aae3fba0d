using System.Globalization;

namespace Ostrelle.Game;

/// <summary>
/// Commands of the console that belong together. A word that is missing, or is no number where one is read, ends the command
/// with an exception, which the log tells of.
/// </summary>
/// <param name="words">What may follow the word, as a developer would type it.</param>
public abstract class ConsoleModule(string word, string help, string words) : BaseBehaviour, IConsole
{
    public string Words => words;

    public void OnHelp() => Write(help);

    public abstract bool OnExecute(List<string> args, string baseCommand);

    protected override void OnBegin() => UiConsole.Register(word, this);

    protected static void Write(string line) => UiConsole.WriteLine(line);

    protected static void WriteAndLog(string line)
    {
        Write(line);
        ZVDebug.LogError(line);
    }

    protected static int Number(string word) => int.Parse(word, CultureInfo.InvariantCulture);

    protected static bool IsNumber(string word, out int number) =>
        int.TryParse(word, NumberStyles.Integer, CultureInfo.InvariantCulture, out number);
}

namespace Ostrelle.Game;

/// <summary>Carries out the developers' commands that begin with one word.</summary>
public interface IConsole
{
    /// <summary>Writes what the commands are good for.</summary>
    void OnHelp();

    /// <summary>False when the words made no sense: the console then asks for help.</summary>
    bool OnExecute(List<string> args, string baseCommand);
}

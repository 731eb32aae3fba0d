namespace Ostrelle.Game;

/// <summary>Data files that the game can't go on without.</summary>
public static class DamagedData
{
    /// <summary>Raised with the name of the first one that can't be read. Without anybody to tell the player, the game ends at once.</summary>
    public static readonly Signal<string> Found = new();

    /// <summary>The game only waits for the player to leave.</summary>
    public static bool pIsFound { get; private set; }

    public static void Report(string file)
    {
        ZVDebug.LogError($"The game's file '{file}' is damaged: please install the game again.");
        if (pIsFound) return;
        pIsFound = true;
        if (Found.HasSubscribers) Found.Raise(file);
        else Application.Quit();
    }
}

namespace Ostrelle.Game;

/// <summary>Data files that the game can't go on without.</summary>
public static class DamagedData
{
    /// <summary>Raised with the name of the first one that can't be read. Without anybody to tell the player, the game ends at once.</summary>
    public static readonly Signal<string> Found = new();

    /// <summary>The game only waits for the player to leave.</summary>
    public static bool pIsFound { get; private set; }

    /// <summary>
    /// Looks through all bundles that ship, for each of them is a part of some screen or level: a game without it may lack its
    /// buttons or its goal. The answer is the first that was cut off, or none.
    /// </summary>
    public static Task<string> Search()
    {
        var bundles = (ResourceManager.pShippedAssets?.Assets ?? []).Select(static asset => asset.Name).Where(static name => name.EndsWith(".gpak", StringComparison.Ordinal));
        return Transfer.ReadsInPlace ? Task.FromResult(Find()) : Task.Run(Find);

        string Find() => bundles.FirstOrDefault(static name => !Bundle.IsWhole(Path.Combine(ShippedData.Files, name)));
    }

    public static void Report(string file)
    {
        ZVDebug.LogError($"The game's file '{file}' is damaged: please install the game again.");
        if (pIsFound) return;
        pIsFound = true;
        if (Found.HasSubscribers) Found.Raise(file);
        else Application.Quit();
    }
}

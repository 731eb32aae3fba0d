namespace Ostrelle.Game;

/// <summary>"cache": all that the game has stored on this machine.</summary>
public sealed class CacheConsole() : ConsoleModule("cache", "Help from CacheConsole", "clear   info")
{
    public override bool OnExecute(List<string> args, string baseCommand)
    {
        if (args[0] == "clear") Clear();
        else if (args[0] == "info") Log.Message($"ready : {ResourceManager.pIsReady}");
        return true;
    }

    /// <summary>No system deletes a file that is open, so the device's log closes first.</summary>
    private static void Clear()
    {
        if (LogConsole.pInstance is { } log && log) log.CloseLogFile();
        try
        {
            Files.DeleteFolder(PlatformUtilities.GetPersistentDataPath());
            Preferences.DeleteAll();
            Preferences.Save();
            Write("Successfully cleared cache.");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            WriteAndLog("Failed to clear cache : " + e.Message);
        }
    }
}

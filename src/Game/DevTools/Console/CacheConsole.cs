/*
 * Wipes the game's stored data, or logs whether the resource manager is ready; any other word does
 * nothing and still counts as handled.
 */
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

    private static void Clear()
    {
        try
        {
            // The folder goes first: if deleting it throws, the preferences and the device log
            // stay untouched and the catch reports the failure.
            Files.DeleteFolder(PlatformUtilities.GetPersistentDataPath());
            Preferences.DeleteAll();
            Preferences.Save();
            if (LogConsole.pInstance is { } log && log) log.ClearLog();
            Write("Successfully cleared cache.");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            WriteAndLog("Failed to clear cache : " + e.Message);
        }
    }
}

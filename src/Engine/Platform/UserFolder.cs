namespace Ostrelle.Engine;

/// <summary>
/// The player's own folder on this machine: preferences, device id and the game's files. Until the program enters
/// it, as in tests, preferences and id live in memory only.
/// </summary>
public static class UserFolder
{
    /// <summary>Where the system keeps a user's application data.</summary>
    public static string Default
    {
        get
        {
            var home = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify);
            return Path.Combine(home.Length > 0 ? home : Path.GetTempPath(), "Ostrelle");
        }
    }

    /// <summary>
    /// Makes the folder the working directory, so that the game can use short relative paths, and takes preferences
    /// and device id from it. A folder that can't be written is replaced by a temporary one for this run.
    /// </summary>
    public static void Enter(string? path = null)
    {
        var folder = Path.GetFullPath(path ?? Default);
        try
        {
            Directory.CreateDirectory(Path.Combine(folder, Files.Data));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"Nothing of this game will be kept, for its folder can't be written: {e.Message}");
            folder = Directory.CreateTempSubdirectory("ostrelle-").FullName;
            Directory.CreateDirectory(Path.Combine(folder, Files.Data));
        }
        Environment.CurrentDirectory = folder;
        Preferences.File = Path.Combine(folder, "preferences.json");
        Device.IdFile = Path.Combine(folder, "device-id");
    }
}

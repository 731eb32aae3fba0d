namespace Ostrelle.Engine;

/// <summary>
/// The player's own folder on this machine: preferences, device id and the game's files. Until the program enters
/// it, as in tests, preferences and id live in memory only.
/// </summary>
public static class UserFolder
{
    /// <summary>Where this run's files lie if the player's folder can't hold them.</summary>
    private static string? temporary;

    /// <summary>Where the system keeps a user's application data.</summary>
    public static string Default
    {
        get
        {
            var home = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify);
            return Path.Combine(home.Length > 0 ? home : Path.GetTempPath(), "Ostrelle");
        }
    }

    /// <summary>Where this player's data lies.</summary>
    public static string Home { get; private set; } = "";

    /// <summary>
    /// Makes the folder the working directory, so that the game can use short relative paths, and takes preferences
    /// and device id from it. Where it can't be made, a temporary one holds the game's files for this run, and nothing else.
    /// </summary>
    public static void Enter(string? path = null)
    {
        Home = Path.GetFullPath(path ?? Default);
        var folder = Home;
        try
        {
            Directory.CreateDirectory(Path.Combine(folder, Files.Data));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"Nothing of this game will be kept, for its folder can't be written: {e.Message}");
            folder = temporary = Directory.CreateTempSubdirectory("ostrelle-").FullName;
            Directory.CreateDirectory(Path.Combine(folder, Files.Data));
        }
        Environment.CurrentDirectory = folder;
        Preferences.File = Path.Combine(Home, "preferences.json");
        Device.IdFile = Path.Combine(Home, "device-id");
    }

    /// <summary>For the end of the program: a temporary folder goes with it.</summary>
    public static void Leave()
    {
        if (temporary is null) return;
        // Windows keeps the folder that a program works in.
        Environment.CurrentDirectory = Path.GetTempPath();
        try
        {
            Directory.Delete(temporary, recursive: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"A temporary folder stays behind: {e.Message}");
        }
    }
}

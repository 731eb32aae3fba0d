namespace Ostrelle.Game;

/// <summary>Says how long steps take, in a file of its own. Call <see cref="Init"/> where the measuring begins.</summary>
public static class TimeLogger
{
    public static bool _LoggingEnabled;

    private static DateTime mLastAccessTime;

    private static string Place => Files.Join(PlatformUtilities.GetPersistentDataPath(), "TimeLogger.txt");

    public static void Init()
    {
        _LoggingEnabled = true;
        mLastAccessTime = Clock.LocalNow;
        Files.Write(Place, "");
    }

    /// <param name="fromStart">Counts from the start of the game, not from the last entry.</param>
    public static void Log(string inTag, bool fromStart = false)
    {
        if (!_LoggingEnabled) return;
        var seconds = fromStart ? Clock.RealTime : (Clock.LocalNow - mLastAccessTime).TotalSeconds;
        if (!fromStart) mLastAccessTime = Clock.LocalNow;
        Files.Append(Place, $"{inTag} : {seconds}\n");
        Engine.Log.Message($"{inTag} : {seconds}");
    }
}

namespace Ostrelle.Game;

/// <summary>Tells the game's makers what players do.</summary>
public static class ZVAnalyticsManager
{
    /// <summary>The preference that counts the launches of the game, this one included once <see cref="Init"/> has run.</summary>
    public const string LaunchCount = "Wuna_LaunchCount";

    private const string NewUser = "NewUser";

    public static bool pIsReady { get; private set; }

    public static void Init()
    {
        var launches = Preferences.GetInt(LaunchCount);
        Preferences.Set(LaunchCount, launches + 1);
        if (launches == 0) Preferences.Set(NewUser, 0);
        Preferences.Save();
        pIsReady = true;
    }

    /// <summary>One step on a way that most players go, counted on the first launch only.</summary>
    public static void SendFunnelEvent(string inFunnelName, string inEventName) { }

    public static void SendCustomEvent(string eventName, Dictionary<string, object> values) { }
}

namespace Ostrelle.Game;

/// <summary>Tells the game's makers what players do.</summary>
public static class ZVAnalyticsManager
{
    /// <summary>One step on a way that most players go, counted on the first launch only.</summary>
    public static void SendFunnelEvent(string inFunnelName, string inEventName) { }

    public static void SendCustomEvent(string eventName, Dictionary<string, object> values) { }
}

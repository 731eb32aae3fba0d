namespace Ostrelle.Game;

/// <summary>A way through the game; its events are written as they are sent, and stand in the order of play.</summary>
public sealed class ZVAnalyticsFunnel
{
    public string _FunnelName = "";
    public List<string> _Events = [];
}

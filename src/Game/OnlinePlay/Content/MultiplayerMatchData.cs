namespace Ostrelle.Game;

/// <summary>What is played in an online match: the same city and the same shots for everybody. It travels as JSON.</summary>
public sealed class MultiplayerMatchData
{
    /// <summary>A <see cref="Stage"/>.</summary>
    public int _Stage;

    /// <summary>In the order in which they are played.</summary>
    public MatchScenarioData[] _Scenarios = [];
}

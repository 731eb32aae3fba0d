namespace Ostrelle.Game;

/// <summary>What is played in an online match: the same city and the same shots for everybody. It travels as JSON.</summary>
public sealed class MultiplayerMatchData
{
    /// <summary>A <see cref="Stage"/>.</summary>
    public int _Stage;

    /// <summary>In the order in which they are played.</summary>
    public MatchScenarioData[] _Scenarios = [];

    /// <summary>The city is the arena's, and there are shots for all of the time.</summary>
    public bool FitsIn(ZVMatchArenaSettings.ZVMatchAreana arena) =>
        _Stage == arena._Id && _Scenarios is not null && (ScenarioManager.pInstance is not { } pools || !pools || !pools.IsReady() || pools.KnowsEnoughOf(_Scenarios));
}

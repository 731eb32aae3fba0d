using System.Globalization;

namespace Ostrelle.Game;

/// <summary>One shot: where the kicker stands and how he kicks, how good the keeper is, who stands in the way.</summary>
public sealed class ScenarioData : DataAsset
{
    /// <summary>False moves keeper and defenders 53 m toward the kicker when the shot is set up.</summary>
    public bool positionFixed;

    public List<ObstacleData> obstacles = [];

    /// <summary>So many of the kicker's team stand beside the last of them.</summary>
    public int mates;

    /// <summary>What is traced before the kick, and how fast, from 0 to 1.</summary>
    public GesturePattern gesture;
    public float gestureDifficulty = 0.5f;
    public Vector3 playerPosition = new(0, 0, -10);
    public KickType kickType = KickType.Volley;

    /// <summary>0 leaves the goal empty.</summary>
    public int goalieDifficulty = 1;

    /// <summary>What the kicker faces.</summary>
    public Vector3 lookAt;

    public Vector3 goaliePos;
    public List<CollectibleData> _CollectibleData = [];

    public float PlayerDistance => Vector3.Distance(playerPosition, lookAt);

    /// <summary>
    /// A shot of a level of the present city, for a blitz. Past the last shot it is the first; none if the level has none.
    /// </summary>
    public static ScenarioData GetScenarioData(int matchID, int scenarioID)
    {
        var levels = StageManager.GetMatches(StageManager.currentStage);
        if (levels is null || matchID < 0 || matchID >= levels.Length) return null;
        var level = levels[matchID];
        var shots = level._QuestData && level._QuestData._RoundData is [var first, ..] ? first._Scenarios : level.scenarios;
        if (shots is { Count: > 0 }) return shots[scenarioID >= 0 && scenarioID < shots.Count ? scenarioID : 0];
        ZVDebug.LogException($"Match ID : {matchID} Scenario ID : {scenarioID}");
        return null;
    }

    public override string ToString() => string.Create(CultureInfo.InvariantCulture,
        $"[ScenarioData: Defender Count={obstacles.Count}, kickType={kickType}, goalieDifficulty={goalieDifficulty}, playerPosition={playerPosition}]");
}

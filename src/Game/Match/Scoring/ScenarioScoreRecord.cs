using System.Globalization;

namespace Ostrelle.Game;

/// <summary>The result of one shot. Whoever shows a shot finds all of it here.</summary>
public struct ScenarioScoreRecord()
{
    /// <summary>The match has recorded a shot.</summary>
    public static readonly Signal<ScenarioScoreRecord> OnScoreRecorded = new();

    /// <summary>The points of the goal's zones, from the middle outward.</summary>
    public static int _InnerGoalScore = 10;
    public static int _MidGoalScore = 20;
    public static int _OuterGoalScore = 30;

    public int scenarioID;
    public bool miss;
    public int score;

    /// <summary>Counted from 1; 0 for a miss.</summary>
    public int Zone;

    /// <summary>Where the ball went in, seen from the middle of the goal line.</summary>
    public Vector2 relBallPosition;

    /// <summary>What the zone's points count.</summary>
    public float ScenarioMultiplier = 1;

    public PowerupType[] powerupsUsed = [];

    /// <summary>For a goal.</summary>
    public ScenarioScoreRecord(int zone, float multiplier, int bonus) : this()
    {
        (Zone, ScenarioMultiplier) = (zone, Math.Max(1, multiplier));
        score = (int)MathF.Round(PointsOf(zone) * ScenarioMultiplier) + bonus;
    }

    public readonly bool Goal => !miss;

    /// <summary>What the zone's points were multiplied by, if the score is no more than that; 1 if an item has added to it.</summary>
    public readonly int Factor => (int)ScenarioMultiplier is var factor && PointsOf(Zone) * factor == score ? factor : 1;

    public override readonly string ToString() =>
        string.Create(CultureInfo.InvariantCulture, $"Goal={Goal}, Scenario={scenarioID}, BallPos={relBallPosition}");

    private static int PointsOf(int zone) => zone switch
    {
        1 => _InnerGoalScore,
        2 => _MidGoalScore,
        3 => _OuterGoalScore,
        _ => 0,
    };
}

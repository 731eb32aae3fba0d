using System.Globalization;

namespace Ostrelle.Game;

/// <summary>The result of one shot.</summary>
public struct ScenarioScoreRecord
{
    /// <summary>The points of a shot and the zone it went into; 0 and 0 for a miss.</summary>
    public static readonly Signal<int, int> OnScoreRecorded = new();

    /// <summary>The points of the goal's zones, from the middle outward.</summary>
    public static int _InnerGoalScore = 10;
    public static int _MidGoalScore = 20;
    public static int _OuterGoalScore = 30;

    public float relBallPositionX;
    public float relBallPositionY;
    public PowerupType[] powerupsUsed;
    public GestureResult? gestureResult;
    public int score;
    public int mScoreBonus;
    public float _scenarioMultiplier = 1;
    public bool miss;
    public int scenarioID;

    /// <param name="relBallPos">Where the ball went in, seen from the middle of the goal line.</param>
    /// <param name="inScoreRangeIdx">The zone, counted from 1.</param>
    public ScenarioScoreRecord(
        bool goal, int scenarioID, PowerupType[] powerupsUsed, GestureResult? gestureResult, bool announce,
        float multiplier = 0, Vector2 relBallPos = default, int inScoreRangeIdx = 0, int inScoreBonus = 0)
    {
        (Goal, this.scenarioID, mScoreBonus, relBallPosition) = (goal, scenarioID, inScoreBonus, relBallPos);
        ScenarioMultiplier = multiplier;
        CalcScore(inScoreRangeIdx);
        if (announce) OnScoreRecorded.Raise(score, inScoreRangeIdx);
        (this.powerupsUsed, this.gestureResult) = (powerupsUsed, gestureResult);
    }

    public bool Goal
    {
        get => !miss;
        set => miss = !value;
    }

    /// <summary>Never below 1.</summary>
    public float ScenarioMultiplier
    {
        get => _scenarioMultiplier;
        set => _scenarioMultiplier = Math.Max(1, value);
    }

    public Vector2 relBallPosition
    {
        get => new(relBallPositionX, relBallPositionY);
        set => (relBallPositionX, relBallPositionY) = (value.X, value.Y);
    }

    public int CalcScore(int inScoreRangeIdx)
    {
        if (miss) return score;
        var points = inScoreRangeIdx switch
        {
            1 => _InnerGoalScore,
            2 => _MidGoalScore,
            3 => _OuterGoalScore,
            _ => 0,
        };
        return score = (int)MathF.Round(points * ScenarioMultiplier) + mScoreBonus;
    }

    public override string ToString() =>
        string.Create(CultureInfo.InvariantCulture, $"Goal={Goal}, Scenario={scenarioID}, BallPos={relBallPosition}");
}

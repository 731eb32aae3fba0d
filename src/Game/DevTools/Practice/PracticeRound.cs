namespace Ostrelle.Game;

/// <summary>Sets up one shot after the other: other places, other walls, a keeper who gets better with every goal.</summary>
public sealed class PracticeRound : Component
{
    private const float WallDistance = 9.15f;
    private const float WallSpacing = 0.5f;
    private const float KickerReach = 0.7f;

    /// <summary>Seconds in which one can watch how a shot has ended.</summary>
    public float pause = 2.5f;

    public int difficulty = 4;
    public PracticeShot shot;

    private bool isNextDue;

    /// <summary>A shot from a place on the pitch, with a wall that covers one side of the goal.</summary>
    public static ScenarioData MakeShot(Vector3 ball, int difficulty, int wall, KickType kickType = KickType.FreeKick)
    {
        var toGoal = Maths.Direction(-ball with { Y = 0 });
        var data = new ScenarioData
        {
            positionFixed = true, kickType = kickType, goalieDifficulty = difficulty, goaliePos = ball with { Y = 0 } / -ball.Z,
            playerPosition = ball with { Y = 0 } - toGoal * KickerReach,
        };
        // The wall shuts the near corner; a shot from the middle has it at the kicker's left.
        var corner = new Vector3(ball.X > 0.5f ? 2.6f : -2.6f, 0, 0);
        var middle = ball with { Y = 0 } + Maths.Direction(corner - ball with { Y = 0 }) * WallDistance;
        var along = Vector3.Cross(Vector3.UnitY, toGoal);
        for (var i = 0; i < wall; i++)
            data.obstacles.Add(new ObstacleData(i, ObstacleType.WallDefender, middle + along * ((i - (wall - 1) / 2f) * WallSpacing), 0));
        return data;
    }

    protected override void OnBegin() => Next();

    protected override void OnFrame()
    {
        if (!shot.IsDecided || isNextDue) return;
        isNextDue = true;
        difficulty = Math.Clamp(difficulty + (shot.Stars > 0 ? 1 : -1), 1, GoalieController.MAX_DIFFICULTY);
        Delay(Next, pause);
    }

    private void Next()
    {
        isNextDue = false;
        var ball = new Vector3(Chance.Range(-9f, 9f), 0, -Chance.Range(17f, 25f));
        shot.data = MakeShot(ball, difficulty, Chance.Range(2, 5));
        shot.Begin();
    }
}

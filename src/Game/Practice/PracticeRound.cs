namespace Ostrelle.Game;

/// <summary>
/// A session of free kicks: each goal brings points and a harder shot, from farther away, past a larger wall, against a
/// better keeper; each miss an easier one.
/// </summary>
public sealed class PracticeRound : Component
{
    private const float WallDistance = 9.15f;
    private const float WallSpacing = 0.5f;
    private const float KickerReach = 0.7f;
    /// <summary>He comes from the left, so that one sees the ball past him.</summary>
    private const float RunUpAngle = 28;

    /// <summary>A ball that flies a little longer than usual and is easily bent.</summary>
    public const float BallSpeed = 18;
    public const float BallCurl = 1.6f;

    private const int PointsPerStar = 100;
    private const int HighestBonus = 5;

    /// <summary>So long a press doesn't yet cut the end of a shot short: it may belong to the flick.</summary>
    internal const float ShortestPause = 0.7f;

    /// <summary>The shot has begun, and the shot is over.</summary>
    public readonly Signal<PracticeRound> OnNext = new();
    public readonly Signal<PracticeRound> OnOver = new();

    /// <summary>Seconds in which one can watch how a shot has ended.</summary>
    public float goalPause = 2.1f;
    public float missPause = 1.15f;

    public int difficulty = 1;
    public bool hasWall = true;

    /// <summary>One of the kicker's own team stands beside the wall.</summary>
    public bool hasMate;

    /// <summary>Each shot begins with a pattern to trace.</summary>
    public bool hasGesture;

    /// <summary>From where shots of a city are taken; without it from where the difficulty says.</summary>
    [Optional] public PrototypeSpawner spawner;
    public PracticeShot shot;

    private float sinceEnd;
    private bool isCounted;

    [Runtime] public int Score { get; private set; }

    /// <summary>Goals in a row; they multiply the points.</summary>
    [Runtime] public int Streak { get; private set; }

    [Runtime] public int Goals { get; private set; }

    /// <summary>What the last shot has brought.</summary>
    [Runtime] public int Points { get; private set; }

    /// <summary>A shot from a place on the pitch, with a wall that covers one side of the goal.</summary>
    public static ScenarioData MakeShot(Vector3 ball, int difficulty, int wall, KickType kickType = KickType.FreeKick)
    {
        var toGoal = Maths.Direction(-ball with { Y = 0 });
        var runUp = Vector3.Transform(toGoal, Maths.FromEuler(0, RunUpAngle, 0));
        var kicker = ball with { Y = 0 } - runUp * KickerReach;
        var data = new ScenarioData
        {
            positionFixed = true, kickType = kickType, goalieDifficulty = difficulty, goaliePos = ball with { Y = 0 } / -ball.Z,
            playerPosition = kicker, lookAt = kicker + runUp * ball.Length(),
        };
        // The wall shuts the near corner; a shot from the middle has it at the kicker's left.
        var corner = new Vector3(ball.X > 0.5f ? 2.6f : -2.6f, 0, 0);
        var middle = ball with { Y = 0 } + Maths.Direction(corner - ball with { Y = 0 }) * WallDistance;
        var along = Vector3.Cross(Vector3.UnitY, toGoal);
        for (var i = 0; i < wall; i++)
            data.obstacles.Add(new ObstacleData(i, ObstacleType.WallDefender, middle + along * ((i - (wall - 1) / 2f) * WallSpacing), 0));
        return data;
    }

    public void Next()
    {
        shot.data = MakeShot(spawner ? spawner.GetPosition(spawner.displayStage) : ChoosePlace(), difficulty, hasWall ? 2 + difficulty / 4 : 0);
        shot.data.mates = hasMate ? 1 : 0;
        if (hasGesture) shot.data.gesture = (GesturePattern)Chance.Range(1, (int)GesturePattern.NumGestures);
        Repeat();
    }

    /// <summary>The same shot once more.</summary>
    public void Repeat()
    {
        isCounted = false;
        sinceEnd = 0;
        shot.Begin();
        OnNext.Raise(this);
    }

    protected override void OnBegin()
    {
        shot.UseBall(BallSpeed, BallCurl);
        Next();
    }

    protected override void OnFrame()
    {
        if (!shot.IsDecided) return;
        if (!isCounted) Count();
        sinceEnd += Clock.Delta;
        if (sinceEnd >= (shot.Stars > 0 ? goalPause : missPause) || (sinceEnd >= ShortestPause && Input.WentDown)) Next();
    }

    private void Count()
    {
        isCounted = true;
        var isGoal = shot.Stars > 0;
        Streak = isGoal ? Streak + 1 : 0;
        Points = shot.Stars * PointsPerStar * Math.Min(Streak, HighestBonus);
        Score += Points;
        if (isGoal) Goals++;
        difficulty = Math.Clamp(difficulty + (isGoal ? 1 : -1), 1, GoalieController.MAX_DIFFICULTY);
        OnOver.Raise(this);
    }

    /// <summary>Straight before the goal until the first goal, then ever farther away and to the sides.</summary>
    private Vector3 ChoosePlace()
    {
        if (Goals == 0) return new Vector3(0, 0, -18);
        var share = difficulty / (float)GoalieController.MAX_DIFFICULTY;
        var side = 2 + 8 * share;
        return new Vector3(Chance.Range(-side, side), 0, -Maths.Lerp(17, 25, share) - Chance.Range(0f, 2f));
    }
}

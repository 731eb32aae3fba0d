namespace Ostrelle.Baker;

/// <summary>
/// A shot as its recipe says it, in metres. Places are seen from the kicker: left is below 0. What stands between ball and
/// goal follows from where the ball lies.
/// </summary>
internal sealed class Shot
{
    private const float WallDistance = 9.15f;
    private const float RunnerDistance = 7;
    private const float ShoulderWidth = 0.5f;
    private const float RunnerSpacing = 1.6f;

    /// <summary>From the goal's middle to where a wall aims that shuts a corner.</summary>
    private const float Corner = 2.6f;

    /// <summary>He comes from the left, so that one sees the ball past him.</summary>
    private const float RunUpAngle = 28;
    private const float KickerReach = 0.7f;

    /// <summary>How far a keeper of the highest class moves to the corner that the wall leaves open.</summary>
    private const float KeeperShift = 0.2f;
    private const int BestKeeper = 11;

    public int Line { get; init; }

    public string Kick { get; init; } = "";

    /// <summary>Empty for a name that follows from the level's.</summary>
    public string Name { get; set; } = "";

    public float Distance { get; set; }

    public float Side { get; set; }

    public int Wall { get; set; }

    /// <summary>The point between the posts that the wall hides; it shuts the near corner unless the recipe says otherwise.</summary>
    public float? Cover { get; set; }

    /// <summary>Men who run to and fro before the goal, and how far.</summary>
    public int Runners { get; set; }

    public float RunnersWay { get; set; }

    /// <summary>How awake the men are: EASY, MEDIUM or EXPERT.</summary>
    public string Defence { get; set; } = "EASY";

    /// <summary>Men of the kicker's own team who get in the way of the last of them.</summary>
    public int Mates { get; set; }

    /// <summary>The pattern that is traced for a golden ball before the kick, by its number; 0 for none. From 0 to 1 it gets harder.</summary>
    public int Trace { get; set; }

    public float TraceLevel { get; set; }

    /// <summary>The item that the round collects.</summary>
    public Vector3? Item { get; set; }

    /// <summary>How far the items float to each side and up and down.</summary>
    public Vector2 Drift { get; set; }

    /// <summary>The item that the round shows by chance.</summary>
    public Vector3? Bonus { get; set; }

    public List<(string Kind, Vector3 Place)> Extras { get; } = [];

    public Vector3 Ball => new(Side, 0, -Distance);

    private Vector3 ToGoal => Maths.Direction(-Ball);

    private float CoveredPoint => Cover ?? (Side > 0.5f ? Corner : -Corner);

    public (Vector3 Place, Vector3 LookAt) Kicker()
    {
        var runUp = Vector3.Transform(ToGoal, Maths.FromEuler(0, RunUpAngle, 0));
        var place = Ball - runUp * KickerReach;
        return (place, place + runUp * Ball.Length());
    }

    /// <summary>A step before his line, on the way of the ball; good keepers watch the corner that is open.</summary>
    public Vector3 Keeper(int level)
    {
        var place = Ball * (1.5f / Distance);
        return Wall == 0 ? place : place - Vector3.UnitX * (CoveredPoint * KeeperShift * level / BestKeeper);
    }

    /// <summary>Wall and runners, each with the way that he runs.</summary>
    public IEnumerable<(Vector3 Place, float Way)> Men()
    {
        var wall = Ball + Maths.Direction(new Vector3(CoveredPoint, 0, 0) - Ball) * WallDistance;
        foreach (var place in Row(wall, Wall, ShoulderWidth)) yield return (place, 0);
        foreach (var place in Row(-ToGoal * RunnerDistance, Runners, RunnerSpacing)) yield return (place, RunnersWay);
    }

    private IEnumerable<Vector3> Row(Vector3 middle, int men, float spacing)
    {
        var along = Vector3.Cross(Vector3.UnitY, ToGoal);
        for (var i = 0; i < men; i++) yield return middle + along * ((i - (men - 1) / 2f) * spacing);
    }
}

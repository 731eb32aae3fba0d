namespace Ostrelle.Game;

/// <summary>What he learns in a round: a stroke that he has seen before he may read from the run-up, and is on his way before the ball.</summary>
public sealed partial class GoalieController
{
    /// <summary>So many balls he remembers.</summary>
    private const int Memory = 4;

    /// <summary>Once may be chance, twice is a habit.</summary>
    private const int Habit = 2;

    /// <summary>Balls that come no farther from each other than this are the same to him, on whichever side.</summary>
    private const float SamePlace = 0.5f;

    /// <summary>Keepers up to this difficulty learn nothing.</summary>
    private const float Dullest = 3;

    /// <summary>How often the best keeper reads a stroke when all that he remembers were like it.</summary>
    private const float BestReading = 0.5f;

    /// <summary>How far from the middle they came, and how high. The last one is the newest.</summary>
    private readonly List<Vector2> seen = [];

    /// <summary>The ball that is under way.</summary>
    private Vector2? stroke;

    /// <summary>He knows where this ball will go.</summary>
    [Runtime] public bool HasRead { get; private set; }

    /// <summary>The last shot doesn't count: it is taken again.</summary>
    public void ForgetLastBall()
    {
        if (seen.Count > 0) seen.RemoveAt(seen.Count - 1);
    }

    private void ReadStroke()
    {
        var target = _kickHandler.GetWorldTarget();
        var place = new Vector2(MathF.Abs(target.X), target.Y);
        stroke = place;
        var alike = seen.Count(ball => Vector2.Distance(ball, place) < SamePlace);
        var talent = (_difficulty - Dullest) / (MAX_DIFFICULTY - Dullest);
        // Two games that show the same shot move him on their own, and must see the same dive.
        HasRead = alike >= Habit && !MatchMode.Current.IsWatched && Chance.Value < BestReading * talent * MathF.Sqrt(alike / (float)Memory);
    }

    private void Remember()
    {
        if (stroke is not { } place) return;
        stroke = null;
        seen.Add(place);
        if (seen.Count > Memory) seen.RemoveAt(0);
    }
}

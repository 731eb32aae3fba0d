namespace Ostrelle.Shared;

/// <summary>More points than anybody can shoot. Who tells of more has typed them: game and service both draw the line here.</summary>
public static class ScoreLimit
{
    /// <summary>Into the corner, with the highest combo.</summary>
    public const int BestGoal = 150;

    /// <summary>From one kick to the next. The quickest players take three.</summary>
    private const double QuickestShot = 2;

    public static int OfKicks(int kicks) => kicks * BestGoal;

    /// <summary>A shot that was taken in time counts.</summary>
    public static int OfSeconds(double seconds) => OfKicks(1 + (int)(seconds / QuickestShot));
}

namespace Ostrelle.Game;

/// <summary>
/// How full the balls of a level are while its score counts up: one after the other, each from the score of the ball before
/// it to its own. What lies above the last score is spread over all, so that the last ball is full when the count ends.
/// </summary>
public sealed class BallFill
{
    /// <summary>So nearly full counts as full, if the ball is earned.</summary>
    private const float NearlyFull = 0.99f;

    private readonly IReadOnlyList<int> thresholds;
    private readonly int score;
    private readonly int earned;
    private readonly float surplus;

    /// <param name="thresholds">The scores that earn a ball each, in rising order.</param>
    /// <param name="earned">So many balls are the player's: the first one may be without its score.</param>
    public BallFill(IReadOnlyList<int> thresholds, int score, int earned)
    {
        (this.thresholds, this.score, this.earned) = (thresholds, score, earned);
        if (thresholds.Count > 0) surplus = Math.Max(0, score - thresholds[^1]) / (float)thresholds.Count;
    }

    public int Balls => thresholds.Count;

    /// <summary>From 0 to 1, when the count has come so far.</summary>
    public float At(int count, int ball)
    {
        var before = ball > 0 ? thresholds[ball - 1] : 0;
        var (start, length) = (surplus * ball + before, surplus + thresholds[ball] - before);
        var share = length > 0 ? Math.Clamp((count - start) / length, 0, 1) : count >= start ? 1 : 0;
        if (ball >= earned) return Math.Min(share, NearlyFull);
        return share >= NearlyFull || count >= score ? 1 : share;
    }
}

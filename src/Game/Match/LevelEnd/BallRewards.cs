namespace Ostrelle.Game;

/// <summary>What the balls of a result bring: each pays when it is earned for the first time.</summary>
public static class BallRewards
{
    public enum Advice
    {
        None,

        /// <summary>Nothing new was earned: more points would bring more.</summary>
        ScoreMore,

        /// <summary>All balls have paid already.</summary>
        AllEarned,
    }

    /// <param name="rewards">Takes in what the balls bring.</param>
    /// <param name="earned">By this result: 1 for a ball.</param>
    /// <param name="before">What the level had before it; none if that isn't known.</param>
    /// <param name="prizes">What each ball brings; may be none.</param>
    public static Advice Add(
        List<Prize> rewards, IReadOnlyList<byte> earned, IReadOnlyList<bool> before, IReadOnlyList<ArrayOfBallRewards> prizes)
    {
        if (before is [.., true]) return Advice.AllEarned;
        var advice = Advice.None;
        for (var ball = 0; ball < earned.Count; ball++)
        {
            var isEarned = earned[ball] == 1;
            var wasEarned = before is not null && ball < before.Count && before[ball];
            if (earned[0] != 1 || isEarned && wasEarned) advice = Advice.ScoreMore;
            else if (isEarned)
            {
                advice = Advice.None;
                if (ball < prizes?.Count) rewards.AddRange(CollectibleRewards.Read(prizes[ball]._CollectibleRewards));
            }
        }
        return advice;
    }
}

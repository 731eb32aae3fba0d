namespace Ostrelle.Game;

public sealed partial class MatchStake
{
    private static partial void CountAgainst(string friend, int losses, int wins)
    {
        if (friend.Length == 0) return;
        var record = PWFStats.Load(friend);
        record.Losses += losses;
        record.Wins += wins;
        record.Save(friend);
    }
}

namespace Ostrelle.Game;

public sealed partial class MatchStake
{
    private static partial void CountForLeague(int amount) => WeeklyLeague.AddWinnings(amount);
}

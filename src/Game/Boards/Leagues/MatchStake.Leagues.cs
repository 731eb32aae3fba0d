/*
 * Adds an amount to the week's league winnings, in medal modes only.
 */
namespace Ostrelle.Game;

public sealed partial class MatchStake
{
    private partial void CountForLeague(int amount)
    {
        if (mode.IsForMedals) WeeklyLeague.AddWinnings(amount);
    }
}

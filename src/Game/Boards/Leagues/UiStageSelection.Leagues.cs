/*
 * Passes the stage selection's rank hooks on to the leaderboard and weekly league.
 */
namespace Ostrelle.Game;

public sealed partial class UiStageSelection
{
    private static partial void CelebrateRank() => UiLeaderboard.CheckPlayerRankedUpOrNot();

    private static partial void RememberRanks() => WeeklyLeague.UpdatePreviousRanks();
}

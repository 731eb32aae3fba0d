/*
 * Hands a finished level's result to LeaderboardManager, which keeps the player's higher score.
 */
namespace Ostrelle.Game;

public static partial class OfflineServerCalculations
{
    private static partial void TellBoards(MatchInfo level) => LeaderboardManager.UpdateRecord(level);
}

namespace Ostrelle.Game;

/// <summary>How the player's league stood when last week ended.</summary>
public sealed class LastLeagueWeek : LeagueBoard
{
    protected override void Ask() => WSLeague.GetLastWeekWinners(BoardRows.Read(Take), WSLeague.pWeeklyLeaderboard, null);
}

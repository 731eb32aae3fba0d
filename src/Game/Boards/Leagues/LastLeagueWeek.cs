namespace Ostrelle.Game;

/// <summary>How the player's league stood when last week ended.</summary>
public sealed class LastLeagueWeek : LeagueBoard
{
    /// <summary>The player's own. After a longer break it is an older week's, of which the service has kept no table.</summary>
    public ServerAwards pResult { get; set; }

    protected override void Ask() => WSLeague.GetLastWeekWinners(BoardRows.Read(entries =>
    {
        if (this && entries is not null && !entries.Exists(IsOwn)) Hide(false);
        else Take(entries);
    }), WSLeague.pWeeklyLeaderboard, null);

    private bool IsOwn(LBEntry entry) => Utilities.IsLocalPlayerID(entry.member) && (entry.rank, entry.score) == (pResult.rank, pResult.score);
}

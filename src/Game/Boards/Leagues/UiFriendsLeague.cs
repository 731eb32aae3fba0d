namespace Ostrelle.Game;

/// <summary>The player's friends by their medals.</summary>
public sealed class UiFriendsLeague : BoardPanel
{
    protected override void Ask() => WSLeague.GetFriendsGlobalLeaderboard(BoardRows.Read(Take), WSLeague.pAllTimeLeaderboard, null);

    protected override void Fill(List<LBEntry> entries)
    {
        entries.Sort(static (a, b) => a.rank.CompareTo(b.rank));
        _Table.Fill("friends", BoardRows.Friends(
            entries, GameDataConfig.GetInt("GlobalLBTopPlayers", 3), GameDataConfig.GetInt("GlobalLBPlayerCountAroundLoc", 1), WriteGap));
    }
}

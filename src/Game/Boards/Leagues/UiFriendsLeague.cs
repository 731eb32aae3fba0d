namespace Ostrelle.Game;

/// <summary>The player's friends by their medals.</summary>
public sealed class UiFriendsLeague : BoardPanel
{
    protected override void Ask() => WSLeague.GetFriendsGlobalLeaderboard(BoardRows.Read(Take), WSLeague.pAllTimeLeaderboard, null);

    protected override void Fill(List<LBEntry> entries)
    {
        entries.Sort(static (a, b) => a.rank.CompareTo(b.rank));
        BoardRows.Renumber(entries);
        if (entries.TrueForAll(static entry => Utilities.IsLocalPlayerID(entry.member)))
        {
            FillFirst(entries);
            ShowState(isLoading: false, _EmptyText);
        }
        else FillWorld("friends", entries);
    }
}

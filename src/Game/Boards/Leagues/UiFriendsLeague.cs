/*
 * Shows the player and his friends from the all-time board, ranked among themselves.
 */
namespace Ostrelle.Game;

/// <summary>The player's friends by their medals.</summary>
public sealed class UiFriendsLeague : BoardPanel
{
    protected override void Ask() => WSLeague.GetFriendsGlobalLeaderboard(BoardRows.Read(Take), WSLeague.pAllTimeLeaderboard, null);

    protected override void Fill(List<LBEntry> entries)
    {
        // Renumber follows the list's order, so the sort comes first.
        entries.Sort(static (a, b) => a.rank.CompareTo(b.rank));
        BoardRows.Renumber(entries);
        // Two entries with three first places leave one free place, numbered 3.
        FillFirst([.. entries, .. BoardRows.Free(entries.Count + 1, Math.Max(0, _First.Count - entries.Count))]);
        if (entries.TrueForAll(static entry => Utilities.IsLocalPlayerID(entry.member))) ShowState(isLoading: false, _EmptyText);
        else FillWorld("friends", entries);
    }
}

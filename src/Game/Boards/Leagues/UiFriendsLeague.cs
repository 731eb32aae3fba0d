namespace Ostrelle.Game;

/// <summary>The player's friends by their medals.</summary>
public sealed class UiFriendsLeague : BoardPanel
{
    /// <summary>By himself the player needs no board.</summary>
    protected override void Ask() => WSLeague.GetFriendsGlobalLeaderboard(
        BoardRows.Read(entries => Take(entries?.TrueForAll(static entry => Utilities.IsLocalPlayerID(entry.member)) == true ? [] : entries)), WSLeague.pAllTimeLeaderboard, null);

    protected override void Fill(List<LBEntry> entries)
    {
        entries.Sort(static (a, b) => a.rank.CompareTo(b.rank));
        BoardRows.Renumber(entries);
        FillWorld("friends", entries);
    }
}

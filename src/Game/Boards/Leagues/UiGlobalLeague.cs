namespace Ostrelle.Game;

/// <summary>All players of the world by their medals: the first of them, and those around the player.</summary>
public sealed class UiGlobalLeague : BoardPanel
{
    /// <summary>The player's own place in large, beside the table of a wide window.</summary>
    public UiLeaderboardItem _Place;

    protected override void Ask() => AskWorld(WSLeague.pAllTimeLeaderboard);

    protected override void Fill(List<LBEntry> entries)
    {
        var player = entries.Find(static entry => Utilities.IsLocalPlayerID(entry.member));
        _Place.Object.SetActive(player is not null);
        _Place.SetupItem(player);
        FillWorld(WSLeague.pAllTimeLeaderboard, entries);
    }
}

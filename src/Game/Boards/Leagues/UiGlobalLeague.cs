namespace Ostrelle.Game;

/// <summary>All players of the world by their medals: the first of them, and those around the player.</summary>
public sealed class UiGlobalLeague : BoardPanel
{
    protected override void Ask() => AskWorld(WSLeague.pAllTimeLeaderboard);

    protected override void Fill(List<LBEntry> entries) => FillWorld(WSLeague.pAllTimeLeaderboard, entries);
}

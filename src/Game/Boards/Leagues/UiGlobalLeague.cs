namespace Ostrelle.Game;

/// <summary>All players of the world by their medals: the first of them, and those around the player.</summary>
public sealed class UiGlobalLeague : BoardPanel
{
    protected override void Ask() => AskWorld(WSLeague.pAllTimeLeaderboard);

    protected override void Fill(List<LBEntry> entries) => _Table.Fill(WSLeague.pAllTimeLeaderboard, BoardRows.World(
        entries, GameDataConfig.GetInt("GlobalLBTopPlayers", 3), GameDataConfig.GetInt("GlobalLBPlayerCountAroundLoc", 1),
        WriteGap));
}

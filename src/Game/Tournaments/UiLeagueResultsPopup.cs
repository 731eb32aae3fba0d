namespace Ostrelle.Game;

/// <summary>Tells how the player's week in his league ended.</summary>
public sealed class UiLeagueResultsPopup : GuiPanel
{
    /// <summary>Shows nothing as long as there is no such screen.</summary>
    public static void ShowLeagueResults(ServerAwards reward) { }
}

namespace Ostrelle.Game;

/// <summary>Shows the player's place in last week's event, and pays the prize when he collects it.</summary>
public sealed class UiTournamentRewards : GuiPanel
{
    /// <param name="inVal">Kind and amount of the prize, score and rank, joined by "|".</param>
    public void SetReward(string inVal) { }
}

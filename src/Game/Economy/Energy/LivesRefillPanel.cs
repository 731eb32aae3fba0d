namespace Ostrelle.Game;

/// <summary>Offers energy to a player who has run out of it.</summary>
public sealed class LivesRefillPanel : GuiPanel
{
    public static void ShowEnergyPanel() => GuiManager.Instance.Popup.ShowPanel("level_needs_energy", showCancel: false);
}

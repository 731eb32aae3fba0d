namespace Ostrelle.Game;

/// <summary>Shows the offer that is on.</summary>
public sealed class SalePromoPanel : GuiPanel
{
    /// <summary>The panel is on the screen or on its way there.</summary>
    public static bool pIsShowing { get; private set; }

    /// <summary>Shows nothing as long as there is no panel.</summary>
    public static void ShowSalePromoPanel(bool bypassExclusive) { }
}

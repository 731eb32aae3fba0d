/*
 * Passes purchase confirmations on to an optional panel. Where that panel is missing, showing does
 * nothing and neither callback is called from here.
 */
namespace Ostrelle.Game;

/// <summary>The panels of the economy that every screen may need.</summary>
public sealed partial class GuiManager
{
    [Optional] public PurchaseConfirmationPanel purchaseConfirmationPanel;

    public void ShowPurchaseConfirmation(string itemName, int cost, Action onOk, Action onCancel, float yOffset = 0)
    {
        if (purchaseConfirmationPanel) purchaseConfirmationPanel.ShowPanel(itemName, cost, onOk, onCancel, yOffset);
    }

    public void CancelPurchaseConfirmation()
    {
        // A panel that isn't shown gets no cancel.
        if (purchaseConfirmationPanel && purchaseConfirmationPanel.isShown) purchaseConfirmationPanel.Cancel();
    }
}

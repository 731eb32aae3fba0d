namespace Ostrelle.Game;

/// <summary>Asks whether the player wants to buy a booster.</summary>
public sealed class PurchaseBooster : GuiPanel
{
    /// <summary>Whether it was paid for, and whether it was free.</summary>
    public readonly Signal<bool, bool> OnBoosterPurchased = new();
}

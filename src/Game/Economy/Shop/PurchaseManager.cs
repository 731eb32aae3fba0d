namespace Ostrelle.Game;

/// <summary>Opens the store where currency is sold.</summary>
public sealed class PurchaseManager : Singleton<PurchaseManager>
{
    /// <summary>The callback runs once the store has closed.</summary>
    public void ShowPurchaseUI(CurrencyType type, Action callback) => UiShop.SayClosed(callback);
}

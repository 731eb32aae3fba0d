namespace Ostrelle.Game;

/// <summary>Opens the store where currency is sold.</summary>
public sealed class PurchaseManager : Singleton<PurchaseManager>
{
    /// <summary>The callback runs once the store has closed; until there is one, that is at once.</summary>
    public void ShowPurchaseUI(CurrencyType type, Action callback) => callback?.Invoke();
}

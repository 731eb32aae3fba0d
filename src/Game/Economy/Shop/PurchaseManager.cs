namespace Ostrelle.Game;

/// <summary>Opens the store over whatever the player is doing, and brings him back to it.</summary>
public sealed class PurchaseManager : Singleton<PurchaseManager>
{
    private const string Template = "purchasepanel.gpak/Panel - Purchase";

    public readonly Signal OnPurchaseUiShown = new();

    /// <param name="type">What the player is short of.</param>
    /// <param name="callback">Runs once when the store has closed, also if it couldn't open.</param>
    /// <param name="price">What he couldn't pay.</param>
    public void ShowPurchaseUI(CurrencyType type, Action callback, int price = 0)
    {
        UiPurchase.SaveFor(type, price);
        UiPurchase._SubTab = type;
        if (UiShop.HasInstance() && UiShop.Instance.isShown)
        {
            LivesRefillPanel.HideEnergyPanel();
            UiShop.LoadStoreWithType(type, spring: true);
            if (callback is not null) UiShop.OnClose.AddForNext(callback);
        }
        else if (!GuiManager.HasInstance()) Fail(callback);
        else GuiManager.Open<UiPurchase>(Template, store => Prepare(store, callback), GuiManager.Instance._StatePanels.Object, onFailed: () => Fail(callback));
    }

    private void Prepare(UiPurchase store, Action callback)
    {
        if (callback is not null) store.OnClosed.AddForNext(callback);
        OnPurchaseUiShown.Raise();
    }

    private static void Fail(Action callback)
    {
        ZVDebug.LogError("Failed to load : " + Template);
        callback?.Invoke();
    }
}

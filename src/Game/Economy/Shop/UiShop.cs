namespace Ostrelle.Game;

/// <summary>The shop with its tabs "Store", "Balls", "Bags" and "Boosters".</summary>
public sealed class UiShop : GuiSingleton<UiShop>
{
    /// <param name="subTab">Empty for the tab's first one.</param>
    public static void ShowUi(string defaultMainTab, string subTab) => SayClosed(null);

    /// <summary>Opens the store where a currency is sold.</summary>
    /// <param name="spring">Glides there.</param>
    public static void LoadStoreWithType(CurrencyType type, bool spring) => SayClosed(null);

    /// <summary>Nothing is sold yet: the player hears how he comes to gold without paying.</summary>
    internal static void SayClosed(Action onRead)
    {
        if (GuiManager.HasInstance() && GuiManager.Instance.Popup) GuiManager.Instance.Popup.ShowPanel("shop_closed", () => onRead?.Invoke(), showCancel: false);
        else onRead?.Invoke();
    }
}

using System.Globalization;

namespace Ostrelle.Game;

/// <summary>Asks in a match whether the player wants to buy a booster. The match waits for the answer.</summary>
public sealed class PurchaseBooster : GuiPanel
{
    /// <summary>Whether it was paid for, and whether it was free.</summary>
    public readonly Signal<bool, bool> OnBoosterPurchased = new();

    public ZVWidget _CloseBtn;
    public ZVWidget _BuyBtn;
    [Optional] public ZVWidget _TitleWidget;
    [Optional] public ZVWidget _DescriptionWidget;
    [Optional] public ZVWidget _CashWidget;
    public string _TitleText = "PURCHASE BOOSTER";

    private Purchase purchase;

    public void BuyBooster(CurrencyType type, int price, string description)
    {
        purchase = new Purchase(type, price, static () => { });
        if (_TitleWidget) _TitleWidget.SetText(_TitleText);
        if (_DescriptionWidget) _DescriptionWidget.SetText(description);
        if (_CashWidget) _CashWidget.SetText(price.ToString(CultureInfo.InvariantCulture));
        Show(true);
    }

    /// <summary>Bound to both buttons.</summary>
    public void OnClick(SceneObject button)
    {
        if (!isShown) return;
        Hide(true);
        if (button == _BuyBtn.Object) OnBoosterPurchased.Raise(purchase.Pay() == Purchase.Result.Paid, false);
    }

    protected override void OnShown()
    {
        base.OnShown();
        PauseManager.Pause();
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        if (isShown) PauseManager.Unpause();
    }
}

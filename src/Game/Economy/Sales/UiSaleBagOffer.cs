namespace Ostrelle.Game;

/// <summary>Another bag falls on the stage, for less than it costs in the shop; it is there this once.</summary>
public sealed class UiSaleBagOffer : GuiPanel
{
    public const string _BundlePath = "uibagsaleoffer.gpak/Panel - SaleBag";

    public static readonly Signal OnSuccesfullyPurchased = new();

    /// <summary>Also raised when there was nothing to offer.</summary>
    public static readonly Signal OnSkipOffer = new();

    public Label _Title;
    public UiBagBehaviour _Bag;
    public Label _DiscountPercentLabel;
    public Label _DiscountPercentOffLabel;
    public Label _DiscountedLabel;
    public Label _OrignalValue;

    /// <summary>Says how much is in the bag.</summary>
    public Label _Contents;

    private Purchase mPurchase;

    public void Fill(SaleData sale)
    {
        if (mPurchase is not null) return;
        mPurchase = UIBagController.Offer(sale._BagID, sale.PriceAfterDiscount);
        _Title.Text = Localization.Get("bag_" + sale._BagID).InCapitals();
        _Bag.SetBagTexture(sale._BagID);
        var words = string.Format(Localization.Get("discount_off"), sale._Discount).Split(' ', 2);
        (_DiscountPercentLabel.Text, _DiscountPercentOffLabel.Text) = (words[0], words[^1]);
        _DiscountedLabel.Text = Utilities.GetNumInUSFormat(sale.PriceAfterDiscount);
        _OrignalValue.Text = Utilities.GetNumInUSFormat(sale._OriginalValue);
        _Contents.Text = UiPurchaseBagTemplate.TellCount(sale._BagID);
    }

    /// <summary>Who can't pay is led to the store; the offer waits for him.</summary>
    public void OnBuy()
    {
        switch (mPurchase?.Pay() ?? Purchase.Result.Refused)
        {
            case Purchase.Result.Paid:
                AudioController.PlaySFX(Sounds.PurchaseWithGold);
                End(OnSuccesfullyPurchased);
                break;
            case Purchase.Result.TooPoor: PurchaseManager.Instance.ShowPurchaseUI(Money.Gold, null, mPurchase.Price); break;
        }
    }

    public void OnSkip() => End(OnSkipOffer);

    /// <summary>One answer only, whatever is pressed while the panel goes.</summary>
    private void End(Signal answer)
    {
        if (!isShown) return;
        Hide(true);
        answer.Raise();
    }
}

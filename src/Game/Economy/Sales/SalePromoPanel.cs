namespace Ostrelle.Game;

/// <summary>The timed offer that is on: several things at once, for less than they cost one by one.</summary>
public sealed class SalePromoPanel : GuiPanel
{
    private const string Template = "salepromo.gpak/Panel - SalePromo";

    /// <summary>An end further off than this is no reason to hurry, in seconds.</summary>
    internal const int FarAway = 30 * 24 * 3600;

    /// <summary>The panel has gone, whether something was bought or not.</summary>
    public static readonly Signal OnSalePromoClosed = new();

    public Label _Title;
    public Label _Timer;
    public Label _Discount;
    public Label _OriginalPrice;
    public Label _Price;

    /// <summary>Tells who can't pay yet where the price button leads.</summary>
    public Label _Shortage;

    /// <summary>What the offer looks like, wrapped up.</summary>
    public TextureWidget _PromoItemPic;

    /// <summary>Holds what is in the offer.</summary>
    public Table _Table;
    public SalePromoItem _Template;

    private SalePromoItemData offer;
    private Purchase purchase;
    private long mTimeRemaining = -1;

    /// <summary>The panel is on the screen or on its way there.</summary>
    public static bool pIsShowing { get; private set; }

    /// <param name="bypassExclusive">Opens over a popup, too.</param>
    public static void ShowSalePromoPanel(bool bypassExclusive)
    {
        if (pCurrentExclusiveUI && !bypassExclusive) ZVDebug.LogWarning("Trying to show a new popup when exclusive UI is on");
        else if (SalePromoManager.IsSalePromoAvailable())
        {
            pIsShowing = true;
            var offer = SalePromoManager.pSalePromoItem;
            GuiManager.Open<SalePromoPanel>(Template, panel => panel.Fill(offer), GuiManager.Instance._OverlayPanels.Object, onFailed: Fail);
        }
    }

    /// <summary>An end that is months away is no news.</summary>
    public static string GetTimeText(long secondsLeft) =>
        secondsLeft > FarAway ? "" : string.Format(Localization.Get("offer_ends_in"), TimeUtilities.GetTimerString(secondsLeft));

    /// <summary>Who can't pay is led to the gold, and finds the offer again when he comes back.</summary>
    public void OnBuy()
    {
        if (!isShown) return;
        switch (purchase.Pay())
        {
            case Purchase.Result.Paid:
                AudioController.PlaySFX(Sounds.PurchaseWithGold);
                Hide(true);
                break;
            case Purchase.Result.TooPoor when UiShop.HasInstance():
                Hide(true);
                UiPurchase.SendForMore(Money.Gold, purchase.Price);
                break;
            case Purchase.Result.TooPoor: UiPurchase.SendForMore(Money.Gold, purchase.Price); break;
        }
    }

    public void OnBack() => Hide(true);

    protected override void OnWake()
    {
        base.OnWake();
        OnDidHide.Add(static _ => OnGone());
    }

    protected override void OnShown()
    {
        base.OnShown();
        pIsShowing = true;
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        pIsShowing = false;
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (offer is null) return;
        // It has ended before the player's eyes, or he has it.
        if (isShown && SalePromoManager.pSalePromoItem != offer) Hide(true);
        _Shortage.Object.SetActive(UserData.pInstance.HardCurrency < (int)offer._SalePrice);
        if (SalePromoManager.pInstance.pTimeRemaining is var left && left == mTimeRemaining) return;
        mTimeRemaining = left;
        _Timer.Text = GetTimeText(left);
    }

    private static void OnGone()
    {
        pIsShowing = false;
        OnSalePromoClosed.Raise();
    }

    private static void Fail()
    {
        ZVDebug.LogError("Failed to load Sale Promo : " + Template);
        OnGone();
    }

    /// <summary>What is bought is what is shown.</summary>
    private void Fill(SalePromoItemData shown)
    {
        if (offer is not null) return;
        offer = shown;
        purchase = new Purchase(Money.Gold, (int)offer._SalePrice, Grant);
        _Title.Text = offer.GetTitle();
        offer.ShowPicture(_PromoItemPic);
        _Discount.Text = offer.GetDiscountText();
        offer.ShowPrices(_OriginalPrice, _Price);
        SalePromoItem.Fill(_Table, _Template, offer);
    }

    private void Grant()
    {
        foreach (var reward in offer.PromoRewards)
        {
            UserData.pInstance.AddCurrency(Money.Of(reward.RewardType), reward.Count);
            if (reward.RewardType == SalePromoItemData.SaleRewardType.Energy && EnergyManager.GetInstance() is { } energy && energy)
                energy.SetUnlimitedEnergyStatus(turnOn: true, reward.Count * 60);
        }
        SalePromoManager.SalePromoPurchased(offer._SaleId);
    }
}

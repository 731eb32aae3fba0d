/*
 * Confirms a trade of one currency for another in the store. Offer takes the market item, makes
 * its Purchase and shows the panel; OnBuy hides it and pays. A paid trade is told in a
 * notification, and a player who has too little is sent on within the store by SendForMore.
 */
namespace Ostrelle.Game;

/// <summary>Asks before one currency is changed for another: so much of this for so much of that.</summary>
public sealed class PurchasePopUp : GuiPanel
{
    public Label _ItemName;
    public TextureWidget _IconTexture;
    public SpriteWidget _RewardingIcon;
    public Label _Value;

    /// <summary>The object around it is its badge.</summary>
    public Label _Bonus;
    public SpriteWidget _PurchaseIcon;
    public Label _Cost;

    private ZVMarkeItem _MarketItem;
    /// <summary>
    /// Made anew by each Offer, since a Purchase pays once and refuses afterwards.
    /// </summary>
    private Purchase purchase;

    public void Offer(ZVMarkeItem offer, Texture picture)
    {
        (_MarketItem, purchase) = (offer, offer.MakePurchase());
        _IconTexture.Texture = picture;
        _ItemName.Text = string.IsNullOrEmpty(offer._Name) ? "" : Localization.Get(offer._Name).InCapitals();
        (_Value.Text, _Cost.Text) = (Utilities.GetNumInUSFormat(offer._RewardCount), Utilities.GetNumInUSFormat((int)offer._Price));
        offer.ShowBonus(_Bonus);
        _RewardingIcon.SpriteName = UiPurchaseItem.GetIcon(offer._RewardingCurrencyType);
        _PurchaseIcon.SpriteName = UiPurchaseItem.GetIcon(offer._SpendingCurrencyType);
        Show(true);
    }

    public void OnBuy()
    {
        if (!isShown) return;
        // Hidden before paying, so that a second press ends at the check above and the messages
        // below come when the panel is already going.
        Hide(true);
        // A refused purchase gets no message; the panel just closes.
        switch (purchase.Pay())
        {
            case Purchase.Result.Paid: OnBought(); break;
            case Purchase.Result.TooPoor: SendForMore(_MarketItem._SpendingCurrencyType.GetUserDataCurrencyTypeFor()); break;
        }
    }

    public void OnBack() => Hide(true);

    /// <summary>Only gold buys cash, so for gold that costs too much cash there is nothing better in the store.</summary>
    private void SendForMore(CurrencyType currency)
    {
        if (currency == Money.Gold) UiPurchase.SendForMore(currency, purchase.Price);
        else
        {
            // With a price of 500 and a balance of 320 it says that 180 are missing.
            NotificationPanel.ShowUI(ShortageShelf.Describe(currency, purchase.Price - BalanceLabel.GetAmount(UserData.pInstance, currency)));
            UiPurchase.ChangeSubTab(Money.Gold, spring: true);
        }
    }

    private void OnBought()
    {
        NotificationPanel.ShowUI("+" + Money.Write(_MarketItem._RewardCount, _MarketItem._RewardingCurrencyType.GetUserDataCurrencyTypeFor()));
        if (_MarketItem._SpendingCurrencyType == StorePurchaseCurrencyType.HardCurrency) AudioController.PlaySFX(Sounds.PurchaseWithGold);
        // The event below is about energy alone, so trades for other currencies end here.
        if (_MarketItem._RewardingCurrencyType != StorePurchaseCurrencyType.Energy) return;
        ZVAnalyticsManager.SendCustomEvent(ZVAnalyticEventsData.pInstance._SoftPurchaseEvent, new Dictionary<string, object> { ["livesRefill"] = (int)_MarketItem._Price });
    }
}

/*
 * Fills a banner in the shop from SalePromoManager's current offer and keeps it up to date.
 * ShowSalePromoBanner makes the copy; OnBegin fills it and listens to OnSaleEvent, and each event
 * then fills it again or destroys it, while OnFrame refreshes the time left. Its button only opens
 * SalePromoPanel.
 */
namespace Ostrelle.Game;

/// <summary>Tells of the timed offer above the shop's shelves. It goes with the offer.</summary>
public sealed class ShopSalePromoItem : BaseBehaviour
{
    private const string _SalePromoBannerName = "PfSalePromoBanner";

    public Label _ExpiryTimeText;
    public Label _Text;
    public TextureWidget _Picture;
    public Label _Discount;
    public Label _OriginalPrice;
    public Label _Price;

    /// <summary>
    /// Starts at -1, so that a first reading of 0 still writes the text.
    /// </summary>
    private long mTimeRemaining = -1;

    /// <summary>Puts the banner at the top of a table, if there is an offer and it isn't there yet.</summary>
    public static void ShowSalePromoBanner(Table table)
    {
        // The copy made below gets the very name looked for here, so a second call on the same
        // table adds nothing.
        if (!SalePromoManager.IsSalePromoAvailable() || table.Object.Find("SalePromoBanner")) return;
        var template = ResourceManager.LoadFromResources<SceneObject>(_SalePromoBannerName);
        Utilities.Instantiate<ShopSalePromoItem>(template, "SalePromoBanner", table.Object).Object.SetSiblingIndex(0);
    }

    public void OnBuyNowClicked() => SalePromoPanel.ShowSalePromoPanel(bypassExclusive: true);

    protected override void OnBegin()
    {
        Tell(SalePromoManager.pSalePromoItem);
        SalePromoManager.OnSaleEvent.Add(OnOfferChanged);
    }

    protected override void OnFrame()
    {
        if (SalePromoManager.pInstance.pTimeRemaining is var left && left == mTimeRemaining) return;
        mTimeRemaining = left;
        _ExpiryTimeText.Text = SalePromoPanel.GetTimeText(left);
    }

    private void OnOfferChanged(bool isOn)
    {
        if (isOn) Tell(SalePromoManager.pSalePromoItem);
        else Object.Destroy();
    }

    private void Tell(SalePromoItemData offer)
    {
        if (offer is null) return;
        _Text.Text = offer.GetBannerText();
        offer.ShowPicture(_Picture);
        _Discount.Text = offer.GetDiscountText();
        offer.ShowPrices(_OriginalPrice, _Price);
    }
}

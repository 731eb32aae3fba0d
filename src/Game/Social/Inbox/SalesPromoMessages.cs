/*
 * Show fills the card from the offer it is given; after that OnFrame renews only the countdown,
 * whose time comes from SalePromoManager and not from that offer.
 */
namespace Ostrelle.Game;

/// <summary>The offer that is on: what is in it, how long, and for how much.</summary>
public sealed class SalesPromoMessages : BaseBehaviour
{
    public Label _SaleName;
    public Label _SaleTimeRemaining;
    public TextureWidget _Picture;
    public Label _Discount;
    public Label _Banner;
    public Label _OriginalPrice;
    public Label _Price;

    /// <summary>Holds what is in the offer.</summary>
    public Table _Table;
    public SalePromoItem _Template;

    private float mElapsedTime;

    public void Show(SalePromoItemData offer)
    {
        _SaleName.Text = offer.GetTitle();
        _Banner.Text = offer.GetBannerText();
        offer.ShowPicture(_Picture);
        _Discount.Text = offer.GetDiscountText();
        offer.ShowPrices(_OriginalPrice, _Price);
        SalePromoItem.Fill(_Table, _Template, offer);
        ShowTime();
    }

    protected override void OnFrame()
    {
        // Frame times add up until they reach 1; what is over is dropped, so 0.6 + 0.6 redraws at
        // 1.2 and counts from 0 again.
        if ((mElapsedTime += Clock.Delta) >= 1) ShowTime();
    }

    private void ShowTime()
    {
        // Show comes through here too, so a full interval follows the first drawing.
        mElapsedTime = 0;
        _SaleTimeRemaining.Text = SalePromoPanel.GetTimeText(SalePromoManager.pInstance.pTimeRemaining);
    }
}

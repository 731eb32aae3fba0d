/*
 * Fills the offer's widget when the sale turns on and hides it when the sale turns off; the menu's
 * regular refresh then keeps the countdown current.
 */
namespace Ostrelle.Game;

/// <summary>The timed offer keeps a place in the menu while it is on.</summary>
public sealed partial class UiMainMenu
{
    public Button _SalePromoWidget;
    public TextureWidget _SalePromoIcon;
    public Label _SalePromoDiscount;
    public Label _SalePromoTimer;

    public void OnSalePromoIconClicked()
    {
        if (isShown) SalePromoPanel.ShowSalePromoPanel(bypassExclusive: false);
    }

    private void OnSaleReady(bool isOn)
    {
        _SalePromoWidget.Object.SetActive(isOn);
        if (!isOn) return;
        var offer = SalePromoManager.pSalePromoItem;
        _SalePromoDiscount.Text = $"-{offer._Discount:0}%";
        offer.ShowPicture(_SalePromoIcon);
        ShowSaleTime();
    }

    private void ShowSaleTime()
    {
        // The refresh calls this with or without an offer, so a hidden widget ends it here.
        if (!_SalePromoWidget.Object.Active) return;
        var left = SalePromoManager.pInstance.pTimeRemaining;
        // The countdown appears once the time left is down to FarAway; a longer offer stands
        // without one.
        _SalePromoTimer.Object.Parent.SetActive(left <= SalePromoPanel.FarAway);
        _SalePromoTimer.Text = TimeUtilities.GetTimerString(left);
    }
}

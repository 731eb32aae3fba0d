namespace Ostrelle.Game;

/// <summary>The offer that is on, and how long.</summary>
public sealed class SalesPromoMessages : BaseBehaviour
{
    public Label _SaleName;
    public Label _SaleTimeRemaining;

    private float mElapsedTime;

    public void Show(SalePromoItemData offer)
    {
        _SaleName.Text = offer.GetTitle();
        ShowTime();
    }

    protected override void OnFrame()
    {
        if ((mElapsedTime += Clock.Delta) >= 1) ShowTime();
    }

    private void ShowTime()
    {
        mElapsedTime = 0;
        _SaleTimeRemaining.Text = SalePromoPanel.GetTimeText(SalePromoManager.pInstance.pTimeRemaining);
    }
}

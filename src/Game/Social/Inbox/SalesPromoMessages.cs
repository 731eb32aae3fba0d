namespace Ostrelle.Game;

/// <summary>The offer that is on, and how long.</summary>
public sealed class SalesPromoMessages : BaseBehaviour
{
    public Label _SaleName;
    public Label _SaleTimeRemaining;

    /// <summary>The offer looks as it does in the menu.</summary>
    public TextureWidget _Picture;

    private float mElapsedTime;

    public void Show(SalePromoItemData offer)
    {
        _SaleName.Text = offer.GetTitle();
        ResourceManager.Load(offer._IconPath, OnPictureLoaded);
        ShowTime();
    }

    protected override void OnFrame()
    {
        if ((mElapsedTime += Clock.Delta) >= 1) ShowTime();
    }

    private void OnPictureLoaded(ResourceEvent inEvent, string address, object loaded, object userData)
    {
        if (this && loaded is Texture picture) _Picture.Texture = picture;
    }

    private void ShowTime()
    {
        mElapsedTime = 0;
        _SaleTimeRemaining.Text = SalePromoPanel.GetTimeText(SalePromoManager.pInstance.pTimeRemaining);
    }
}

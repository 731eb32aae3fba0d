namespace Ostrelle.Game;

/// <summary>The way to friends' gifts, and the number of those that wait.</summary>
public sealed partial class UiBottomBar
{
    public GiftsCount _GiftsCount;

    public void OnClickGift()
    {
        GiftsPanel.OnClosingGiftPanel.AddForNext(_GiftsCount.UpdateCount);
        GiftsPanel.ShowUI(GiftsData.Cash);
    }
}

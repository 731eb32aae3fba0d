/*
 * Gives the partial ShowGifts its body, which opens the gifts panel for energy.
 */
namespace Ostrelle.Game;

public sealed partial class UiPurchaseItem
{
    private static partial void ShowGifts() => GiftsPanel.ShowUI(GiftsData.Energy);
}

/*
 * Keeps the bag given to UpdateBagItem, which also fills the widgets and opens the popup. The buy
 * handler charges for that kept bag, so UpdateBagItem has to run first.
 */
namespace Ostrelle.Game;

/// <summary>Sells one bag for hard currency.</summary>
public sealed class UiPurchaseBagConfirmationPopup : GuiPanel
{
    public Label _BagDescription;
    public Label _BagCost;
    public TextureWidget _BagArt;

    private ProbabilityRule.Declaration.Bag mCurrentBag;

    public void UpdateBagItem(ProbabilityRule.Declaration.Bag bag)
    {
        mCurrentBag = bag;
        _BagDescription.Text = Localization.Get(bag.ID).InCapitals();
        _BagCost.Text = bag.Cost.ToString();
        ResourceManager.Show($"bagicons.gpak/Bag-{bag.ID}", _BagArt);
        Show(true);
    }

    public void HandleOnBuyBagClick()
    {
        if (!isShown) return;
        Hide(true);
        // ID and price come from the kept bag, not from the labels. A result other than these two
        // passes without sound or shop.
        switch (UIBagController.Buy(mCurrentBag.ID, mCurrentBag.Cost))
        {
            case Purchase.Result.Paid: AudioController.PlaySFX(Sounds.PurchaseWithGold, loop: false, "SFX", volume: 1, pitch: 1, delay: 0); break;
            case Purchase.Result.TooPoor: UiPurchase.SendForMore(Money.Gold, mCurrentBag.Cost); break;
        }
    }

    public void OnBack() => Hide(true);
}

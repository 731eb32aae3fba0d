using System.Globalization;

namespace Ostrelle.Game;

/// <summary>A loot bag for sale: what it looks like, how much is in it and what it costs.</summary>
public sealed class UiPurchaseBagTemplate : BaseBehaviour
{
    public SpriteWidget _Card;
    public Label _BagTypeLabel;
    public TextureWidget _BagTypeTexture;
    public Label _NumberOfItems;

    /// <summary>What can be in it.</summary>
    public Label _Description;
    public Label _Amount;

    private ProbabilityRule.Declaration.Bag mBag;

    /// <summary>The colour of cards and ribbons for a rarity.</summary>
    public static string GetTint(string rarity) => rarity switch { "Premium" => "gold", "Rare" => "violet", _ => "blue" };

    public void UpdateBagInfo(ProbabilityRule.Declaration.Bag bag)
    {
        mBag = bag;
        Object.Name = bag.ID;
        _Amount.Text = Utilities.GetNumInUSFormat(bag.Cost);
        _BagTypeLabel.Text = Localization.Get("bag_" + bag.ID).InCapitals();
        var hasNewBalls = HasNewBalls(bag.ID);
        // Who has all balls sees none in the bag.
        ResourceManager.Show($"bagicons.gpak/Bag-{bag.ID}{(hasNewBalls ? "" : "-Rest")}", _BagTypeTexture);
        _Description.Text = Localization.Get(hasNewBalls ? "bag_holds_" + bag.ID : "bag_holds_rest");
        _NumberOfItems.Text = bag.MinQuantity == bag.MaxQuantity
            ? string.Format(CultureInfo.CurrentCulture, Localization.Get("fixed_items"), bag.MinQuantity)
            : string.Format(CultureInfo.CurrentCulture, Localization.Get("min_max_items"), bag.MinQuantity, bag.MaxQuantity);
        _Card.SpriteName = "card-tint-" + GetTint(bag.ID);
    }

    /// <summary>A bag may have brought the last card of the next one.</summary>
    protected override void OnBegin() => UiRewardsBagScreen.OnOpenBagPanelClosed.Add(this, _ => UpdateBagInfo(mBag));

    private static bool HasNewBalls(string bag) =>
        BagManager.GetRewardItemsOfType(BagManager.Prob_RuleKey_Default, bag, Rewards.Item.Type.BallCard).Exists(static card => CardManager.GetRemainingQuantityForItem(card.ID) > 0);

    /// <summary>Bound to the tile. Who can't pay is led to the gold.</summary>
    public void Buy()
    {
        switch (UIBagController.Buy(mBag.ID, mBag.Cost))
        {
            case Purchase.Result.Paid: AudioController.PlaySFX(Sounds.PurchaseWithGold); break;
            case Purchase.Result.TooPoor: UiPurchase.SendForMore(Money.Gold, mBag.Cost); break;
        }
    }
}

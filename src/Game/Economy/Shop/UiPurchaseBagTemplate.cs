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

    /// <summary>"5 surprises inside": as many as this player would find.</summary>
    public static string TellCount(string bag) => BagManager.CountRewards(bag) is var (least, most) && least == most
        ? string.Format(CultureInfo.CurrentCulture, Localization.Get("fixed_items"), most)
        : string.Format(CultureInfo.CurrentCulture, Localization.Get("min_max_items"), least, most);

    public void UpdateBagInfo(ProbabilityRule.Declaration.Bag bag)
    {
        mBag = bag;
        Object.Name = bag.ID;
        _Amount.Text = Utilities.GetNumInUSFormat(bag.Cost);
        _BagTypeLabel.Text = Localization.Get("bag_" + bag.ID).InCapitals();
        // Who has all balls sees none in the bag.
        var hasAllBalls = BagManager.IsOutOf(bag.ID, Rewards.Item.Type.BallCard);
        ResourceManager.Show($"bagicons.gpak/Bag-{bag.ID}{(hasAllBalls ? "-Rest" : "")}", _BagTypeTexture);
        _Description.Text = Localization.Get(hasAllBalls ? "bag_holds_rest" : BagManager.IsOutOf(bag.ID, Rewards.Item.Type.AvatarItem) ? "bag_holds_cards" : "bag_holds_" + bag.ID);
        _NumberOfItems.Text = TellCount(bag.ID);
        _Card.SpriteName = "card-tint-" + GetTint(bag.ID);
    }

    /// <summary>A bag may have brought the last card of the next one.</summary>
    protected override void OnBegin() => UiRewardsBagScreen.OnOpenBagPanelClosed.Add(this, _ => UpdateBagInfo(mBag));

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

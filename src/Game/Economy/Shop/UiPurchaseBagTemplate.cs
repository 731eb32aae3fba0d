using System.Globalization;

namespace Ostrelle.Game;

/// <summary>A loot bag for sale: what it looks like, how much is in it and what it costs.</summary>
public sealed class UiPurchaseBagTemplate : BaseBehaviour
{
    /// <summary>The tile's colours, as the light that the bag gives off.</summary>
    public List<Look> _BagColorEffects = [];
    public SpriteWidget _Card;
    public Label _BagTypeLabel;
    public TextureWidget _BagTypeTexture;
    public Label _NumberOfItems;

    /// <summary>What can be in it.</summary>
    public Label _Description;
    public Label _Amount;

    private ProbabilityRule.Declaration.Bag mBag;

    public void UpdateBagInfo(ProbabilityRule.Declaration.Bag bag)
    {
        mBag = bag;
        _Amount.Text = Utilities.GetNumInUSFormat(bag.Cost);
        _BagTypeLabel.Text = Localization.Get("bag_" + bag.ID).ToUpper(CultureInfo.CurrentCulture);
        _BagTypeTexture.Texture = UIBagController.GetBagTextureFor(bag.ID);
        _Description.Text = Localization.Get("bag_holds_" + bag.ID);
        _NumberOfItems.Text = bag.MinQuantity == bag.MaxQuantity
            ? string.Format(CultureInfo.CurrentCulture, Localization.Get("fixed_items"), bag.MinQuantity)
            : string.Format(CultureInfo.CurrentCulture, Localization.Get("min_max_items"), bag.MinQuantity, bag.MaxQuantity);
        if (_BagColorEffects.Find(look => look._BagID == bag.ID) is { } look) _Card.Sprite = look._Card;
    }

    /// <summary>Bound to the tile. Who can't pay is led to the gold.</summary>
    public void Buy()
    {
        switch (UIBagController.Buy(mBag.ID, mBag.Cost))
        {
            case Purchase.Result.Paid: AudioController.PlaySFX("Purchase_With_Gold"); break;
            case Purchase.Result.TooPoor: UiPurchase.SendForMore(CurrencyType.HardCurrency); break;
        }
    }

    public sealed class Look
    {
        public string _BagID;
        public AtlasSprite _Card;
    }
}

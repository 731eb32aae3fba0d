namespace Ostrelle.Game;

/// <summary>One offer of the currency store.</summary>
public sealed partial class UiPurchaseItem : BaseBehaviour
{
    public TextureWidget _IconTexture;
    public SceneObject _PriceButton;
    public Label _Price;
    public Label _Value;
    public Label _Name;

    /// <summary>The object around it is its badge.</summary>
    public Label _Bonus;
    public SpriteWidget _BuyCurrency;

    /// <summary>Green on what costs nothing.</summary>
    public List<SceneObject> _FreeItemsHighlighter = [];
    public PurchasePopUp _PurchasePopUp;

    /// <summary>The ground of the offer that gives most for its price, or helps most.</summary>
    public SceneObject _BestValue;

    /// <summary>Marks the offer that helps most who runs short.</summary>
    [Optional] public SceneObject _BestFit;

    /// <summary>The object around it is its badge.</summary>
    [Optional] public Label _Times;

    private ZVMarkeItem mPurchaseInfo;

    public int pAmount => mPurchaseInfo._RewardCount;

    /// <summary>None for what isn't shown as a coin.</summary>
    public static string GetIcon(StorePurchaseCurrencyType type) => type switch
    {
        StorePurchaseCurrencyType.SoftCurrency or StorePurchaseCurrencyType.HardCurrency => Money.GetIcon(Money.Of(type)),
        StorePurchaseCurrencyType.Energy => "EnergyIcon",
        _ => null,
    };

    /// <summary>Adds a tile like this one.</summary>
    public UiPurchaseItem CopyTo(SceneObject goods, ZVMarkeItem offer, bool isBestValue)
    {
        var tile = Utilities.AddChild(goods, Object).Get<UiPurchaseItem>();
        tile.SetupItem(offer, isBestValue);
        tile.Object.SetActive(true);
        return tile;
    }

    public void SetupItem(ZVMarkeItem inPurchaseInfo, bool isBestValue)
    {
        mPurchaseInfo = inPurchaseInfo;
        var isFree = inPurchaseInfo._Price == 0;
        _PriceButton.SetActive(!isFree);
        _BestValue.SetActive(isBestValue);
        foreach (var green in _FreeItemsHighlighter) green.SetActive(isFree);
        if (GetIcon(inPurchaseInfo._SpendingCurrencyType) is { } icon) _BuyCurrency.SpriteName = icon;
        _Price.Text = Utilities.GetNumInUSFormat((int)inPurchaseInfo._Price);
        _Value.Text = Utilities.GetNumInUSFormat(inPurchaseInfo._RewardCount);
        _Value.Object.SetActive(!isFree);
        _Name.Text = string.IsNullOrEmpty(inPurchaseInfo._Name) ? "" : Localization.Get(inPurchaseInfo._Name);
        inPurchaseInfo.ShowBonus(_Bonus);
        ResourceManager.Show(inPurchaseInfo._IconPath, _IconTexture, "Failed to apply the store icon ");
    }

    /// <summary>Marks the offer for who lacks so much, and says how often he needs it; 0 for no mark.</summary>
    public void Recommend(int missing)
    {
        var times = (missing + pAmount - 1) / Math.Max(pAmount, 1);
        _BestValue.SetActive(missing > 0);
        _BestFit.SetActive(missing > 0);
        _Times.Text = string.Format(Localization.Get("packs_needed"), times);
        _Times.Object.Parent.SetActive(times > 1);
    }

    /// <summary>Bound to the tile.</summary>
    public void OnClickingBuy()
    {
        if (mPurchaseInfo._SpendingCurrencyType == StorePurchaseCurrencyType.Ads) StoreVideo.Watch(mPurchaseInfo._RewardingCurrencyType, nameof(UiShop));
        else if (mPurchaseInfo._SpendingCurrencyType == StorePurchaseCurrencyType.Gift) ShowGifts();
        else _PurchasePopUp.Offer(mPurchaseInfo, _IconTexture.Texture);
    }

    /// <summary>What friends give.</summary>
    private static partial void ShowGifts();
}

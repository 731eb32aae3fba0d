namespace Ostrelle.Game;

/// <summary>One tile of the locker room's shelf: an article or an outfit with its picture, its rarity or price, and what is to be said about it.</summary>
public sealed partial class ItemSlot : Component
{
    /// <summary>The buy button has been pressed.</summary>
    public readonly Signal<ItemSlot> OnBuyClicked = new();

    /// <summary>The tints of the rarities, and the sizes of the kinds' pictures.</summary>
    public List<BagColorInfo> _BagColorInfo = [];
    public List<ArticleSizeInfo> _SizeInfo = [];
    public Vector2 _FlagSizeInfo;

    private bool _isEquipped;
    private bool isChosen;
    private bool mIsFree;

    /// <summary>The id of what lies here.</summary>
    [Runtime] public string keyID { get; private set; } = "";

    [Runtime] public AbstractArticle article { get; private set; }

    [Runtime] public OutfitData outfit { get; private set; }

    public bool isOutfit => outfit is not null;

    /// <summary>The player doesn't own it.</summary>
    [Runtime] public bool Locked { get; set; }

    [Runtime] public bool IsPurchasable { get; private set; }

    public bool IsOwned => !Locked;

    public bool IsEquipped => !Locked && _isEquipped;

    public bool LockedOut => Locked && !IsPurchasable;

    /// <summary>What has no currency is given away.</summary>
    public int cost => CurrencyType is not (Money.Cash or Money.Gold) ? 0 : isOutfit ? outfit._Cost : article.cost;

    public CurrencyType CurrencyType => isOutfit ? outfit.pCurrencyType : article._CurrencyType;

    private bool IsNew => ZVItemsHistoryManager.GetCountForItem(keyID) > 0;

    /// <summary>Single articles are never for sale here.</summary>
    public void SetItem(AbstractArticle shown)
    {
        (article, outfit, keyID, IsPurchasable) = (shown, null, shown.ID, false);
        Locked = !PlayerIOManager.UserData.IsItemOwned(keyID);
        _isEquipped = Mannequin.IsEquippedItem(shown);
        mIsFree = !shown.locked && Data.Persistent._Articles.Exists(free => free._ArticleID == keyID);
        Begin();
    }

    public void SetOutfit(OutfitData shown, bool isPurchasable)
    {
        (article, outfit, keyID, IsPurchasable, mIsFree) = (null, shown, shown.ID, isPurchasable, false);
        Locked = !shown.isOwned;
        _isEquipped = !Locked && shown.IsWearingOutfit(Mannequin.Instance);
        Begin();
    }

    public void OnSelected()
    {
        isChosen = true;
        _isEquipped = !Locked;
        _BuyButton.Object.SetActive(Locked && IsPurchasable);
        if (LockedOut) Refuse();
        UpdateUI();
    }

    public void OnDeSelected(bool equippedState)
    {
        isChosen = false;
        _isEquipped = equippedState;
        _BuyButton.Object.SetActive(false);
        UpdateUI();
    }

    /// <summary>Bound to the buy button.</summary>
    public void HandleOnBuyClicked() => OnBuyClicked.Raise(this);

    protected override void OnBegin()
    {
        foreach (var glint in backSparkles.GetAllInChildren<Tween>(includeInactive: true)) glint.StartDelay += Chance.Range(0, GlintPause);
    }

    protected override void OnRemoved() => LetGoOfPicture();

    private void Begin()
    {
        isChosen = IsEquipped;
        ShowBack(false);
        flipAnim.Play(forward: false);
        OnBuyClicked.Clear();
        _BuyButton.Object.SetActive(false);
        UpdateUI();
    }

    public sealed class BagColorInfo
    {
        public string _Id = "";
        public Color _Color;
    }

    public sealed class ArticleSizeInfo
    {
        public ArticleType _Type;
        public Vector2 _IconSize;
    }
}

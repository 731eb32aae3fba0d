namespace Ostrelle.Game;

/// <summary>
/// The store where one currency is changed for another: a shelf of the shop, and a screen by itself for whoever runs
/// short in the middle of something.
/// </summary>
public sealed class UiPurchase : GuiPanel
{
    /// <summary>While this preference exists, offers for developers are listed, too.</summary>
    private const string ShowsDebugItems = "ShowDebugIAPItems";

    /// <summary>Where the store begins.</summary>
    public static CurrencyType _SubTab;

    private static UiPurchase mShown;

    /// <summary>What the player couldn't pay: until he can, the store shows him only what helps.</summary>
    private static (CurrencyType Currency, int Price) mGoal;

    /// <summary>The store has gone from the screen.</summary>
    public readonly Signal OnClosed = new();

    public ShopShelves _Shelves;

    /// <summary>In the place of all shelves while something is missing.</summary>
    public ShortageShelf _Shortage;
    public UiPurchaseItem _TemplateWidget;

    /// <summary>For what costs nothing.</summary>
    public UiPurchaseItem _FreeTemplate;

    /// <summary>For the last of an odd number, which on a monitor has a row to itself.</summary>
    public UiPurchaseItem _LargeTemplate;

    /// <summary>The offer that is on stands above the shelves.</summary>
    public Table _GrandParentTable;

    /// <summary>What the player has, where no other bar tells it.</summary>
    public List<BalanceLabel> _Balances = [];

    private readonly List<CurrencyType> mPurchaseCategory = [];

    /// <summary>Leads to where a currency is sold, in the store that is open.</summary>
    /// <param name="spring">Glides there.</param>
    public static void ChangeSubTab(CurrencyType type, bool spring)
    {
        _SubTab = type;
        if (!mShown) return;
        mShown.TellMissing(UserData.pInstance);
        mShown._Shelves.Select(mShown.mPurchaseCategory.LastIndexOf(type), isSlow: spring);
    }

    /// <summary>Leads who can't pay a price to where he gets what is missing, and says how much that is.</summary>
    public static void SendForMore(CurrencyType missing, int price)
    {
        SaveFor(missing, price);
        if (mShown && mShown.isShown) ChangeSubTab(missing, spring: false);
        else UiShop.LoadStoreWithType(missing, spring: true);
    }

    /// <summary>The store says until it closes, or until there is enough, how much is missing for a price.</summary>
    public static void SaveFor(CurrencyType currency, int price)
    {
        mGoal = (currency, price);
        if (mShown && mShown.isShown) mShown.TellMissing(UserData.pInstance);
    }

    /// <summary>Bound to the back button of the store that stands by itself.</summary>
    public void OnBack() => Hide(true);

    protected override void OnWake()
    {
        base.OnWake();
        OnDidHide.Add(_ => OnClosed.Raise());
        _Shelves.OnSelected.Add(OnTabChange);
        UserData.AddListener(TellMissing);
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        UserData.RemoveListener(TellMissing);
        if (isShown) FriendManager.AreNotesInTheWay = false;
    }

    protected override void OnShown()
    {
        base.OnShown();
        mShown = this;
        if (_SubTab == CurrencyType.None) _SubTab = Money.Gold;
        if (mPurchaseCategory.Count == 0) Populate();
        // The store that stands by itself would hide what the banner opens, and from there a way leads to the shop, out of a match.
        if (UiShop.IsOpen) ShopSalePromoItem.ShowSalePromoBanner(_GrandParentTable);
        ChangeSubTab(_SubTab, spring: false);
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        if (isShown) (mGoal, FriendManager.AreNotesInTheWay) = (default, false);
    }

    /// <summary>Who asks for another currency than the missing one sees all shelves again.</summary>
    private void TellMissing(UserData user)
    {
        if (user is null) return;
        foreach (var balance in _Balances) balance.SaveFor(balance._Currency == mGoal.Currency ? mGoal.Price : 0);
        var missing = _SubTab == mGoal.Currency ? mGoal.Price - BalanceLabel.GetAmount(user, mGoal.Currency) : 0;
        _Shelves.Object.SetActive(missing <= 0);
        _Shortage.Object.SetActive(missing > 0);
        if (missing > 0) _Shortage.Tell(mGoal.Currency, missing, OffersOf(mGoal.Currency));
    }

    /// <summary>Notes about friends would hide what costs gold. The list may still glide while the store leaves.</summary>
    private void OnTabChange(int index) => FriendManager.AreNotesInTheWay = isShown && mPurchaseCategory[index] == Money.Gold;

    private void Populate()
    {
        foreach (var type in ZVStoreData.pCatalogue?._VirtualCurrencyTypes ?? [])
        {
            mPurchaseCategory.Add(type.GetUserDataCurrencyTypeFor());
            var shelf = _Shelves.Add(Localization.Get(type.ToString().ToLowerInvariant()).InCapitals());
            var offers = OffersOf(mPurchaseCategory[^1]);
            var best = offers.MaxBy(static offer => offer._ExtraOffer);
            foreach (var (i, offer) in offers.Index())
                (offer._Price == 0 ? _FreeTemplate : i % 2 == 0 && i == offers.Length - 1 ? _LargeTemplate : _TemplateWidget).CopyTo(shelf.Goods, offer, offer == best);
        }
    }

    private static ZVMarkeItem[] OffersOf(CurrencyType type) =>
        [.. ZVStoreData.pCatalogue?._MarketItems.Where(offer => offer._RewardingCurrencyType.GetUserDataCurrencyTypeFor() == type && IsListed(offer)) ?? []];

    /// <summary>Nothing is listed that leads nowhere, as a video without a network for it, or away from a match, as friends' gifts.</summary>
    private static bool IsListed(ZVMarkeItem offer) =>
        !offer._IsSaleItem && (!offer._DebugItem || Preferences.Has(ShowsDebugItems)) && offer._SpendingCurrencyType switch
        {
            StorePurchaseCurrencyType.Ads => TizoAdManager.HasVideos,
            StorePurchaseCurrencyType.Gift => UiShop.HasInstance() && UiShop.Instance.isShown,
            _ => true,
        };
}

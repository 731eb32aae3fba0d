namespace Ostrelle.Game;

/// <summary>Knows the timed offer that is on for this player, and when it ends.</summary>
public sealed class SalePromoManager : BaseBehaviour
{
    private const string Purchased = "SalePromoPurchased-";

    private static readonly DataFile<SalePromoData> file =
        new("SalePromoItems.xml", "SalePromoPanel : Failed to load sale data xml : {0}", "Failed to load : {0}\n{1}");

    private static SalePromoItemData mCurrentSalePromo;

    private float mElapsedTime;
    private long mTimeRemaining;

    /// <summary>Whether there is an offer, whenever that may have changed.</summary>
    public static readonly Signal<bool> OnSaleEvent = new();

    public static SalePromoManager pInstance { get; private set; }

    public static SalePromoData pSalePromoItems => file.Record;

    /// <summary>The offer that was last found to be on, or none.</summary>
    public static SalePromoItemData pSalePromoItem
    {
        get => mCurrentSalePromo;
        private set
        {
            if (mCurrentSalePromo == value) return;
            mCurrentSalePromo = value;
            if (value is not null && pInstance) pInstance.SetupItem(value);
        }
    }

    /// <summary>Whole seconds to the end of the offer.</summary>
    public long pTimeRemaining
    {
        get
        {
            if (mTimeRemaining == 0 && pSalePromoItem is { } item) SetupItem(item);
            return mTimeRemaining;
        }
    }

    /// <summary>Looks for the offer that is on now: the first of those that the player hasn't bought and that are meant for him.</summary>
    public static bool IsSalePromoAvailable()
    {
        pSalePromoItem = pSalePromoItems?.Items.Find(static item => !IsSalePromoPurchased(item._SaleId) && IsMeant(item) && item.IsOn(ServerTime.pCurrentTime));
        return pSalePromoItem is not null;
    }

    /// <summary>Subscribes and tells at once whether there is an offer.</summary>
    public static void AddListener(Action<bool> listener)
    {
        if (listener is null) return;
        OnSaleEvent.Add(listener);
        listener(IsSalePromoAvailable());
    }

    public static bool IsSalePromoPurchased(string itemID) => UserData.HasKey(Purchased + itemID);

    /// <summary>Notes that an offer was bought. Doesn't save the profile: its price and its goods do.</summary>
    public static void SalePromoPurchased(string itemID)
    {
        UserData.AddData(Purchased + itemID, 1);
        OnSaleEvent.Raise(IsSalePromoAvailable());
    }

    public void SetupItem(SalePromoItemData item) => mTimeRemaining = item.GetSecondsLeft(ServerTime.pCurrentTime);

    protected override void OnWake()
    {
        if (pInstance) Object.Destroy();
        else pInstance = this;
    }

    protected override void OnBegin()
    {
        file.OnSettled.Add(OnOffersRead);
        if (file.IsSettled) OnOffersRead();
        else file.Load();
    }

    /// <summary>The clock tells the end, and not the frames: the computer may have slept.</summary>
    protected override void OnFrame()
    {
        mElapsedTime += Clock.Delta;
        if (mElapsedTime < 1 || pSalePromoItem is not { } item) return;
        mElapsedTime = 0;
        SetupItem(item);
        if (!item.IsOn(ServerTime.pCurrentTime)) OnSaleEvent.Raise(IsSalePromoAvailable());
    }

    private static void OnOffersRead() => OnSaleEvent.Raise(IsSalePromoAvailable());

    private static bool IsMeant(SalePromoItemData item) => item._UserType switch
    {
        SalePromoItemData.TargetUserType.PaidUser => HasPaid,
        SalePromoItemData.TargetUserType.FreeUser => !HasPaid,
        _ => true,
    };

    private static bool HasPaid => UserData.GetInt(ZVPurchaseHistory.InAppPurchasedKey) > 0;
}

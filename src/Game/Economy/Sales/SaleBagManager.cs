namespace Ostrelle.Game;

/// <summary>Decides whether a closed bag is followed by the offer of another one for less.</summary>
public static class SaleBagManager
{
    private const string COLLECTED_FIRST_FREEBAG_KEY = "CollectedFirstFreeBag";

    private static readonly DataFile<SaleBagData> file = new("SaleBagData.xml", "Failed to load sale data , for path{0}. Retrying again..", "Failed to load : {0}\n{1}");

    private static bool mDidPurchaseBag;

    public static bool pIsReady => file.Record is not null;

    /// <summary>None, with an error in the log, before the data file has been read.</summary>
    public static SaleBagData pSaleData
    {
        get
        {
            if (!pIsReady) ZVDebug.LogError("Sale data isn't initialized yet, initialize before accessing!!");
            return file.Record;
        }
    }

    public static void Init() => file.Load();

    /// <summary>Whether an offer follows a bag that is being put away.</summary>
    public static bool CanShow(string inBag)
    {
        var isWanted = pSaleData is { } data && Chance.Inclusive(1, 100) <= data._RuleSet._UIAppearanceProbability;
        if (mDidPurchaseBag) return mDidPurchaseBag = false;
        if (inBag == BagManager.BagID_Free && !Preferences.Has(COLLECTED_FIRST_FREEBAG_KEY))
        {
            Preferences.Set(COLLECTED_FIRST_FREEBAG_KEY, 1);
            Preferences.Save();
            return false;
        }
        return isWanted && TutorialManager.IsTutorialComplete("TutorialvsBot");
    }

    /// <summary>The bag to offer after another, or the empty text.</summary>
    public static string GetBagByChance(string inPrecededBag) => pSaleData?.GetBagByChanceForPrecededBag(inPrecededBag) ?? "";

    /// <summary>The bag that follows was paid for just now: no further offer.</summary>
    public static void OnOfferPurchased() => mDidPurchaseBag = true;

    public static int GetOriginalValueFor(string id) => pSaleData?.GetSaleDataFor(id)?._OriginalValue ?? 0;

    public static int GetDiscountValueFor(string id) => pSaleData?.GetSaleDataFor(id)?._Discount ?? 0;

    public static int GetValueAfterDiscountFor(string id) => pSaleData?.GetSaleDataFor(id)?.PriceAfterDiscount ?? 0;
}

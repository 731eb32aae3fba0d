namespace Ostrelle.Game;

/// <summary>Decides whether a closed bag is followed by the offer of another one for less.</summary>
public static class SaleBagManager
{
    private const string COLLECTED_FIRST_FREEBAG_KEY = "CollectedFirstFreeBag";

    private static readonly DataFile<SaleBagData> file = new("SaleBagData.xml", "Failed to load sale data , for path{0}. Retrying again..", "Failed to load : {0}\n{1}");

    private static bool mDidPurchaseBag;

    /// <summary>It was decided what follows the bag that is on the screen: whoever asks again gets the same answer.</summary>
    private static bool isDecided;

    /// <summary>None if nothing follows.</summary>
    private static SaleData offer;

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

    public static void Init()
    {
        file.Load();
        UiRewardsBagScreen.OnOpenBagPanelClosed.AddOnce(OnBagClosed);
        UiSaleBagOffer.OnSuccesfullyPurchased.AddOnce(OnOfferPurchased);
    }

    /// <summary>Whether an offer follows the bag that is being put away.</summary>
    public static bool CanShow(string inBag)
    {
        if (!isDecided) offer = Decide(inBag);
        isDecided = true;
        return offer is not null;
    }

    /// <summary>Offers another bag for less. Whoever waits for the player's answer gets one even if there is nothing to offer.</summary>
    public static void HandleOnBagClosed(string inClosedBag)
    {
        if (!CanShow(inClosedBag)) UiSaleBagOffer.OnSkipOffer.Raise();
        else
        {
            var sale = offer;
            GuiManager.Open<UiSaleBagOffer>(UiSaleBagOffer._BundlePath, panel => panel.Fill(sale), onFailed: UiSaleBagOffer.OnSkipOffer.Raise);
        }
    }

    /// <summary>The bag to offer after another, or the empty text.</summary>
    public static string GetBagByChance(string inPrecededBag) => pSaleData?.GetBagByChanceForPrecededBag(inPrecededBag) ?? "";

    /// <summary>The very first free bag and one that was just bought are followed by nothing, and nobody is offered what he can't pay.</summary>
    private static SaleData Decide(string bag)
    {
        var isDrawn = pSaleData is { } data && Chance.Inclusive(1, 100) <= data._RuleSet._UIAppearanceProbability;
        if (mDidPurchaseBag)
        {
            mDidPurchaseBag = false;
            return null;
        }
        if (bag == BagManager.BagID_Free && !Preferences.Has(COLLECTED_FIRST_FREEBAG_KEY))
        {
            Preferences.Set(COLLECTED_FIRST_FREEBAG_KEY, 1);
            Preferences.Save();
            return null;
        }
        return isDrawn && TutorialManager.IsTutorialComplete("TutorialvsBot") && UIBagController.pQueueOfBagsLength < 2
            && GetBagByChance(bag) is { Length: > 0 } next && pSaleData.GetSaleDataFor(next) is { } sale && sale.PriceAfterDiscount <= UserData.pInstance.HardCurrency
            ? sale : null;
    }

    /// <summary>The bag that follows was paid for just now: no further offer.</summary>
    private static void OnOfferPurchased() => mDidPurchaseBag = true;

    private static void OnBagClosed(string bag) => isDecided = false;
}

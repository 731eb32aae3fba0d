/*
 * Shows the energy balance and offers more: a full refill for gold, a pack from the store or a
 * video. OnBegin subscribes to the signals of EnergyManager, and OnShown fills in by hand what
 * would otherwise wait for the next signal. OnEnergyUpdate decides for each balance which buttons
 * and texts appear, and has OfferRefill price the refill anew. A click on an offer pays through
 * Buy, which leads a player short of gold to the store. Both countdowns write to one timer label
 * and share shownSeconds.
 */
using System.Globalization;

namespace Ostrelle.Game;

/// <summary>Tells how much energy there is and when more comes, and sells some to whoever doesn't want to wait: all of it, or enough for another try.</summary>
public sealed partial class LivesRefillPanel : GuiSingleton<LivesRefillPanel>
{
    private const string Template = "buylives.gpak/Panel - BuyLives";

    public Label _CurrentLivesLabel;
    public ProgressBar _CurrentLivesBar;
    public Label _RefillingTimerLabel;
    public string _DefaultRefillingTimerTxt = "refillsIn";

    /// <summary>Stands for the number while nothing is spent.</summary>
    public string _UnlimitedText = "unlimited";
    public SceneObject _UnlimitedSprite;

    /// <summary>What there will be after a refill, and its price.</summary>
    public Label _FullLivesLabel;
    public Label _FullLivesCostLabel;
    public ZVWidget _FullLivesBtn;

    /// <summary>The store's smallest offer.</summary>
    public SceneObject _Pack;
    public Label _PackLabel;
    public Label _PackCostLabel;

    /// <summary>Stand in the place of the offers for whoever needs none.</summary>
    public SceneObject _FullText;
    public SceneObject _PlayOn;

    /// <summary>A video for a little energy.</summary>
    public Button _WatchAd;

    /// <summary>Friends help, too, but not in the middle of a match.</summary>
    public Button _AskFriends;

    /// <summary>
    /// Replaced by OfferRefill at each balance update, so a click pays the price that is on the
    /// label.
    /// </summary>
    private Purchase refill;
    private Purchase pack;

    /// <summary>One is enough to go on, and a second click would buy another.</summary>
    private bool hasPack;
    /// <summary>
    /// The last price found. It is 0 until OfferRefill finds one, and outlives a balance that no
    /// range covers.
    /// </summary>
    private int mFullRefillCost;
    /// <summary>
    /// The second last written to the timer. Both countdowns stop at 0, so -1 lets the first one
    /// through.
    /// </summary>
    private int shownSeconds = -1;

    /// <summary>
    /// Its uses here don't check for null, so the energy must be there before the panel opens.
    /// </summary>
    private static EnergyManager Energy => PlayerIOManager.Energy;

    public static void ShowEnergyPanel()
    {
        if (GuiManager.HasInstance()) GuiManager.Open<LivesRefillPanel>(Template, parent: GuiManager.Instance._StatePanels.Object, name: "BuyLives");
    }

    public static void HideEnergyPanel()
    {
        if (HasInstance()) Instance.Hide(true);
    }

    public void OnCloseButtonClick() => Hide(true);

    /// <summary>
    /// Energy may have come back since the button was drawn, so fullness is asked again before any
    /// gold is spent.
    /// </summary>
    public void OnRefillFullLiveClick()
    {
        if (!Energy.pHasFullEnergy) Buy(refill);
    }

    /// <summary>
    /// Needs a pack; without one OnEnergyUpdate keeps the button hidden. hasPack changes only after
    /// the payment, so the buttons are worked out once more by hand.
    /// </summary>
    public void OnPackClick()
    {
        if (!Buy(pack)) return;
        hasPack = true;
        Report(pack.Price);
        OnEnergyUpdate(Energy.EnergyCount, Energy.MaxEnergy);
    }

    public void OnFreeLiveClick()
    {
        if (ConnectivityMonitor.pIsInternetAvailable) TizoAdManager.ShowRewardAds(VideoRewardTypes.Energy, HandleOnVideoEnd, "EnergyPanel");
        else GuiManager.ShowNoInternetPopUp();
    }

    protected override void OnBegin()
    {
        Energy.OnEnergyUpdate.Add(OnEnergyUpdate);
        Energy.EnergyRefillCountdown.Add(HandleOnRefillingEnergy);
        Energy.UnlimitedEnergyCountdown.Add(HandleUnlimitedEnergy);
        Energy.OnEnergyAdButtonStatus.Add(ShowVideo);
    }

    /// <summary>
    /// OfferPack comes before OnEnergyUpdate, which reads pack and hasPack to choose the buttons.
    /// The last call makes EnergyManager raise the signal that ShowVideo answers.
    /// </summary>
    protected override void OnShown()
    {
        base.OnShown();
        _FullLivesLabel.Text = string.Create(CultureInfo.InvariantCulture, $"{Energy.MaxEnergy}/{Energy.MaxEnergy}");
        OfferPack();
        _AskFriends.Object.SetActive(GraskFSM.pInstance && GraskFSM.pInstance.current.name is States.MainMenu or States.CareerMap);
        OnEnergyUpdate(Energy.EnergyCount, Energy.MaxEnergy);
        if (!Energy.pIsUnlimitedEnergyOn) HandleOnRefillingEnergy(Energy.pNextRefillTimeLeft);
        Energy.CheckVideoAdButtonStatus();
    }

    /// <summary>
    /// True only for a finished payment. A player who is too poor is sent to the store with the
    /// price, and gets false.
    /// </summary>
    private static bool Buy(Purchase goods)
    {
        var result = goods.Pay();
        if (result == Purchase.Result.TooPoor) PurchaseManager.Instance.ShowPurchaseUI(Money.Gold, null, goods.Price);
        return result == Purchase.Result.Paid;
    }

    private void OfferPack()
    {
        // The cheapest offer that gives energy for hard currency, or null if there is no catalogue
        // or no such offer.
        var offer = ZVStoreData.pCatalogue?._MarketItems
            .Where(static offer => offer is { _RewardingCurrencyType: StorePurchaseCurrencyType.Energy, _SpendingCurrencyType: StorePurchaseCurrencyType.HardCurrency }).MinBy(static offer => offer._Price);
        (pack, hasPack) = (offer?.MakePurchase(), false);
        if (pack is null) return;
        _PackLabel.Text = string.Create(CultureInfo.InvariantCulture, $"+{offer._RewardCount}");
        _PackCostLabel.Text = pack.Price.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>The less energy is left, the more a refill costs. Some may come while the panel is open, by itself or from the store.</summary>
    private void OfferRefill(int balance)
    {
        // With ranges 0–5 for 30 and 6–19 for 20, a balance of 3 costs 30 and one of 8 costs 20. A
        // balance of 20 fits neither and keeps the price found before, or takes the last in the
        // list if there was none.
        var prices = Energy._FullRefillValues;
        var price = prices.FirstOrDefault(range => range._EnergyRange.IsInRange(balance)) ?? (mFullRefillCost == 0 ? prices.LastOrDefault() : null);
        if (price is not null) mFullRefillCost = price._Cost;
        refill = new Purchase(Money.Gold, mFullRefillCost, FillUp);
        _FullLivesCostLabel.Text = mFullRefillCost.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// What the refill purchase delivers. Adding the energy raises OnEnergyUpdate, so the panel
    /// redraws without a call here.
    /// </summary>
    private void FillUp()
    {
        Energy.SetToFullEnergy();
        Report(mFullRefillCost);
    }

    private static void Report(int price) =>
        ZVAnalyticsManager.SendCustomEvent(ZVAnalyticEventsData.pInstance._SoftPurchaseEvent, new Dictionary<string, object> { ["livesRefill"] = price });

    private void OnEnergyUpdate(int balance, int maximum)
    {
        var (isUnlimited, isFull) = (Energy.pIsUnlimitedEnergyOn, balance >= maximum);
        _UnlimitedSprite.SetActive(isUnlimited);
        _CurrentLivesLabel.Text = isUnlimited ? Localization.Get(_UnlimitedText) : string.Create(CultureInfo.InvariantCulture, $"{balance}/{maximum}");
        // Without the cast 7 of 20 would divide to 0 instead of 0.35.
        _CurrentLivesBar.Value = (float)balance / maximum;
        _RefillingTimerLabel.Object.SetActive(isUnlimited || !isFull);
        _FullLivesBtn.SetDisabled(isFull);
        _FullLivesBtn.Object.SetActive(!isUnlimited && !isFull);
        _FullText.SetActive(!isUnlimited && isFull);
        _PlayOn.SetActive(isUnlimited || isFull || hasPack);
        // Must come before the pack is shown or hidden, since that compares with the new refill
        // price: a pack for 10 appears beside a refill for 30, but not beside one for 10. A
        // missing pack compares as false and stays hidden.
        OfferRefill(balance);
        // With little missing a full refill costs no more.
        _Pack.SetActive(!isUnlimited && !isFull && !hasPack && pack?.Price < refill.Price);
    }

    /// <summary>
    /// Called in each frame of a countdown, but writes only when the whole second changes. Rounding
    /// up keeps 0 for the very end: 124.3 seconds left become 125, passed to the text as 2 minutes
    /// and 5 seconds.
    /// </summary>
    private void HandleOnRefillingEnergy(double secondsLeft)
    {
        var seconds = Math.Max(0, (int)Math.Ceiling(secondsLeft));
        if (seconds == shownSeconds) return;
        shownSeconds = seconds;
        _RefillingTimerLabel.Text = string.Format(
            CultureInfo.InvariantCulture, Localization.Get(_DefaultRefillingTimerTxt), $"+{Energy._RecoverEnergyCount}", seconds / 60, seconds % 60);
    }

    private void HandleUnlimitedEnergy(double secondsLeft)
    {
        var seconds = Math.Max(0, (int)Math.Ceiling(secondsLeft));
        if (seconds == shownSeconds) return;
        shownSeconds = seconds;
        _RefillingTimerLabel.Text = TimeUtilities.GetTimerString((long)seconds);
    }

    /// <summary>
    /// EnergyManager allows it while energy is missing, none is unlimited and the day's limit isn't
    /// reached; a video must also be at hand.
    /// </summary>
    private void ShowVideo(bool isAllowed) => _WatchAd.Object.SetActive(isAllowed && TizoAdManager.HasVideos);

    /// <summary>
    /// Only a video watched to its end counts. The energy is added by the popup's callback, with
    /// the amount read here, so the number shown and the number given agree.
    /// </summary>
    private static void HandleOnVideoEnd(object sender, AdState state)
    {
        if (state != AdState.AdCloseFinish) return;
        var amount = ZVAdManager.GetRewardValueForType(VideoRewardTypes.Energy);
        GuiManager.Instance._VideoRewardPopupPanel.ShowRewardPopup(
            VideoRewardTypes.Energy, amount, ZVAdManager.pVideoRewardsText, () => EnergyManager.AddEnergyViaAd(amount));
    }
}

/*
 * Passes requests for advertisements on to the adapter of the network they name, through static
 * methods that work on one current instance. Init replaces that instance and loads its data, from
 * which the adapters are created when the internet is available. Show requests go through Serve,
 * which calls the adapter or reports AdFailedToLoad to the handler at once. The calls that hide,
 * destroy or query an advertisement skip those checks and do nothing, or answer false, where there
 * is no adapter.
 */
namespace Ostrelle.Game;

/// <summary>
/// The game's one door to advertising. Its data file names the networks and says what a video is worth; each request
/// goes to the adapter of its network, and fails at once where there is none.
/// </summary>
public sealed partial class ZVAdManager
{
    public const string AdsCountInSessionKey = "AdsCountInSession";
    public const string AdsCountInDayKey = "AdsCountInDay";
    public const string LastInterstialTimeStampKey = "LastInterstialsTime";

    private const string FileName = "AdsData.xml";

    /// <summary>
    /// Null until Init has run. Loaded data is taken only by the instance that stands here.
    /// </summary>
    private static ZVAdManager mInstance;

    /// <summary>
    /// Keyed by the name of the AdsProvider value; whoever adds or looks up an adapter must use the
    /// same form.
    /// </summary>
    private readonly Dictionary<string, iAds> mAdapters = [];
    private ZVAdsData mData;
    /// <summary>
    /// Set once CreateAdapters has gone through the networks, even if none of them suited the
    /// platform. It stays false after an offline start, which lets the return of the internet call
    /// Init again.
    /// </summary>
    private bool mInitialised;

    /// <summary>
    /// Compared with the session limit by CanShowInterstitals: with a limit of 3, the third one
    /// watched closes the door. Neither count matters when the daily limit is 0.
    /// </summary>
    public static int pAdsWatchedInSession { get; set; }

    public static int pAdsWatchedInDay { get; set; }

    /// <summary>The load is over, with or without data.</summary>
    public static bool pIsReady { get; private set; }

    /// <summary>The message of the popup that thanks for watching.</summary>
    public static string pVideoRewardsText => "thanks_for_watching";

    /// <summary>Starts over with a new service.</summary>
    public static void Init()
    {
        // The old instance must be taken off the signal, or it would go on answering changes of
        // the connection and could start yet another service.
        if (mInstance is not null) ConnectivityMonitor.OnInternetStateChange.Remove(mInstance.OnInternetStateChange);
        // Has to be in place before LoadData, because OnDataLoaded drops the result of an instance
        // that isn't the current one.
        mInstance = new ZVAdManager();
        ConnectivityMonitor.OnInternetStateChange.Add(mInstance.OnInternetStateChange);
        mInstance.LoadData();
    }

    /// <summary>Asks every network to get advertisements ready.</summary>
    public static void FetchAds()
    {
        if (mInstance is null) return;
        foreach (var adapter in mInstance.mAdapters.Values) adapter.FetchAds();
    }

    public static void ShowBannerAd(AdsProvider provider, AdStateHandler handler, object anchor) =>
        Serve(provider, handler, ads => ads.ShowBannerAd(anchor, handler));

    public static void ShowInterstitialAd(AdsProvider provider, AdStateHandler handler, object anchor) =>
        Serve(provider, handler, ads => ads.ShowInterstitialAd(anchor, handler));

    public static void ShowVideoAd(AdsProvider provider, AdStateHandler handler, object anchor) =>
        Serve(provider, handler, ads => ads.ShowVideoAd(handler));

    /// <summary>
    /// The limit is checked before the placement, and only once an adapter is known to exist.
    /// ReachedMaxLimit therefore also covers interstitials that are switched off or not due yet in
    /// this session, and NotEnabled a placement that is missing, disabled or without an id.
    /// </summary>
    public static void ShowPlacementAd(AdsProvider provider, AdStateHandler handler, AdsPlacementType placement) =>
        Serve(provider, handler, ads =>
        {
            var id = GetPlacementId(placement);
            if (!CanShowInterstitals()) handler?.Invoke(null, AdState.ReachedMaxLimit);
            else if (id.Length == 0) handler?.Invoke(null, AdState.NotEnabled);
            else ads.ShowPlacementAd(id, handler);
        });

    public static void ShowRewardAd(
        VideoRewardTypes type, AdsProvider provider, AdStateHandler handler, RewardHanlder rewardHandler, bool showNativeRewardMessage)
    {
        // A reward that is unknown or switched off ends in the same state as a missing network, so
        // the handler can't tell them apart.
        if (IsRewardsEnabled(type)) Serve(provider, handler, ads => ads.ShowRewardVideo("", handler, rewardHandler, showNativeRewardMessage));
        else handler?.Invoke(null, AdState.AdFailedToLoad);
    }

    public static void ShowOfferwall(string currencyName, AdsProvider provider, AdStateHandler handler, RewardHanlder rewardHandler) =>
        Serve(provider, handler, ads => ads.ShowOfferwall(currencyName, handler, rewardHandler));

    public static void HideBannedAd(AdsProvider provider) => GetAdapter(provider)?.HideBannerAd();

    public static void DestroyBannerAd(AdsProvider provider) => GetAdapter(provider)?.DestroyBanner();

    public static void DestroyInterstatialAd(AdsProvider provider) => GetAdapter(provider)?.DestroyInterstitial();

    public static bool IsAdLoaded(AdsProvider provider, AdType type) => GetAdapter(provider)?.IsAdLoaded(type) ?? false;

    public static bool IsAdsAvailable(AdsProvider provider, AdType type) => GetAdapter(provider)?.IsAdAvailable(type) ?? false;

    /// <summary>Puts a network in for one that the game has no adapter for.</summary>
    internal static void Register(AdsProvider provider, iAds adapter) => mInstance.mAdapters[provider.ToString()] = adapter;

    /// <summary>
    /// Null both before Init and for a network without an adapter.
    /// </summary>
    private static iAds GetAdapter(AdsProvider provider) => mInstance?.mAdapters.GetValueOrDefault(provider.ToString());

    /// <summary>
    /// The handler may be null. On failure it is called before this method returns, with null as
    /// its first argument.
    /// </summary>
    private static void Serve(AdsProvider provider, AdStateHandler handler, Action<iAds> show)
    {
        if (CanShow(provider)) show(GetAdapter(provider));
        else handler?.Invoke(null, AdState.AdFailedToLoad);
    }

    private static bool CanShow(AdsProvider provider)
    {
        // The order matters: the instance is tested before its adapters, and only the first
        // obstacle is logged.
        var obstacle = !ConnectivityMonitor.pIsInternetAvailable ? "No internet connection"
            : mInstance is null ? "Ads manager instance is not found "
            : GetAdapter(provider) is null ? provider + "Ad provider is not added, please check the key"
            : null;
        if (obstacle is not null) Log.Message(obstacle);
        return obstacle is null;
    }
}

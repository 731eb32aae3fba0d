/*
 * Routes each request for an advertisement to the adapter of its network, and answers the caller
 * itself when that can't be done. Init waits for the data file and the connection; CreateAdapters
 * then fills mAdapters from the data a single time. The show methods hand their call as a lambda
 * to Serve, which runs it only with internet and an adapter present. Hiding, destroying and asking
 * skip that test and go straight to the adapter; where there is none they do nothing or answer
 * false.
 */
namespace Ostrelle.Game;

/// <summary>
/// The game's one door to advertising. Its data file names the networks and says what a video is worth; each request
/// goes to the adapter of its network, and fails at once where there is none.
/// </summary>
public static partial class ZVAdManager
{
    public const string AdsCountInSessionKey = "AdsCountInSession";
    public const string AdsCountInDayKey = "AdsCountInDay";
    public const string LastInterstialTimeStampKey = "LastInterstialsTime";

    private static readonly Dictionary<AdsProvider, iAds> mAdapters = [];
    /// <summary>
    /// Set only at the end of CreateAdapters, so that a run that stopped early can be repeated and
    /// a finished one can't.
    /// </summary>
    private static bool mInitialised;

    public static int pAdsWatchedInSession { get; set; }

    public static int pAdsWatchedInDay { get; set; }

    /// <summary>Reading the data has come to its end, with or without any.</summary>
    public static bool pIsReady => file.IsSettled;

    /// <summary>The message of the popup that thanks for watching.</summary>
    public static string pVideoRewardsText => "thanks_for_watching";

    /// <summary>Brings the networks up as soon as there are data and the internet.</summary>
    public static void Init()
    {
        // Subscribing comes before Load, so that a load which settles at once is still heard.
        file.OnSettled.AddOnce(CreateAdapters);
        ConnectivityMonitor.OnInternetStateChange.AddOnce(OnInternetStateChange);
        if (file.IsSettled) CreateAdapters();
        else file.Load();
    }

    /// <summary>Asks every network to get advertisements ready.</summary>
    public static void FetchAds()
    {
        foreach (var adapter in mAdapters.Values) adapter.FetchAds();
    }

    public static void ShowBannerAd(AdsProvider provider, AdStateHandler handler, object anchor) =>
        Serve(provider, handler, ads => ads.ShowBannerAd(anchor, handler));

    public static void ShowInterstitialAd(AdsProvider provider, AdStateHandler handler, object anchor) =>
        Serve(provider, handler, ads => ads.ShowInterstitialAd(anchor, handler));

    public static void ShowVideoAd(AdsProvider provider, AdStateHandler handler, object anchor) =>
        Serve(provider, handler, ads => ads.ShowVideoAd(handler));

    public static void ShowPlacementAd(AdsProvider provider, AdStateHandler handler, AdsPlacementType placement) =>
        Serve(provider, handler, ads =>
        {
            // Runs only once Serve has let the request through. The limit is tested before the id,
            // so a placement without an id answers ReachedMaxLimit while interstitials may not be
            // shown, and NotEnabled otherwise.
            var id = GetPlacementId(placement);
            if (!CanShowInterstitals()) handler?.Invoke(null, AdState.ReachedMaxLimit);
            else if (id.Length == 0) handler?.Invoke(null, AdState.NotEnabled);
            else ads.ShowPlacementAd(id, handler);
        });

    public static void ShowRewardAd(
        VideoRewardTypes type, AdsProvider provider, AdStateHandler handler, RewardHanlder rewardHandler, bool showNativeRewardMessage)
    {
        // A reward that is switched off answers with the same state as a missing network, so the
        // caller can't tell the two apart.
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

    public static bool HasAdapter(AdsProvider provider) => mAdapters.ContainsKey(provider);

    /// <summary>Puts a network in for one that the game has no adapter for.</summary>
    internal static void Register(AdsProvider provider, iAds adapter) => mAdapters[provider] = adapter;

    private static iAds GetAdapter(AdsProvider provider) => mAdapters.GetValueOrDefault(provider);

    /// <summary>
    /// Calls either show or handler, not both; after show the answer is up to the adapter. The
    /// handler may be null.
    /// </summary>
    private static void Serve(AdsProvider provider, AdStateHandler handler, Action<iAds> show)
    {
        if (CanShow(provider)) show(GetAdapter(provider));
        else handler?.Invoke(null, AdState.AdFailedToLoad);
    }

    private static bool CanShow(AdsProvider provider)
    {
        if (!ConnectivityMonitor.pIsInternetAvailable) Log.Message("No internet connection");
        else if (mAdapters.ContainsKey(provider)) return true;
        else Log.Message(provider + "Ad provider is not added, please check the key");
        return false;
    }

    private static void CreateAdapters()
    {
        // Reached from Init, when the data settle and when the connection changes. After a start
        // without internet the settled file gets no further than this line; the change to online
        // calls again and gets through.
        if (mInitialised || !ConnectivityMonitor.pIsInternetAvailable || GetAdsData() is not { } data) return;
        foreach (var network in data.AdsProviderInfo)
            if (network.AdsProviderData.Find(static keys => keys.Platform == PlatformUtilities.GetCurrentPlatform()) is { } keys)
                CreateAdapter(network.AdsProvider, keys);
        mInitialised = true;
    }

    private static void CreateAdapter(AdsProvider provider, ZVAdsProviderData keys)
    {
        // These three get a NoAds. Any other network is logged and left out, so Serve answers
        // AdFailedToLoad for it unless Register has put an adapter in.
        if (provider is not (AdsProvider.Provider0 or AdsProvider.Provider4 or AdsProvider.Provider5))
        {
            ZVDebug.LogError("There is no adapter for the ad network " + provider, Mask.Ads);
            return;
        }
        var adapter = new NoAds();
        adapter.Init(keys.AppId, keys.Key);
        // The first adapter of a network stays, also one that came through Register before; a
        // second entry is only logged.
        if (!mAdapters.TryAdd(provider, adapter))
            ZVDebug.LogError("Ad manager is already in the dictionary , Please check the Key :" + provider, Mask.Ads);
    }

    /// <summary>
    /// The argument isn't needed: CreateAdapters asks the monitor itself, and a lost connection
    /// ends at its first test.
    /// </summary>
    private static void OnInternetStateChange(bool isAvailable) => CreateAdapters();
}

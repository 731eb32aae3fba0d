/*
 * Gives ZVAdManager one shape for all networks. Its CreateAdapter calls Init with the keys before
 * the adapter can be reached, and outcomes come back through the handlers passed to the show
 * methods.
 */
namespace Ostrelle.Game;

/// <summary>One advertising network. It tells the outcome of every request to show something once.</summary>
public interface iAds
{
    void Init(string appId, string key);

    bool IsAdLoaded(AdType type);

    void ShowBannerAd(object anchor, AdStateHandler handler);

    void ShowVideoAd(AdStateHandler handler);

    void ShowInterstitialAd(object anchor, AdStateHandler handler);

    /// <summary>
    /// ZVAdManager passes no empty id, and calls only while interstitials may be shown.
    /// </summary>
    void ShowPlacementAd(string placementId, AdStateHandler handler);

    void ShowRewardVideo(string currencyName, AdStateHandler handler, RewardHanlder rewardHandler, bool showNativeRewardMessage);

    void ShowOfferwall(string currencyName, AdStateHandler handler, RewardHanlder rewardHandler);

    void HideBannerAd();

    void DestroyBanner();

    void DestroyInterstitial();

    void FetchAds();

    bool IsAdAvailable(AdType type);
}

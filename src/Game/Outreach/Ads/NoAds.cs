/*
 * Implements iAds with empty bodies and constant answers; it keeps no state, so its methods may be
 * called in any order.
 */
namespace Ostrelle.Game;

/// <summary>Stands for a network that has nothing to show, and therefore never answers.</summary>
public sealed class NoAds : iAds
{
    public void Init(string appId, string key) { }

    public bool IsAdLoaded(AdType type) => false;

    public void ShowBannerAd(object anchor, AdStateHandler handler) { }

    public void ShowVideoAd(AdStateHandler handler) { }

    public void ShowInterstitialAd(object anchor, AdStateHandler handler) { }

    public void ShowPlacementAd(string placementId, AdStateHandler handler) { }

    /// <summary>
    /// Drops both handlers uncalled, so whatever a caller does only in them, such as granting the
    /// reward or playing on, doesn't happen.
    /// </summary>
    public void ShowRewardVideo(string currencyName, AdStateHandler handler, RewardHanlder rewardHandler, bool showNativeRewardMessage) { }

    public void ShowOfferwall(string currencyName, AdStateHandler handler, RewardHanlder rewardHandler) { }

    public void HideBannerAd() { }

    public void DestroyBanner() { }

    public void DestroyInterstitial() { }

    public void FetchAds() { }

    public bool IsAdAvailable(AdType type) => false;
}

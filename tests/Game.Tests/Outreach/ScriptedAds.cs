/*
 * Answers each request to show an advertisement with AdCloseFinish, before the call returns, so
 * tests need not wait for the network. It reports every type as loaded and available, which leaves
 * the limits and turns to the ad managers under test.
 */
namespace Ostrelle.Game.Tests;

/// <summary>A network whose advertisements are all seen to their end.</summary>
internal sealed class ScriptedAds : iAds
{
    public void Init(string appId, string key) { }

    public bool IsAdLoaded(AdType type) => true;

    public void ShowBannerAd(object anchor, AdStateHandler handler) => Finish(handler);

    public void ShowVideoAd(AdStateHandler handler) => Finish(handler);

    public void ShowInterstitialAd(object anchor, AdStateHandler handler) => Finish(handler);

    public void ShowPlacementAd(string placementId, AdStateHandler handler) => Finish(handler);

    /// <summary>
    /// Only the state is reported; rewardHandler is not called, so a reward can't come from here.
    /// </summary>
    public void ShowRewardVideo(string currencyName, AdStateHandler handler, RewardHanlder rewardHandler, bool showNativeRewardMessage) => Finish(handler);

    public void ShowOfferwall(string currencyName, AdStateHandler handler, RewardHanlder rewardHandler) => Finish(handler);

    public void HideBannerAd() { }

    public void DestroyBanner() { }

    public void DestroyInterstitial() { }

    public void FetchAds() { }

    public bool IsAdAvailable(AdType type) => true;

    /// <summary>
    /// A request without a handler is allowed and goes unanswered.
    /// </summary>
    private void Finish(AdStateHandler handler) => handler?.Invoke(this, AdState.AdCloseFinish);
}

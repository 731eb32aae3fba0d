namespace Ostrelle.Game;

/// <summary>
/// The rules by which the game shows advertisements: videos that the player asks for, against a reward and so many a day;
/// and interstitials at every n-th moment of a kind, never for those who have paid.
/// </summary>
public static partial class TizoAdManager
{
    private const AdsProvider Network = AdsProvider.Provider3;

    /// <summary>Without a network no screen offers a video.</summary>
    public static bool HasVideos => ZVAdManager.HasAdapter(Network);

    /// <summary>
    /// Asks for a video. The callback hears once how it ended; with <see cref="AdState.AdCloseFinish"/> it grants the reward.
    /// </summary>
    /// <param name="panelName">The screen that asks.</param>
    public static void ShowRewardAds(VideoRewardTypes type, AdStateHandler callback, string panelName)
    {
        ZVDebug.Log(Mask.Ads, $"{panelName} asks for a video with {type}");
        var videos = DailyVideos.For(type);
        if (videos is not null && videos.IsLimitReached(ZVAdManager.GetMaxRewardsAdsPerDay(type)))
        {
            callback?.Invoke(null, AdState.ReachedMaxLimit);
            return;
        }
        var wasMuted = AudioController.MusicMuted;
        ZVAdManager.ShowRewardAd(type, Network, OnEnd, rewardHandler: null, showNativeRewardMessage: false);

        void OnEnd(object sender, AdState state)
        {
            // A network's player may switch the music on again.
            if (wasMuted) AudioController.MusicMuted = true;
            if (state == AdState.AdCloseFinish) videos?.Count();
            callback?.Invoke(sender, state);
        }
    }
}

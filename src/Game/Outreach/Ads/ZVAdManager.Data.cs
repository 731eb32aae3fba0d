namespace Ostrelle.Game;

/// <summary>The data file, and the figures that the game takes from it. Without data there is no reward and no limit to reach.</summary>
public static partial class ZVAdManager
{
    private static readonly DataFile<ZVAdsData> file =
        new("AdsData.xml", "Failed to load the ads data xml{0}", "Failed to load : {0}\n{1}");

    public static ZVAdsData GetAdsData() => file.Record;

    public static int GetRewardValueForType(VideoRewardTypes type) => GetReward(type)?.RewardAmount ?? 0;

    /// <summary>How many videos of a kind a player may watch in a day; who has paid gets a figure of his own.</summary>
    public static int GetMaxRewardsAdsPerDay(VideoRewardTypes type) => GetReward(type) is not { } reward ? 0
        : UserData.GetInt("InAppPurchased") >= 1 ? reward.MaxAdsPerDayPaying
        : reward.MaxAdsPerDayNonPaying;

    public static bool IsRewardsEnabled(VideoRewardTypes type) => GetReward(type)?.IsEnabled ?? false;

    public static int GetInterstitialsFrequency(AdsPlacementType placement) => GetPlacement(placement)?.Frequency ?? 0;

    public static string GetPlacementId(AdsPlacementType placement) => GetPlacement(placement)?.PlacementId ?? "";

    public static int GetMinLevelToShowInterstitials() =>
        file.Record is { Placements.Count: > 0 } data ? data.MinLevelToShowInterstitials : -1;

    public static bool CanShowInterstitals()
    {
        if (file.Record is not { InsterstitialStatus: true } data) return false;
        if (UserData.IsReady && UserData.pInstance.SessionCount <= data.SessionToStartShowing) return false;
        return data.MaxInterstialsPerDay == 0
            || (pAdsWatchedInSession < data.MaxInterstialsPerSession && pAdsWatchedInDay < data.MaxInterstialsPerDay);
    }

    private static ZVVideoRewards GetReward(VideoRewardTypes type) => file.Record?.RewardAdsInfo?.VideoRewards.Find(reward => reward.RewardType == type);

    /// <summary>None for one that is switched off.</summary>
    private static ZVAdsPlacementInfo GetPlacement(AdsPlacementType type) =>
        file.Record?.Placements.Find(placement => placement.PlacementType == type) is { IsEnabled: true } found ? found : null;
}

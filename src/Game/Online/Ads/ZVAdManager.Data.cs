namespace Ostrelle.Game;

/// <summary>The data file, and the figures that the game takes from it. Without data there is no reward and no limit to reach.</summary>
public sealed partial class ZVAdManager
{
    private const AdsProvider UsualProvider = AdsProvider.Provider3;

    private static ZVRewardAdsInfo Rewards => mInstance?.mData?.RewardAdsInfo;

    public static ZVAdsData GetAdsData()
    {
        if (mInstance is null) Log.Message("Ads manager instance is not found ");
        return mInstance?.mData;
    }

    public static AdsProvider GetOfferwallProvider() =>
        mInstance?.mData?.OfferwallSettings is { OfferwallEnabled: true } wall ? wall.AdsProvider : UsualProvider;

    public static int GetRewardValueForType(VideoRewardTypes type) => GetReward(type)?.RewardAmount ?? 0;

    /// <summary>How many videos of a kind a player may watch in a day; who has paid gets a figure of his own.</summary>
    public static int GetMaxRewardsAdsPerDay(VideoRewardTypes type) => GetReward(type) is not { } reward ? 0
        : UserData.GetInt("InAppPurchased") >= 1 ? reward.MaxAdsPerDayPaying
        : reward.MaxAdsPerDayNonPaying;

    public static bool IsRewardsEnabled(VideoRewardTypes type) => GetReward(type)?.IsEnabled ?? false;

    public static int GetInterstitialsFrequency(AdsPlacementType placement) => GetPlacement(placement)?.Frequency ?? 0;

    public static string GetPlacementId(AdsPlacementType placement) => GetPlacement(placement)?.PlacementId ?? "";

    public static int GetMinLevelToShowInterstitials() =>
        mInstance?.mData is { Placements.Count: > 0 } data ? data.MinLevelToShowInterstitials : -1;

    public static int GetMaxInterstialsAdPerSession() => mInstance?.mData?.MaxInterstialsPerSession ?? 0;

    public static int GetMaxInterstialsAdPerDay() => mInstance?.mData?.MaxInterstialsPerDay ?? 0;

    public static bool CanShowInterstitals()
    {
        if (mInstance?.mData is not { InsterstitialStatus: true } data) return false;
        if (UserData.IsReady && UserData.pInstance.SessionCount <= data.SessionToStartShowing) return false;
        return data.MaxInterstialsPerDay == 0
            || (pAdsWatchedInSession < data.MaxInterstialsPerSession && pAdsWatchedInDay < data.MaxInterstialsPerDay);
    }

    private static ZVVideoRewards GetReward(VideoRewardTypes type) => Rewards?.VideoRewards.Find(reward => reward.RewardType == type);

    /// <summary>None for one that is switched off.</summary>
    private static ZVAdsPlacementInfo GetPlacement(AdsPlacementType type) =>
        mInstance?.mData?.Placements.Find(placement => placement.PlacementType == type) is { IsEnabled: true } found ? found : null;

    /// <summary>A change of scene must not drop this load, for nobody waits for it.</summary>
    private void LoadData() => ResourceManager.Load(FileName, OnDataLoaded, dontDestroyOnLoad: true);

    private void OnDataLoaded(ResourceEvent inEvent, string inURL, object inObject, object inUserData)
    {
        if (inEvent == ResourceEvent.PROGRESS || this != mInstance) return;
        if (inEvent == ResourceEvent.ERROR) ZVDebug.LogError("Failed to load the ads data xml" + inURL, Mask.Ads);
        else if (!TryRead((string)inObject, inURL)) return;
        pIsReady = true;
    }

    /// <summary>A copy that could not be read is gone, so that the next load finds the file that came with the game.</summary>
    private bool TryRead(string text, string path)
    {
        try
        {
            mData = Utilities.DeserializeFromXml<ZVAdsData>(text, path, rethrow: true);
            CreateAdapters();
            return true;
        }
        catch (InvalidOperationException e)
        {
            ZVDebug.LogError($"Failed to load : {path}\n{e.Message}", Mask.Ads);
            LoadData();
            return false;
        }
    }

    private void CreateAdapters()
    {
        if (!ConnectivityMonitor.pIsInternetAvailable || mData is null) return;
        foreach (var network in mData.AdsProviderInfo)
            if (network.AdsProviderData.Find(static data => data.Platform == PlatformUtilities.GetCurrentPlatform()) is { } keys)
                CreateAdapter(network.AdsProvider, keys);
        mInitialised = true;
    }

    private void CreateAdapter(AdsProvider provider, ZVAdsProviderData keys)
    {
        if (provider is not (AdsProvider.Provider0 or AdsProvider.Provider4 or AdsProvider.Provider5))
        {
            ZVDebug.LogError("There is no adapter for the ad network " + provider, Mask.Ads);
            return;
        }
        var adapter = new NoAds();
        adapter.Init(keys.AppId, keys.Key);
        if (!mAdapters.TryAdd(provider.ToString(), adapter))
            ZVDebug.LogError("Ad manager is already in the dictionary , Please check the Key :" + provider, Mask.Ads);
    }

    /// <summary>What started without the internet has no adapters yet.</summary>
    private void OnInternetStateChange(bool isAvailable)
    {
        if (isAvailable && !mInitialised) Init();
    }
}

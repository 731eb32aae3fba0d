namespace Ostrelle.Game;

/// <summary>Shows advertisements, from the providers that the data file names.</summary>
public static class ZVAdManager
{
    private const string FileName = "AdsData.xml";

    public static int pAdsWatchedInSession { get; set; }

    public static int pAdsWatchedInDay { get; set; }

    /// <summary>A change of scene must not drop this load, for nobody waits for it.</summary>
    public static void Init() => ResourceManager.Load(FileName, dontDestroyOnLoad: true);

    /// <summary>How many rewarded videos of a kind this player may watch in a day.</summary>
    public static int GetMaxRewardsAdsPerDay(VideoRewardTypes type) => 0;

    /// <summary>What one rewarded video of a kind brings.</summary>
    public static int GetRewardValueForType(VideoRewardTypes type) => 0;

    /// <summary>Asks every provider to get advertisements ready.</summary>
    public static void FetchAds() { }
}

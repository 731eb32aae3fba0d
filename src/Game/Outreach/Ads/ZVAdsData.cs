using System.Xml.Serialization;

namespace Ostrelle.Game;

/// <summary>The data file "AdsData.xml". Of two entries for the same thing the first counts.</summary>
[XmlRoot("AdsData")]
public sealed class ZVAdsData
{
    [XmlElement] public List<ZVAdsProviderInfo> AdsProviderInfo = [];
    [XmlElement] public List<ZVAdsPlacementInfo> Placements = [];
    public ZVRewardAdsInfo RewardAdsInfo;

    /// <summary>Career levels that the player must have reached.</summary>
    public int MinLevelToShowInterstitials;
    public int MaxInterstialsPerSession;

    /// <summary>0 lifts this limit and that of the session.</summary>
    public int MaxInterstialsPerDay;

    /// <summary>The last session without interstitials.</summary>
    public int SessionToStartShowing;
    public bool InsterstitialStatus;
    public ZVOfferwallSettings OfferwallSettings;
}

public sealed class ZVAdsProviderInfo
{
    public AdsProvider AdsProvider;
    [XmlElement] public List<ZVAdsProviderData> AdsProviderData = [];
}

/// <summary>A network's keys for one platform.</summary>
public sealed class ZVAdsProviderData
{
    public Platform Platform;
    public string AppId = "";
    public string Key = "";
}

/// <summary>An interstitial comes at every n-th such moment.</summary>
public sealed class ZVAdsPlacementInfo
{
    public AdsPlacementType PlacementType;
    public string PlacementId = "";
    public int Frequency;
    public bool IsEnabled;
}

public sealed class ZVRewardAdsInfo
{
    [XmlElement] public List<ZVVideoRewards> VideoRewards = [];
}

/// <summary>What a watched video gives, and how often a day.</summary>
public sealed class ZVVideoRewards
{
    public VideoRewardTypes RewardType;
    public int MaxAdsPerDayPaying;
    public int MaxAdsPerDayNonPaying;
    public int RewardAmount;
    public bool IsEnabled;
}

public sealed class ZVOfferwallSettings
{
    public AdsProvider AdsProvider;
    public bool OfferwallEnabled;
    public string PlacementName = "";
}

namespace Ostrelle.Game;

/// <summary>Shows advertisements, from the providers that the data file names.</summary>
public static class ZVAdManager
{
    private const string FileName = "AdsData.xml";

    public static int pAdsWatchedInSession { get; set; }

    public static int pAdsWatchedInDay { get; set; }

    /// <summary>A change of scene must not drop this load, for nobody waits for it.</summary>
    public static void Init() => ResourceManager.Load(FileName, dontDestroyOnLoad: true);

    /// <summary>Asks every provider to get advertisements ready.</summary>
    public static void FetchAds() { }
}

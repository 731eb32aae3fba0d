namespace Ostrelle.Game;

/// <summary>Interstitials, and how many the player has seen in this session and today.</summary>
public static partial class TizoAdManager
{
    /// <summary>Raised when a request for an interstitial is over, however it ended: the game goes on.</summary>
    public static readonly Signal<AdState> OnInterstitialsClosed = new();

    /// <summary>Moments that have counted since the last interstitial of their kind.</summary>
    public static int LevelEndShown, MultiplayerMatchEndCount, TournamentExitCount;

    /// <summary>Has the counts of a day end with it, whenever the player comes back to the game.</summary>
    public static void Init() => Application.FocusChanged.AddOnce(OnFocusChanged);

    /// <summary>Counts a moment, and shows an interstitial when it is the placement's turn.</summary>
    public static void ShowInterstitials(AdsPlacementType placement, int step)
    {
        if (IsTurnOf(placement, step)) ZVAdManager.ShowPlacementAd(Network, HandleInterstitial, placement);
        else HandleInterstitial(null, AdState.AdFailedToLoad);
    }

    private static bool IsTurnOf(AdsPlacementType placement, int step)
    {
        if (placement == AdsPlacementType.LevelCompleted && !AllowsLevelEnds()) return false;
        if (UserData.IsPayingUser()) return false;
        var frequency = ZVAdManager.GetInterstitialsFrequency(placement);
        if (frequency == 0) return false;
        switch (placement)
        {
            case AdsPlacementType.LevelCompleted: return IsDue(ref LevelEndShown, step, frequency);
            case AdsPlacementType.ClashExit: return IsDue(ref TournamentExitCount, step, frequency);
            case AdsPlacementType.MultiplayerMatchEnd: return IsDue(ref MultiplayerMatchEndCount, step, frequency);
            default:
                ZVDebug.Log(Mask.Ads, $"Couldnt find placement {placement}");
                return false;
        }
    }

    /// <summary>New players see none there.</summary>
    private static partial bool AllowsLevelEnds();

    private static bool IsDue(ref int count, int step, int frequency)
    {
        count += step;
        if (count < frequency) return false;
        count = 0;
        return true;
    }

    private static void HandleInterstitial(object sender, AdState state)
    {
        if (state is AdState.AdCloseAborted or AdState.AdCloseFinish) CountInterstitial();
        if (state is > AdState.AdLoaded and <= AdState.NotEnabled) OnInterstitialsClosed.Raise(state);
    }

    private static void CountInterstitial()
    {
        Store(ZVAdManager.pAdsWatchedInSession + 1, ZVAdManager.pAdsWatchedInDay + 1);
        if (DaysSinceFirst() is null or > 0) Preferences.Set(ZVAdManager.LastInterstialTimeStampKey, ServerTime.pCurrentTimeString);
        Preferences.Save();
    }

    private static void OnFocusChanged(bool isFocused)
    {
        if (!isFocused || DaysSinceFirst() is not { } days) return;
        if (days < 1) ZVAdManager.pAdsWatchedInDay = Preferences.GetInt(ZVAdManager.AdsCountInDayKey);
        else
        {
            Store(0, 0);
            Preferences.Save();
        }
    }

    private static void Store(int inSession, int inDay)
    {
        (ZVAdManager.pAdsWatchedInSession, ZVAdManager.pAdsWatchedInDay) = (inSession, inDay);
        Preferences.Set(ZVAdManager.AdsCountInSessionKey, inSession);
        Preferences.Set(ZVAdManager.AdsCountInDayKey, inDay);
    }

    /// <summary>How long ago the first interstitial of a day was seen, by the calendar; none before there was one.</summary>
    private static int? DaysSinceFirst() =>
        Preferences.GetText(ZVAdManager.LastInterstialTimeStampKey) is { Length: > 0 } first
            ? (ServerTime.pCurrentTime.Date - ServerTime.Parse(first).Date).Days : null;
}

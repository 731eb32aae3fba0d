using System.Globalization;

namespace Ostrelle.Game;

/// <summary>Energy for watching videos, so many a day.</summary>
public sealed partial class EnergyManager
{
    private const string mLastVideoEnergyRefillTime = "LastVidEnergyRefill";
    private const string mVideoEnergyRefillCount = "VidEnergyRefillCount";

    private int mVideosWatchedCount;

    /// <summary>Whether a video may be offered for energy.</summary>
    public readonly Signal<bool> OnEnergyAdButtonStatus = new();

    /// <summary>The last video of <see cref="RewardVideoAdEnergy"/> that a day allows has been seen.</summary>
    public readonly Signal OnReachingMaxVideoCount = new();

    public bool CanShowVideoAd => !pHasFullEnergy && !pIsUnlimitedEnergyOn;

    public bool HasAdsLimitReached => mVideosWatchedCount >= ZVAdManager.GetMaxRewardsAdsPerDay(VideoRewardTypes.Energy);

    /// <summary>Whether the day allows another video of <see cref="RewardVideoAdEnergy"/>.</summary>
    public bool CanShowFreeEnergyVideo =>
        pState is { } state && ((Clock.LocalNow.Date - state._FreeEnergyVideoTime.Date).Days >= 1 || state._VideosWatchedCount < Settings.MaxEnergyPerDayByVideoAds);

    /// <summary>The reward of one video.</summary>
    public static void AddEnergyViaAd(int inQuantity)
    {
        var energy = GetInstance();
        if (!energy) return;
        energy.AddEnergy(inQuantity, clamp: true);
        if (energy.mVideosWatchedCount == 0)
            UserData.AddData(mLastVideoEnergyRefillTime, Now.ToString("u", CultureInfo.InvariantCulture));
        UserData.AddData(mVideoEnergyRefillCount, ++energy.mVideosWatchedCount);
        UserData.Save();
    }

    public void CheckVideoAdButtonStatus() => OnEnergyAdButtonStatus.Raise(CanShowVideoAd && HasVideosLeft());

    /// <summary>The reward of one video by the energy's own settings, whatever advertising allows. The day is that of the player's calendar.</summary>
    public void RewardVideoAdEnergy()
    {
        AddEnergy(Settings.FreeEnergyOnWatchingVideoAd, clamp: true);
        IncrementEnergyVidCount();
    }

    public void IncrementEnergyVidCount()
    {
        if (pState is not { } state) return;
        var today = Clock.LocalNow.Date;
        if (state._FreeEnergyVideoTime != today) (state._FreeEnergyVideoTime, state._VideosWatchedCount) = (today, 0);
        if (++state._VideosWatchedCount == Settings.MaxEnergyPerDayByVideoAds) OnReachingMaxVideoCount.Raise();
        UserData.Save();
    }

    /// <summary>A day begins at midnight of universal time; a moment that lies ahead counts as a clock that was set back.</summary>
    private bool HasVideosLeft()
    {
        var first = UserData.GetString(mLastVideoEnergyRefillTime);
        if (string.IsNullOrEmpty(first)) return true;
        var days = (Now.Date - ServerTime.Parse(first).Date).Days;
        mVideosWatchedCount = days > 0 ? 0 : UserData.GetInt(mVideoEnergyRefillCount);
        return days > 0 || (days == 0 && !HasAdsLimitReached);
    }
}

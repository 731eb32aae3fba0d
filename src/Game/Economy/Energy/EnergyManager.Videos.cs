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

    public bool CanShowVideoAd => !pHasFullEnergy && !pIsUnlimitedEnergyOn;

    public bool HasAdsLimitReached => mVideosWatchedCount >= ZVAdManager.GetMaxRewardsAdsPerDay(VideoRewardTypes.Energy);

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

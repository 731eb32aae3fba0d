using System.Globalization;

namespace Ostrelle.Game;

/// <summary>
/// More kicks or more time for a round that is about to be lost: for hard currency, the first time for nothing; or for
/// watching a video, so often a day. Each offer is taken once at most.
/// </summary>
/// <param name="place">What the videos are counted for besides the day: the level, or one of its rounds.</param>
/// <param name="grant">Gives so many kicks or seconds.</param>
internal sealed class RoundOffer(string place, string placeCountKey, Action<int> grant)
{
    /// <summary>The lesson whose end hands over the free first offer.</summary>
    public const string Lesson = "TutorialOutOfKicks";

    /// <summary>Against the clock the quickest take so long from one kick to the next.</summary>
    private const int SecondsOfKick = 3;

    private readonly DailyVideos videosOfPlace = new("VideoPlayedLevel_" + place, placeCountKey + place);

    private Purchase purchase;

    public static bool IsForKicks => QuestManager.Instance.IsKickQuest();

    /// <summary>Kicks, or seconds.</summary>
    public int Amount { get; } = AmountNow;

    /// <summary>Nobody pays for a round that is lost all the same.</summary>
    public static bool CanWin => QuestManager.CurrentRound is { } round && round.CanBeWonWith(IsForKicks ? AmountNow : AmountNow / SecondsOfKick);

    public bool IsFree { get; } = !TutorialManager.IsTutorialComplete(Lesson);

    public int Cost => IsFree ? 0 : QuestManager.Instance.GetOutOfKickCost();

    /// <summary>What a video brings.</summary>
    public static int VideoAmount => ZVAdManager.GetRewardValueForType(VideoType);

    /// <summary>Nobody is offered a video that can't be shown.</summary>
    public bool HasVideo =>
        TizoAdManager.HasVideos && !videosOfPlace.IsLimitReached(GameDataConfig.GetInt("VideosPerLevel", 0))
        && !Videos.IsLimitReached(ZVAdManager.GetMaxRewardsAdsPerDay(VideoType));

    private static int AmountNow => IsForKicks
        ? Math.Min(QuestManager.Instance.GetOutOfKickShots(), QuestManager.CurrentRound?.NumberOfShots ?? 0)
        : QuestManager.Instance.GetOutOfKickTime();

    private static VideoRewardTypes VideoType => IsForKicks ? VideoRewardTypes.ExtraKick : VideoRewardTypes.ExtraTime;

    /// <summary>Kicks and time are counted apart.</summary>
    private static DailyVideos Videos => IsForKicks ? new("LastVidKickReward", "VidKickCount") : new("LastVidTimeReward", "VidTimeCount");

    /// <summary>"+3 kicks"</summary>
    public static string Say(int amount) =>
        string.Format(Localization.Get(!IsForKicks ? "more_seconds" : amount == 1 ? "more_kick" : "more_kicks"), amount);

    /// <summary>Why the round is lost, for the reports.</summary>
    public static void RecordLoss()
    {
        if (QuestManager.CurrentRound is { } round) round._FailReason = IsForKicks ? "no_moves" : "no_time";
    }

    public Purchase.Result Buy()
    {
        purchase ??= new Purchase(Money.Gold, Cost, Grant);
        return purchase.Pay();
    }

    /// <summary>The reward counts when it is collected.</summary>
    public void WatchVideo()
    {
        if (ConnectivityMonitor.pIsInternetAvailable) TizoAdManager.ShowRewardAds(VideoType, HandleOnVideoEnd, nameof(OutOfKicksPanel));
        else GuiManager.ShowNoInternetPopUp();
    }

    private void Grant()
    {
        if (IsFree) Data.Persistent.MarkTutorialComplete(Lesson);
        else if (QuestManager.CurrentRound is { } round)
        {
            round._ExtraKicksUsedCount++;
            Report();
        }
        grant(Amount);
    }

    private void Report() => ZVAnalyticsManager.SendCustomEvent(ZVAnalyticEventsData.pInstance._SoftPurchaseEvent, new Dictionary<string, object>
    {
        [IsForKicks ? "extraKicks" : "extraTime"] = Cost,
        ["levelId"] = StageManager.currentMatch + 1,
        ["currentRound"] = StageManager.pCurrentRound,
    });

    private void HandleOnVideoEnd(object sender, AdState state)
    {
        if (state != AdState.AdCloseFinish) return;
        GuiManager.Instance._VideoRewardPopupPanel.ShowRewardPopup(VideoType, VideoAmount, ZVAdManager.pVideoRewardsText, Collect);
    }

    private void Collect()
    {
        Videos.Count();
        videosOfPlace.Count();
        if (QuestManager.CurrentRound is { } round) round._NumberOfAdsViewed++;
        grant(VideoAmount);
    }
}

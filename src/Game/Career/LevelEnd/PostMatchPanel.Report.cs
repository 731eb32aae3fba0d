/*
 * Sends a won level to analytics: steps for the first two levels, then one event with the round's
 * values. Fill calls it after ListRewards, which writes the coins and cash reported here into the
 * round.
 */
namespace Ostrelle.Game;

public sealed partial class PostMatchPanel
{
    /// <summary>Reports a level that was won, so that levels can be tuned.</summary>
    private void Report()
    {
        var names = ZVAnalyticEventsData.pInstance;
        // Level counts from 0: the first level sends both steps with 1, the second only
        // _LevelComplete with 2.
        if (Level <= 1) ZVAnalyticsManager.SendStep(names._LevelComplete, Level + 1);
        if (Level == 0) ZVAnalyticsManager.SendStep(names._EndLevelOpen, Level + 1);
        // Without a round there is no event and no save.
        if (QuestManager.CurrentRound is not { } round) return;
        var isKickRound = round.Type == Quest_Type.SHOOT;
        var values = new Dictionary<string, object>
        {
            [names._LevelIDKey] = Level + 1,
            [names._AttemptNumber] = Data.Persistent.GetSuccessAttempts(Level),
            [names._BallCountsKey] = QuestManager.Instance.GetBallsCollected(),
            [names._ScoreKey] = Score,
            [names._CoinsRewardKey] = round._CoinsCollected,
            [names._CashRewardKey] = round._CashCollected,
        };
        PostMatchFailPanel.AddPowerups(values, round);
        // The kind of round picks the key, for kicks or for time; _ExtraKicksUsedCount serves
        // both.
        values[isKickRound ? names._ExtraKicksKey : names._ExtraTimeKey] = round._ExtraKicksUsedCount;
        values[isKickRound ? names._KicksLeftKey : names._TimerLeftKey] = isKickRound ? round._KicksLeft : round._TimeLeft;
        values[isKickRound ? names._KicksAddedKey : names._TimerAddedKey] = isKickRound ? round._KicksAdded : round._TimeAdded;
        values[isKickRound ? names._ExtraKicskAdKey : names._ExtraTimeAdKey] = round._NumberOfAdsViewed;
        ZVAnalyticsManager.SendCustomEvent(names._LevelSuccess, values);
        Data.Instance.Save();
    }
}

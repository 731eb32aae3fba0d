/*
 * Reports a won level to analytics: funnel steps for the first two levels, then one event with the
 * round's figures and powerups.
 */
using System.Globalization;

namespace Ostrelle.Game;

public sealed partial class PostMatchPanel
{
    /// <summary>Reports a level that was won, so that levels can be tuned.</summary>
    private void Report()
    {
        var names = ZVAnalyticEventsData.pInstance;
        // Level counts from 0: the first level sends both steps, the second only this one,
        // formatted with 2.
        if (Level <= 1) SendStep(names._LevelComplete);
        if (Level == 0) SendStep(names._EndLevelOpen);
        // Without a current round, neither the event nor the save below happens.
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
        // One counter serves both kinds of round: RoundOffer raises it for paid time as well as
        // for paid kicks.
        values[isKickRound ? names._ExtraKicksKey : names._ExtraTimeKey] = round._ExtraKicksUsedCount;
        // Mixing int and float makes the whole conditional a float, so 3 kicks left are boxed as
        // 3f.
        values[isKickRound ? names._KicksLeftKey : names._TimerLeftKey] = isKickRound ? round._KicksLeft : round._TimeLeft;
        values[isKickRound ? names._KicksAddedKey : names._TimerAddedKey] = isKickRound ? round._KicksAdded : round._TimeAdded;
        values[isKickRound ? names._ExtraKicskAdKey : names._ExtraTimeAdKey] = round._NumberOfAdsViewed;
        ZVAnalyticsManager.SendCustomEvent(names._LevelSuccess, values);
        Data.Instance.Save();
    }

    internal static void SendStep(string step) => ZVAnalyticsManager.SendFunnelEvent(
        ZVAnalyticEventsData.pInstance._GameProgressFunnel, string.Format(CultureInfo.InvariantCulture, step, Level + 1));
}

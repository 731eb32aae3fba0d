/*
 * Scores, prices and hands in a match whose shots come from StageManager.GetBlitzMatchData,
 * whatever index is asked for. The price of a start goes through BlitzLogic when Charge is called,
 * while PayRestart only checks that the energy is there and reports the play. Submit leaves the
 * server's answer in StageManager for whoever shows the result.
 */
namespace Ostrelle.Game;

/// <summary>As many goals as one can within the time.</summary>
public sealed class BlitzMode : MatchMode
{
    public override bool HasClock => true;

    public override bool HasWords => true;

    /// <summary>The practice pitch has no match.</summary>
    public override bool IsRace => StageManager.GetBlitzMatchData();

    public override MatchData FindMatch(int index) => StageManager.GetBlitzMatchData();

    public override int CountScore(MatchScoreRecord record)
    {
        var score = MatchScoreRecord.MATCH_BASE_SCORE + record.scenarioScores.Sum(static shot => shot.score);
        // The goal bonus is divided by the number of shots, so a match that is missing or has no
        // shots goes without it.
        if (StageManager.GetBlitzMatchData() is { scenarios: { Count: > 0 } shots } match)
            score += record.Goals * match.scoreBonus * MatchScoreRecord.MATCH_BONUS_MULTIPLIER / shots.Count;
        return (int)MathF.Round(score);
    }

    public override bool Charge()
    {
        // False leaves the price unsettled, so it can be asked for again at a later kick.
        if (!BlitzLogic.Instance) return false;
        BlitzLogic.Instance._BlitzPreMatchLogic.ChargeEntry();
        return true;
    }

    /// <summary>The same shots again, as from the result.</summary>
    public override int GetRestartPrice(bool hasKicked) => QuestTimer.pStartTimer ? BlitzLogic.PriceOf(isReplay: true) : 0;

    /// <summary>The match takes the energy itself, at its first kick.</summary>
    public override bool PayRestart(bool hasKicked)
    {
        // Until the timer has started, a restart is free and isn't reported.
        if (!BlitzLogic.Instance || !QuestTimer.pStartTimer) return true;
        var price = GetRestartPrice(hasKicked);
        if (!PlayerIOManager.Energy.IsHaveEnergy(price)) return false;
        ReportPaidPlay(price);
        return true;
    }

    public override void Submit(MatchScoreRecord record, Action onKept)
    {
        StageManager.postBlitzUserData = PlayerIOManager.BlitzServer.MatchFinish(record);
        onKept?.Invoke();
    }

    /// <summary>
    /// Under unlimited energy a cost of 3 is reported as 0 lives.
    /// </summary>
    private static void ReportPaidPlay(int cost)
    {
        var isUnlimited = PlayerIOManager.Energy.pIsUnlimitedEnergyOn;
        ZVAnalyticsManager.SendCustomEvent("leagueRoundPlay", new Dictionary<string, object>
        {
            ["roundPlayEntryType"] = isUnlimited ? "Unlimited_Hearts" : "Paid",
            ["livesCount"] = isUnlimited ? 0 : cost,
        });
    }
}

/*
 * Gathers the figures of the current round into one analytics event, sends it and then saves Data.
 * Begin calls it once for each defeat, and only on a panel of type LevelFail. The round's type
 * decides under which keys the figures go: those for kicks in a SHOOT round, those for time in any
 * other.
 */
namespace Ostrelle.Game;

public partial class PostMatchFailPanel
{
    private static readonly PowerupType[] reportedPowerups =
        [PowerupType.ComboBooster, PowerupType.FireBall, PowerupType.FreezeBall, PowerupType.MagnetBall, PowerupType.MultiBall, PowerupType.Retake];

    /// <summary>Reports a lost or broken off round, so that levels can be tuned.</summary>
    public static void RecordLevelFailEvent()
    {
        // Without a current round nothing is sent, and nothing is saved either.
        if (QuestManager.CurrentRound is not { } round) return;
        var (names, level) = (ZVAnalyticEventsData.pInstance, StageManager.currentMatch);
        var isKickRound = round.Type == Quest_Type.SHOOT;
        var values = new Dictionary<string, object> { [names._LevelIDKey] = level + 1 };
        // The attempts are left out unless the level's index equals the length of the stage's
        // match info; if that is null, the comparison is false.
        if (level == StageManager.CurrentStageMatchInfo?.Length) values[names._AttemptNumber] = Data.Persistent.GetFailedAttempts(level);
        values[isKickRound ? names._KicksUsedKey : names._TimeUsedKey] = round.pScenarioScores.Count;
        values[isKickRound ? names._ExtraKicksKey : names._ExtraTimeKey] = round._ExtraKicksUsedCount;
        values[isKickRound ? names._ExtraKicskAdKey : names._ExtraTimeAdKey] = round._NumberOfAdsViewed;
        values[names._ScoreKey] = StageManager.matchStateData?.matchScoreRecord.Score ?? 0;
        AddPowerups(values, round);
        values[names._IsAlmostComplete] = round.GetLevelProgression();
        if (round._FailReason.Length > 0) values[names._FailReason] = round._FailReason;
        ZVAnalyticsManager.SendCustomEvent(names._LevelFail, values);
        Data.Instance.Save();
    }

    /// <summary>How often each powerup was used in the round.</summary>
    internal static void AddPowerups(Dictionary<string, object> values, RoundData round)
    {
        var used = round.GetRoundPowerUpsUsed();
        // A powerup that wasn't used is reported as 0, so the event has the same powerup keys each
        // time.
        foreach (var type in reportedPowerups) values[type.ToString()] = used.GetValueOrDefault(type);
    }
}

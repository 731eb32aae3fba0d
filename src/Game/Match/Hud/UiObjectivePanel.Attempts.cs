namespace Ostrelle.Game;

/// <summary>How often the player has tried each level.</summary>
public sealed partial class UiObjectivePanel
{
    /// <summary>Levels are tried in their order: one that comes too early has no place in the lists yet, and isn't counted.</summary>
    private static void CountAttempt()
    {
        var (data, level) = (Data.Persistent, StageManager.currentMatch);
        if (data._LevelAttempts.Count < level) return;
        if (data._LevelAttempts.Count > level) data._LevelAttempts[level]++;
        else if (level == (StageManager.CurrentStageMatchInfo?.Length ?? 0))
        {
            data._LevelAttempts.Add(1);
            data._LevelSuccessAttempts.Add(0);
            data._LevelFailedAttempts.Add(0);
        }
        Data.Instance.Save();
        var names = ZVAnalyticEventsData.pInstance;
        ZVAnalyticsManager.SendCustomEvent(names._LevelStart, new Dictionary<string, object>
        {
            [names._LevelIDKey] = level + 1,
            [names._AttemptNumber] = data.GetAttempts(level),
        });
    }
}

namespace Ostrelle.Game;

/// <summary>What the round and the level ask for, and whether it is reached.</summary>
public sealed partial class QuestManager
{
    public RoundData GetRoundData() => pCurrentQuest?.GetRoundData();

    public bool IsKickQuest() => pCurrentQuest is QuestShoot;

    public bool IsRoundBasedLevel() => mCurrentQuestData && mCurrentQuestData.GetNumberOfRounds() > 1;

    public bool CanStartNextRound() => mCurrentQuestData && StageManager.pCurrentRound < mCurrentQuestData.GetNumberOfRounds() - 1;

    /// <summary>The items that the round asks for, each with its count.</summary>
    public List<QuestCollectData> GetItemsCollectedCount() => GetRoundData()?.CollectData;

    public int GetStarsCollectedCount() => pCurrentQuest?.GetStarsCollectedCount() ?? 0;

    public int GetOutOfKickShots() => GetRoundData()?.OutOfKickShots ?? 0;

    public int GetOutOfKickTime() => GetRoundData()?.OutOfKickTime ?? 0;

    public int GetOutOfKickCost() => GetRoundData()?.OutOfKickCost ?? 0;

    public int GetHighScore() => GetRoundData()?._HighScore ?? 0;

    /// <summary>Of the match being played. The clock asks in every frame.</summary>
    public int GetScore() => StageManager.matchStateData?.matchScoreRecord.scenarioScores.Sum(static shot => shot.score) ?? 0;

    /// <summary>Of all rounds of the level.</summary>
    public int GetTotalScenarioScore() => mCurrentQuestData ? mCurrentQuestData.GetTotalScore() : 0;

    public int GetAllGoals() => mCurrentQuestData ? mCurrentQuestData._RoundData.Sum(static round => round.GetRoundGoals()) : 0;

    public bool IsRoundComplete() => GetRoundData()?.IsRoundCompleted() ?? false;

    /// <summary>Also where nothing is asked for.</summary>
    public bool IsQuestCompleted() => GetRoundData()?.IsRoundCompleted() ?? true;

    /// <summary>Whether the level is won.</summary>
    public bool GetCurrentQuestStatus() => pCurrentQuest is null || mCurrentQuestData._RoundData.TrueForAll(static round => round.IsRoundCompleted());

    /// <summary>The balls earned, by the score that the match reports.</summary>
    public int GetBallsOnLevelComplete() => CountBalls(StageManager.matchStateData?.matchScoreRecord.Score ?? 0);

    /// <summary>The balls earned so far, by the level's score.</summary>
    public int GetBallsCollected() => CountBalls(GetTotalScenarioScore());

    /// <summary>Whoever has won has the first one, also where an item was enough and he has no points.</summary>
    private int CountBalls(int score)
    {
        if (GetBallRange() is not { Count: > 0 } thresholds) return 0;
        thresholds.Sort();
        return Math.Max(thresholds.Count(threshold => threshold <= score), GetCurrentQuestStatus() ? 1 : 0);
    }
}

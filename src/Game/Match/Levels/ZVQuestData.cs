namespace Ostrelle.Game;

/// <summary>The rounds of a career level. What they ask for stands in "QuestData.xml" and is bound to them at run time.</summary>
public sealed class ZVQuestData : DataAsset
{
    public List<RoundData> _RoundData = [];

    private ZVQuest mQuest;

    /// <summary>The scores that earn a ball each; none before the level's record is bound.</summary>
    public List<int> _BallsScoreRange => mQuest?._BallRange;

    public void SetXMLQuestData(ZVQuest inQuest) => mQuest = inQuest;

    public int GetNumberOfRounds() => _RoundData?.Count ?? 0;

    public int GetTotalScore() => _RoundData?.Sum(static round => round.GetRoundScore()) ?? 0;

    public void ClearRoundScenarios() => _RoundData?.ForEach(static round => round.Clear());
}

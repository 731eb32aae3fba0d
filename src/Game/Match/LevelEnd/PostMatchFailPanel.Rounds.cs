namespace Ostrelle.Game;

/// <summary>How near the player came to what the level asks for.</summary>
public partial class PostMatchFailPanel
{
    /// <summary>The first row is for a level of one round, or for the present round alone; the others are for the rounds of a longer level.</summary>
    public List<RoundObjectives> _RoundUIData = [];

    /// <summary>Tells of the present round only.</summary>
    public bool _ShowJustRoundData;

    public TargetIcons _Icons = new();

    /// <summary>Those shots whose first item is of one of these kinds.</summary>
    public static List<ScenarioData> GetScenarios(List<CollectibleType> types, List<ScenarioData> scenarios) =>
        scenarios.FindAll(shot => shot._CollectibleData is [var first, ..] && types.Contains(first._Type));

    private void ShowRounds()
    {
        if (_RoundUIData.Count == 0 || QuestManager.Instance.GetXMLQuestData() is not { } level || !level) return;
        foreach (var row in _RoundUIData) row.Deactivate();
        var rounds = _ShowJustRoundData ? [QuestManager.CurrentRound] : level._RoundData;
        var first = rounds.Count > 1 ? 1 : 0;
        for (var i = 0; i < rounds.Count && first + i < _RoundUIData.Count; i++) _RoundUIData[first + i].ShowResult(rounds[i], _Icons);
    }
}

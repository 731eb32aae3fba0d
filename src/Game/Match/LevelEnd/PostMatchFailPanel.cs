namespace Ostrelle.Game;

/// <summary>Tells that a level is lost, and how close it was. The offers to go on are built on it.</summary>
public partial class PostMatchFailPanel : GuiPanel
{
    /// <summary>The kicks counter, if there is one.</summary>
    [Optional] public LifeCountPanel _LifeCountPanel;

    /// <summary>Adds kicks or seconds to the round that is being played.</summary>
    public virtual void SetKicks(bool isKickQuest, int value)
    {
        if (isKickQuest) AddKicks(value);
        else QuestManager.Instance.OnTimerCollected(value, true);
        if (isKickQuest && _LifeCountPanel) _LifeCountPanel._KicksLeft = value;
    }

    /// <summary>They take the last places of the round: first what it has to spare, then what the player has missed.</summary>
    private static void AddKicks(int count)
    {
        var round = QuestManager.CurrentRound;
        var spare = round._Scenarios.Skip(StageManager.pCurrentScenarioCount).Concat(round.pFailedScenarios).Concat(round._Scenarios);
        var shots = spare.Take(count).ToList();
        foreach (var shot in shots) round.pFailedScenarios.Remove(shot);
        StageManager.pCurrentScenarioCount += count;
        var match = StageManager.matchStateData;
        match.currentScenario = round.NumberOfShots - count - 1;
        for (var i = 0; i < shots.Count && match.currentScenario + 1 + i < round.pScenariosData.Count; i++)
            round.pScenariosData[match.currentScenario + 1 + i] = shots[i];
    }
}

namespace Ostrelle.Game.Tests;

/// <summary>A player in a career whose levels the test makes up.</summary>
public abstract class MatchTest : GameTest
{
    protected MatchTest()
    {
        UserData.Load();
        new SceneObject("StageManager").Add<StageManager>(static s => s._NumStages = 0);
        new SceneObject("QuestManager").Add<QuestManager>();
    }

    protected static MatchStateData Match => StageManager.matchStateData;

    /// <summary>Begins a round as a match does.</summary>
    internal static RoundData Play(int level, int round = 0)
    {
        (StageManager.CurrentMatchType, StageManager.currentMatch, StageManager.pCurrentRound) = (MatchData.Type.Career, level, round);
        StageManager.matchStateData = new MatchStateData(MatchData.Type.Career);
        QuestManager.Instance.UpdateCurrentQuestList();
        return QuestManager.CurrentRound;
    }

    /// <summary>Begins the first round of a level that asks for this.</summary>
    protected static RoundData Play(params ReadOnlySpan<QuestSagaRoundData> rounds)
    {
        var level = new ZVQuestData();
        foreach (var asked in rounds)
        {
            var round = new RoundData();
            round.SetRoudData(new QuestRoundData { _SagaRound = [asked] });
            level._RoundData.Add(round);
        }
        StageManager.Instance.SetMatches(Stage.Street, [new MatchData { _QuestData = level }]);
        return Play(level: 0);
    }

    /// <summary>Kicks in the order of the zones; 0 is a miss.</summary>
    protected static void Kick(params ReadOnlySpan<int> zones)
    {
        foreach (var zone in zones)
        {
            ScenarioLogic.OnKick.Raise();
            Goal.OnStarsCollected.Raise(zone);
            if (zone > 0) Match.GoalKickResult(zone);
            else Match.MissedKickResult();
            Match.currentScenario++;
        }
    }
}

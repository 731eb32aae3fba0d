namespace Ostrelle.Game.Tests;

/// <summary>A player in the career, with the levels, targets and shots that ship.</summary>
public abstract class MatchTest : GameTest
{
    protected const int Cities = 1;

    protected MatchTest()
    {
        UserData.Load();
        ResourceManager.Init();
        new SceneObject("StageManager").Add<StageManager>(s => s._NumStages = Cities);
        new SceneObject("QuestManager").Add<QuestManager>();
        new SceneObject("ScenarioManager").Add<ScenarioManager>();
        ScoringSystem.LoadScoreSetup();
        for (var i = 0; i < 100 && !IsReady; i++) Step();
        Assert.True(IsReady, string.Join('\n', Logged.Select(static l => l.Text)));
        LevelInit.OnLevelReady.Raise("Main");
    }

    private static bool IsReady => StageManager.Instance.IsReady() && QuestManager.Instance.IsReady() && ScenarioManager.pInstance.IsReady();

    protected static MatchStateData Match => StageManager.matchStateData;

    /// <summary>Begins a round as a match does.</summary>
    protected static RoundData Play(int level, int round = 0)
    {
        (StageManager.CurrentMatchType, StageManager.currentMatch, StageManager.pCurrentRound) = (MatchData.Type.Career, level, round);
        StageManager.matchStateData = new MatchStateData(MatchData.Type.Career);
        QuestManager.Instance.UpdateCurrentQuestList();
        return QuestManager.CurrentRound;
    }

    /// <summary>Kicks in the order of the zones; 0 is a miss.</summary>
    protected static void Kick(params ReadOnlySpan<int> zones)
    {
        foreach (var zone in zones)
        {
            ScenarioLogic.OnKick.Raise();
            Goal.OnStarsCollected.Raise(zone);
            if (zone > 0) Match.GoalKickResult(1, Vector2.Zero, null, zone, 0);
            else Match.MissedKickResult(null);
            Match.currentScenario++;
        }
    }
}

/*
 * Loads the career for tests: player data and resources first, then the three managers, whose
 * loading needs frames to pass. OnLevelReady is raised only when all three are ready.
 */
namespace Ostrelle.Game.Tests;

/// <summary>The levels, targets and pools of shots as they ship.</summary>
internal static class ShippedCareer
{
    /// <summary>
    /// Each has 20 levels, so the tests expect 80.
    /// </summary>
    public const int Cities = 4;

    public static void Load()
    {
        UserData.Load();
        ResourceManager.Init();
        new SceneObject("StageManager").Add<StageManager>();
        new SceneObject("QuestManager").Add<QuestManager>();
        new SceneObject("ScenarioManager").Add<ScenarioManager>();
        ScoringSystem.LoadScoreSetup();
        for (var i = 0; i < 100 && !IsReady; i++) FrameLoop.Step(1 / 60f);
        Assert.True(IsReady, "The career can't be loaded.");
        LevelInit.OnLevelReady.Raise("Main");
    }

    /// <summary>
    /// Reads the managers' instances, so Load must add them first.
    /// </summary>
    private static bool IsReady => StageManager.Instance.IsReady() && QuestManager.Instance.IsReady() && ScenarioManager.pInstance.IsReady();
}

namespace Ostrelle.Game.Tests;

/// <summary>What bots set out to do, by the shipped values.</summary>
public class BotPlanTests : GameTest
{
    private const int Matches = 400;

    private static readonly int[] points = [0, 10, 20, 30];

    /// <summary>A person's scores as parts of his average, as simulated players reach them: a few great matches, and many below it.</summary>
    private static readonly float[] spread = [0.4f, 0.54f, 0.65f, 0.74f, 0.83f, 0.94f, 1.08f, 1.25f, 1.5f, 2];

    public BotPlanTests()
    {
        ResourceManager.Init();
        TutorialManager._TutorialsComplete = true;
        MultiplayerBotManager.pInstance.Init();
        ScoringSystem.LoadScoreSetup();
        Step(20);
    }

    /// <summary>Whoever plays as well as he always does wins about every second match. A beginner needs more luck than that to come back.</summary>
    [Theory]
    [InlineData(10, 200, 0.6, 0.8)]
    [InlineData(10, 600, 0.6, 0.8)]
    [InlineData(50, 350, 1, 0.5)]
    [InlineData(100, 500, 1, 0.5)]
    [InlineData(300, 700, 1, 0.5)]
    public void A_beginner_wins_most_of_his_matches_and_others_about_half(int medals, int average, double strength, double wins)
    {
        var profile = MultiplayerBotManager.pInstance.GetBotConfigForMode(StageManager.Mode.PvP, TournamentStages.Final, medals);
        var scores = Enumerable.Range(0, Matches).Select(_ => Duels.Score(BotPlan.Draw(profile, average, 60, points))).ToList();
        Assert.InRange(scores.Average(), average * strength * 0.8, average * strength * 1.2);
        Assert.InRange(scores.Count(score => score < average * Chance.Pick(spread)) / (double)Matches, wins - 0.15, wins + 0.15);
    }

    /// <summary>Somebody to beat, also for who draws badly.</summary>
    [Fact]
    public void A_first_opponent_scores_little_but_something()
    {
        TutorialManager._TutorialsComplete = false;
        new SceneObject().Add<BasicsTutorialFlowManager>(static manager => (manager._MinBotScoreRange, manager._MaxBotScoreRange) = (50, 130));
        var profile = MultiplayerBotManager.pInstance.GetBotConfigForMode(StageManager.Mode.PvP, TournamentStages.Final, 0);
        var scores = Enumerable.Range(0, Matches).Select(_ => Duels.Score(BotPlan.Draw(profile, 600, 60, points))).Order().ToList();
        Assert.InRange(scores[0], 30, 60);
        Assert.InRange(scores[Matches * 9 / 10], 100, 150);
    }

    [Fact]
    public void Shots_are_spread_over_the_match_in_their_order()
    {
        var profile = MultiplayerBotManager.pInstance.GetBotConfigForMode(StageManager.Mode.PvP, TournamentStages.Final, 0);
        for (var i = 0; i < 50; i++)
        {
            var times = BotPlan.Draw(profile, 300, 60, points).Select(static shot => shot._ScoreTime).ToList();
            Assert.InRange(times.Count, 8, 10);
            Assert.Equal(times.Order(), times);
            Assert.InRange(times[0], 2, 4.5f);
            Assert.InRange(times[^1], 45, 60);
        }
    }
}

/*
 * Checks how goals turn into points, from a single goal through the combo to a whole blitz match.
 * The first test needs only a ScenarioScoreRecord, the second loads the score setup before it
 * makes a ScoringSystem, and the last kicks through MatchTest and reads the match's score.
 */
namespace Ostrelle.Game.Tests;

public sealed class ScoringTests : MatchTest
{
    /// <summary>
    /// The bonus isn't multiplied, and a multiplier of 0 counts as 1: 30 + 500 = 530. 10 times 1.25
    /// comes out as 12.
    /// </summary>
    [Theory]
    [InlineData(2, 2.5f, 0, 50)]
    [InlineData(1, 1.25f, 0, 12)]
    [InlineData(3, 0, 500, 530)]
    [InlineData(0, 3, 100, 100)]
    public void A_goal_brings_the_zones_points_times_the_combo(int zone, float multiplier, int bonus, int score) =>
        Assert.Equal(score, new ScenarioScoreRecord(zone, multiplier, bonus).score);

    [Fact]
    public void Goals_fill_the_combo_and_a_retake_puts_it_back()
    {
        ResourceManager.Init();
        ScoringSystem.LoadScoreSetup();
        Step(3);
        var combo = new ScoringSystem();
        for (var i = 0; i < 3; i++) combo.OnGoal(2);
        Assert.Equal((2, 2.5f), (combo.pCurrentMultiplier, combo.pMultiplierInProgress));
        combo.OnMiss();
        Assert.Equal((1, 1), (combo.pCurrentMultiplier, combo.pMultiplierInProgress));
        combo.OnShotRetake();
        // The first retake undoes the miss. The second, with no shot in between, changes nothing.
        combo.OnShotRetake();
        Assert.Equal((2, 2.5f), (combo.pCurrentMultiplier, combo.pMultiplierInProgress));
        for (var i = 0; i < 20; i++) combo.OnGoal(3);
        Assert.Equal((5, 5), (combo.pCurrentMultiplier, combo.pMultiplierInProgress));
        // Ties the shared limit to the highest combo, 5: changing either alone fails here.
        Assert.Equal(Shared.ScoreLimit.BestGoal, ScenarioScoreRecord._OuterGoalScore * combo.pCurrentMultiplier);
    }

    [Fact]
    public void A_blitz_pays_for_goals_by_the_shots_that_there_were()
    {
        StageManager.CurrentMatchType = MatchData.Type.Blitz;
        StageManager.matchStateData = new MatchStateData(MatchData.Type.Blitz);
        Kick(3, 3, 3, 3, 3, 3, 3, 0);
        Assert.Equal(210, Match.matchScoreRecord.Score);
        // Seven goals of 30 make 210. Only when the match data with its ten shots is there does
        // the score rise to 220.
        StageManager.SetBlitzMatchData(new MatchData { scenarios = [.. Enumerable.Repeat(new ScenarioData(), 10)] });
        Assert.Equal((220, 0), (Match.matchScoreRecord.Score, Match.goalStreak));
        Assert.Equal(220, Match.matchScoreRecord._score);
    }
}

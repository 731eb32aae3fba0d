/*
 * Shoots at the same corner again and again and checks how the keeper learns from it. Shoot begins
 * a shot, flicks at a place and returns the stars, so that more than zero is a goal.
 * Keeper.HasRead tells after a shot whether he had guessed the stroke. What he learns builds up
 * from shot to shot within a test, so their order and number matter to the expected ranges.
 */
namespace Ostrelle.Game.Tests;

/// <summary>A corner that is out of his reach used to score for ever.</summary>
public sealed class KeeperReadingTests : PlayersTest
{
    private static readonly Vector2 top = new(3.1f, 2.15f), low = new(-3.1f, 0.3f);

    [Theory]
    [InlineData(3, false, 95, 100)]
    [InlineData(7, false, 65, 85)]
    [InlineData(7, true, 75, 90)]
    [InlineData(GoalieController.MAX_DIFFICULTY, false, 35, 60)]
    public void Good_keepers_get_to_know_a_corner_that_always_scores(int difficulty, bool inTurn, int fewest, int most)
    {
        Prepare(difficulty: difficulty);
        var goals = 0;
        for (var i = 0; i < 200; i++)
            if (Shoot(inTurn && i % 2 == 1 ? low : top) > 0) goals++;
        // Of 200 shots, half the goals are the percentage: 95 needs at least 190 goals, 60 allows
        // up to 121. With inTurn, odd shots go to the low corner.
        Assert.InRange(goals / 2, fewest, most);
    }

    /// <summary>What can't be known to him, or must not be: the last match, a shot that is taken again, one that another game shows as well.</summary>
    [Theory]
    [InlineData("", true)]
    [InlineData("next match", false)]
    [InlineData("retake", false)]
    [InlineData("watched", false)]
    public void He_reads_only_what_he_has_seen_in_this_round(string between, bool mayRead)
    {
        Prepare(difficulty: GoalieController.MAX_DIFFICULTY);
        if (between == "watched") StageManager.CurrentMatchType = MatchData.Type.TurnBasedMultiplayer;
        var reads = 0;
        for (var i = 0; i < 16; i++)
        {
            Shoot(top);
            if (Keeper.HasRead) reads++;
            if (between == "next match") Shot.Get<ScenarioLogic>().OnFinalScenarioOver();
            if (between == "retake") Shot.Get<ScenarioLogic>().HandleOnRetake();
        }
        Assert.Equal(mayRead, reads > 0);
    }

    [Fact]
    public void When_he_knows_the_stroke_he_steps_across_before_the_ball_flies()
    {
        Prepare(difficulty: GoalieController.MAX_DIFFICULTY);
        var steps = new Dictionary<bool, float> { [false] = 0, [true] = 0 };
        for (var i = 0; i < 16; i++)
        {
            Begin();
            Flick(top.X, top.Y);
            var (start, kick) = (Keeper.centerMass.Position.X, 0f);
            Play(() =>
            {
                // The ball is kinematic while it rests, so this keeps his last place before the
                // launch.
                if (Shot.ball.IsKinematic) kick = Keeper.centerMass.Position.X;
            });
            // Holds the widest step for shots he read and for those he did not. Had he read none,
            // the first would stay 0 and miss its range below.
            steps[Keeper.HasRead] = MathF.Max(steps[Keeper.HasRead], kick - start);
            if (!Keeper.HasRead || Goal.End != ShotEnd.Saved) continue;
            Assert.Equal("miss_read", Shot.Get<FlickAdvice>().AfterMiss);
        }
        Assert.InRange(steps[true], 0.2f, 1);
        Assert.InRange(steps[false], 0, 0.05f);
    }

    private int Shoot(Vector2 place)
    {
        Begin();
        Flick(place.X, place.Y);
        return Play();
    }
}

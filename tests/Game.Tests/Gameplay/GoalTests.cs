/*
 * Checks how a shot ends: which event is raised, how many stars it brings, which kind of miss is
 * told and that a decided shot stays decided. Prepare puts a loose ball at a place with a velocity
 * and notes the goal, miss and star events; the tests then step the physics or call Miss
 * themselves. The goal's outcome lives in class-level members of Goal, which the tests read after
 * the shot. The last test is apart from this and follows the fading of the goal's highlight.
 */
namespace Ostrelle.Game.Tests;

public sealed class GoalTests : PitchTest
{
    private readonly List<string> events = [];

    /// <summary>
    /// Pitch comes first, since it supplies the shot whose ball is then taken over. Kinematic is
    /// switched off before the velocity is set, so that the ball really flies.
    /// </summary>
    private PracticeShot Prepare(Vector3 place, Vector3 velocity)
    {
        var shot = Pitch();
        Goal.OnGoal.Add(_ => events.Add("goal"));
        Goal.OnMiss.Add(() => events.Add("miss"));
        Goal.OnStarsCollected.Add(stars => events.Add($"{stars} stars"));
        shot.ball.IsKinematic = false;
        shot.ball.Transform.Position = place;
        shot.ball.Velocity = velocity;
        return shot;
    }

    [Fact]
    public void A_ball_on_the_edge_of_two_zones_scores_once()
    {
        Prepare(new Vector3(1.5f, 1, -2), new Vector3(0, 0, 30));
        Step(60);
        // Sorted because the order of the two events isn't part of the rule; a second goal or star
        // event would make the list longer and fail.
        Assert.Equal(["1 stars", "goal"], events.Order());
    }

    [Fact]
    public void The_best_zone_is_announced()
    {
        Prepare(new Vector3(3, 2.2f, -2), new Vector3(0, 0, 30));
        Step(60);
        Assert.Equal(["3 stars", "goal"], events.Order());
    }

    [Fact]
    public void The_crossbar_sends_a_ball_back_and_the_shot_can_still_miss_only_once()
    {
        var shot = Prepare(new Vector3(0, 2.75f, -2), new Vector3(0, 0, 30));
        Step(60);
        // A negative Z after a second means that the ball came back off the bar instead of passing
        // it.
        Assert.True(shot.ball.Transform.Position.Z < 0);
        shot.goal.Miss();
        // The repeated call must add neither a second miss nor another star event.
        shot.goal.Miss();
        Assert.Equal(["0 stars", "miss"], events.Order());
    }

    [Theory]
    [InlineData(Stage.Street)]
    [InlineData(Stage.Indoor)]
    [InlineData(Stage.National)]
    public void The_net_holds_the_ball_in_every_city(Stage city)
    {
        var shot = Prepare(new Vector3(0, 1, -2), new Vector3(0, 0, 30));
        StageManager.currentStage = city;
        Step(60);
        // Unchecked, 30 units a second would carry the ball to about Z = 28; staying within 1.9
        // shows that the net caught it.
        Assert.InRange(shot.ball.Transform.Position.Z, 0, 1.9f);
    }

    /// <summary>The card may hide a joker.</summary>
    [Theory]
    [InlineData(MatchData.Type.Career, 1)]
    [InlineData(MatchData.Type.FREEKICK, 0)]
    public void A_goal_is_cheered_at_once_unless_a_card_is_still_to_open(MatchData.Type type, int expected)
    {
        var cheers = 0;
        Goal.OnCheer.Add(() => cheers++);
        Prepare(new Vector3(0, 1, -2), new Vector3(0, 0, 30));
        (StageManager.CurrentMatchType, FreeKickManager.pIsMiniGame) = (type, true);
        // The goal counts in both cases; only the cheer is held back in the free kick mini game.
        Step(60);
        Assert.Equal((1, expected), (events.Count(static e => e == "goal"), cheers));
    }

    [Fact]
    public void A_held_ball_never_scores()
    {
        var shot = Prepare(Vector3.Zero, Vector3.Zero);
        shot.ball.IsKinematic = true;
        // Places the ball behind the goal line while it is still held, where a loose ball would
        // have scored.
        shot.ball.Transform.Position = new Vector3(0, 1, 1);
        Step(10);
        Assert.Empty(events);
    }

    /// <summary>Who had aimed far past the post was told to flick shorter.</summary>
    [Theory]
    [InlineData(7.2f, 3.9f, ShotEnd.Wide)]
    [InlineData(-7.2f, 3.9f, ShotEnd.Wide)]
    [InlineData(4.2f, 3.9f, ShotEnd.Over)]
    [InlineData(0, 2.8f, ShotEnd.Over)]
    [InlineData(4.2f, 1, ShotEnd.Wide)]
    public void The_larger_miss_is_told(float side, float height, ShotEnd end)
    {
        // The first and third rows share the height 3.9: at 7.2 to the side the sideways miss is
        // the larger, at 4.2 the upward one. At height 1 the ball isn't too high at all, so only
        // the side is left.
        var shot = Prepare(new Vector3(side, height, 0), default);
        shot.goal.Miss();
        Assert.Equal(end, Goal.End);
    }

    [Fact]
    public void Nothing_counts_after_the_goal_is_decided()
    {
        var shot = Prepare(new Vector3(0, 1, -2), new Vector3(0, 0, 30));
        Step(30);
        // The ball needs 2 / 30 s, about four frames, to reach the line, so the goal has been
        // noted by now and is cleared to leave only what Miss might add.
        events.Clear();
        shot.goal.Miss();
        Assert.Empty(events);
        Assert.False(Goal.miss);
    }

    [Fact]
    public void The_highlight_fades_in_real_time()
    {
        var light = new SceneObject("Highlight");
        light.Add<MeshRenderer>(r => r.SharedMaterial = new Material("Unlit/Transparent").Set("_TintColor", new Color(1, 0.5f, 0)));
        light.Add<GoalVisualizerAnimation>();
        // Stops game time, so only real time can drive the fade.
        Clock.Scale = 0;
        Assert.Equal(0.5f, AlphaAt(0.15f), 1);
        Assert.Equal(1, AlphaAt(0.5f), 2);
        Assert.Equal(0, AlphaAt(1.1f), 2);
        // The fade may change the alpha only; the colour must stay as it was set.
        Assert.Equal(0.5f, light.Get<MeshRenderer>().Material.GetColor("_TintColor").G);

        float AlphaAt(float time)
        {
            // Times count from the start of the test and only the remainder is stepped, so they
            // have to be asked for in rising order: after 0.15, asking for 0.5 steps another 0.35
            // s.
            StepSeconds(time - Clock.RealTime);
            return light.Get<MeshRenderer>().Material.GetColor("_TintColor").A;
        }
    }
}

/*
 * Flicks balls at chosen places of the goal and watches how the keeper moves, what he saves and
 * where he stands. A typical test calls Prepare for the difficulty, queues a stroke with Flick and
 * lets Play run the shot, with a callback that samples him as it goes on; Play returns the stars,
 * 0 when no goal is scored. Other tests set his state or position by hand, or just let time pass.
 * The ball flies towards positive Z, with the goal line at 0. Chance, match type and Goal.End are
 * static, so tests that repeat a shot must seed or set them again.
 */
namespace Ostrelle.Game.Tests;

public sealed class KeeperTests : PlayersTest
{
    [Theory]
    [InlineData(2.2f, 0.8f, "DiveLeft")]
    [InlineData(-2.2f, 0.8f, "DiveRight")]
    [InlineData(2, 1.4f, "DiveLeft")]
    [InlineData(-1.8f, 0.2f, "DiveRight")]
    [InlineData(0.5f, 1.2f, "Hands")]
    [InlineData(-0.6f, 0.5f, "Hands")]
    [InlineData(0, 2.2f, "JumpHigh")]
    public void He_saves_what_he_can_reach(float acrossGoal, float height, string movement)
    {
        Prepare(difficulty: 10);
        var seen = new HashSet<string>();
        Flick(acrossGoal, height);
        Assert.Equal(0, Play(() => seen.Add(Keeper.animator.Current)));
        Assert.Contains(movement, seen);
        // A kick flies towards positive Z, so a negative sign means that he sent the ball back and
        // did not merely slow it.
        Assert.Equal(-1, MathF.Sign(Shot.ball.Velocity.Z));
    }

    [Theory]
    [InlineData(10, 3.2f, 2.2f, 3)]
    [InlineData(10, -3.3f, 2, 3)]
    [InlineData(4, 2.8f, 0.8f, 2)]
    [InlineData(1, 1.7f, 0.8f, 2)]
    public void Good_shots_beat_him(int difficulty, float acrossGoal, float height, int stars)
    {
        Prepare(difficulty: difficulty);
        Flick(acrossGoal, height);
        Assert.Equal(stars, Play());
    }

    [Fact]
    public void A_tested_kick_has_him_step_there_without_a_ball()
    {
        Prepare(difficulty: 10);
        // TestKick takes the place to go to from this transform, so it has to be set first.
        Keeper.testPerdictLocation = new SceneObject("Test") { Transform = { Position = new Vector3(2.2f, 0.8f, 0) } }.Transform;
        Keeper.TestKick();
        var seen = new HashSet<string>();
        for (var frame = 0; frame < 120; frame++)
        {
            Step();
            seen.Add(Keeper.animator.Current);
        }
        Assert.Contains("left_strafe", seen);
    }

    /// <summary>He used to stand and watch high balls beside him, and to begin when it was over.</summary>
    [Theory]
    [InlineData(3, 3.3f, 2.4f, "DiveLeft")]
    [InlineData(3, -3.4f, 0.2f, "DiveRight")]
    [InlineData(5, -1.3f, 2.3f, "DiveRight")]
    [InlineData(5, 3.9f, 1, "DiveLeft")]
    [InlineData(10, 0, 2.8f, "JumpHigh")]
    public void He_goes_for_every_ball_in_time_to_be_seen(int difficulty, float acrossGoal, float height, string movement)
    {
        Prepare(difficulty: difficulty);
        Flick(acrossGoal, height);
        var (begun, passed) = (0f, 0f);
        Play(() =>
        {
            // Zero stands for not yet, so that the first frame of the movement counts and later
            // ones don't overwrite it. The same holds for the moment when the ball passes him.
            if (begun == 0 && Keeper.animator.IsIn(movement)) begun = Clock.Time;
            if (passed == 0 && Shot.ball.Transform.Position.Z > Keeper.Transform.Position.Z) passed = Clock.Time;
        });
        Assert.InRange(passed - begun, 0.25f, 0.55f);
    }

    /// <summary>He used to shoot to the post at six metres a second.</summary>
    [Theory]
    [InlineData(5, 3.4f, 2.2f)]
    [InlineData(11, 3.4f, 2.2f)]
    [InlineData(11, -3.5f, 1.2f)]
    [InlineData(11, 3.5f, 0.2f)]
    public void He_dives_no_faster_than_a_man_can(int difficulty, float acrossGoal, float height)
    {
        Prepare(difficulty: difficulty);
        var way = new List<float>();
        Flick(acrossGoal, height);
        Play(() => way.Add(Keeper.centerMass.Position.X));
        // He is measured over a tenth of a second, so that a jerk within one frame counts for
        // little. Each place is paired with the one this many frames earlier; 0.45 m between them
        // is the upper limit of 4.5 m/s.
        const int frames = (int)(0.1f / FrameTime);
        Assert.InRange(way.Skip(frames).Zip(way, static (after, before) => MathF.Abs(after - before) / (frames * FrameTime)).Max(), 3, 4.5f);
    }

    [Theory]
    [InlineData(4.8f, 1)]
    [InlineData(-9, 1.5f)]
    [InlineData(1.5f, 3.6f)]
    public void What_misses_the_goal_he_watches_from_where_he_can_be_seen(float acrossGoal, float height)
    {
        Prepare(difficulty: 10);
        var seen = new HashSet<string>();
        Flick(acrossGoal, height);
        Play(() => seen.Add(Keeper.animator.Current));
        StepSeconds(2);
        Assert.Contains("LetPass", seen);
        // His middle has to stay at least 0.6 m inside either post, even when the ball passes 9 m
        // beside the goal.
        Assert.InRange(Keeper.centerMass.Position.X, 0.6f - PracticeGoal.Half, PracticeGoal.Half - 0.6f);
    }

    [Theory]
    [InlineData(0.1f, -1)]
    [InlineData(0.23f, 1)]
    public void What_only_his_fingers_reach_flies_on(float besideHand, int direction)
    {
        Prepare(difficulty: 10);
        // No kick comes before this ball, so his state is set by hand to have him count as diving.
        Keeper._goalieState = GoalieController.GoalieState.Diving;
        var hand = Keeper.colliders.Find(static part => part.Name == "Bip001_L_Hand").Get<SphereCollider>();
        // Starts 0.3 m before the hand. At 20 m/s it is there after 0.015 s; 0.1 m beside the hand
        // it is turned back, 0.23 m beside it keeps its direction.
        Shot.ball.Transform.Position = hand.Transform.ToWorld(hand.Center) + new Vector3(besideHand, 0, -0.3f);
        Shot.ball.IsKinematic = false;
        Shot.ball.Velocity = new Vector3(0, 0, 20);
        Step(3);
        Assert.Equal(direction, MathF.Sign(Shot.ball.Velocity.Z));
    }

    /// <summary>Each of two games moves him on its own, with luck of its own.</summary>
    [Fact]
    public void Where_another_game_shows_the_same_shot_he_leaves_nothing_to_chance()
    {
        Prepare(difficulty: GoalieController.MAX_DIFFICULTY);
        StageManager.CurrentMatchType = MatchData.Type.TurnBasedMultiplayer;
        var ends = new List<float>();
        for (var seed = 1; seed <= 6; seed++)
        {
            // A different seed for each round: if any of his moves still hung on chance, his final
            // places would lie further apart than the range below allows.
            Chance.Seed(seed);
            Begin();
            StepSeconds(1.5f);
            Flick(3, 1);
            Play();
            ends.Add(Keeper.centerMass.Position.X);
        }
        Assert.InRange(ends.Max() - ends.Min(), 0, 0.06f);
    }

    /// <summary>A click after the flick used to blind him and to take the ball's bend away, and a second stroke steered the ball.</summary>
    [Theory]
    [InlineData(0.02f)]
    [InlineData(0.15f)]
    [InlineData(0.3f)]
    [InlineData(0.45f)]
    public void What_is_drawn_after_the_flick_changes_nothing(float pause)
    {
        Prepare(difficulty: 11);
        // The middle point lies 0.05 beside the way to the target, which gives the stroke a bend
        // that a later click could spoil.
        var (ball, bend) = (BallOnScreen(Shot), Toward(Shot, 3, 0.26f) + new Vector2(0.05f, 0));
        var ways = new List<HashSet<Vector3>>();
        foreach (var isFollowed in new[] { false, true })
        {
            // The same seed for both rounds, so that the second stroke is the only difference
            // between them.
            Chance.Seed(1);
            Begin();
            Draw((0, ball), (0.08f, bend), (0.16f, Toward(Shot, 2, 0.39f)));
            if (isFollowed)
            {
                Finger.Wait((int)(pause / FrameTime));
                Draw((0, ball), (0.2f, ball + new Vector2(-0.3f, 0.4f)));
            }
            var way = new HashSet<Vector3>();
            ways.Add(way);
            Play(() =>
            {
                // Only the free flight up to 3 m before the line is recorded, before he can touch
                // the ball. The places are compared exactly, without tolerance.
                if (!Shot.ball.IsKinematic && Shot.ball.Transform.Position is { Z: < -3 } place) way.Add(place);
            });
            Assert.Equal(ShotEnd.Saved, Goal.End);
            while (Finger.Remaining > 0) Step();
        }
        Assert.Equal(ways[0], ways[1]);
    }

    /// <summary>He meets a ball from the side a good way before the line, where it is nearer to the middle.</summary>
    [Theory]
    [InlineData(0, 0.8f, "miss_saved")]
    [InlineData(0, 1.6f, "miss_saved_near")]
    [InlineData(-8, 2.2f, "miss_saved_near")]
    [InlineData(-8, -0.8f, "miss_saved")]
    public void A_save_is_explained_by_where_the_ball_was_going(float side, float acrossGoal, string advice)
    {
        Prepare(difficulty: 9);
        Shot.data = PracticeRound.MakeShot(new Vector3(side, 0, -18), 9, 0);
        // He may let a ball in, so he gets up to five tries; the loop ends with the first save,
        // whose advice is then checked.
        for (var kick = 0; kick < 5 && Goal.End != ShotEnd.Saved; kick++)
        {
            Begin();
            Flick(acrossGoal, 1);
            Play();
        }
        Assert.Equal((ShotEnd.Saved, advice), (Goal.End, Shot.Get<FlickAdvice>().AfterMiss));
    }

    [Fact]
    public void He_waits_for_the_kick_even_when_it_comes_from_nearby()
    {
        Prepare(distance: 9, difficulty: 11);
        var kicked = false;
        ScenarioLogic.OnKick.Add(() => kicked = true);
        Flick(2.5f, 0.8f);
        // Checked as the shot runs: until OnKick has been raised he must be idle. The assertion
        // after it makes sure that he did dive, for a keeper who never moved would pass this one.
        Play(() => Assert.True(kicked || Keeper._goalieState == GoalieController.GoalieState.Idle, "He dived before the kick."));
        Assert.Equal(GoalieController.GoalieState.Diving, Keeper._goalieState);
    }

    [Fact]
    public void The_worst_keeper_stays_where_he_is()
    {
        Prepare(difficulty: 1);
        var place = Keeper.centerMass.Position;
        Flick(1.5f, 0.8f);
        // Compared with his place before the flick all through the shot, so that a step aside and
        // back would be noticed too.
        Play(() => Assert.True(Vector3.Distance(place, Keeper.centerMass.Position) < 0.01f));
    }

    [Theory]
    [InlineData(0, -1.5f)]
    [InlineData(3, -1.5f)]
    [InlineData(-1, -1)]
    [InlineData(-0.05f, -0.55f)]
    public void He_stands_where_no_post_is_in_the_way_of_his_dive(float z, float expected)
    {
        Prepare();
        Keeper.SetGoaliePosition(new Vector3(2.8f, 0, z), Quaternion.Identity);
        // A place on the line or behind it becomes 1.5 m before it. One that is 1 m before it
        // stays, while one just 0.05 m before it is moved out to 0.55 m.
        Assert.Equal(expected, Keeper.Transform.Position.Z, 3);
    }

    [Fact]
    public void He_steps_to_and_fro_between_the_posts()
    {
        Prepare(difficulty: 5);
        // Of so many ways to wait nearly all are side steps.
        Keeper._NumberOfIdleVariations = 20;
        var (left, right) = (0f, 0f);
        // Eight shots of 300 steps of 0.05 s give him 15 s of waiting each. The outermost places
        // are kept over all of them, as a single wait may bring little movement.
        for (var shot = 0; shot < 8; shot++)
        {
            Begin();
            for (var i = 0; i < 300; i++)
            {
                Step(1, 0.05f);
                (left, right) = (MathF.Min(left, Keeper.centerMass.Position.X), MathF.Max(right, Keeper.centerMass.Position.X));
            }
        }
        Assert.InRange(right - left, 0.3f, 4);
    }

    [Fact]
    public void He_dances_when_nothing_happens()
    {
        Prepare(difficulty: 5);
        StepSeconds(31);
        Assert.True(Keeper.animator.IsIn("Bored"));
        Flick(0, 1);
        Step(10);
        Assert.False(Keeper.animator.IsIn("Bored"));
    }

    [Theory]
    [InlineData(0.3f, 0, "DiveRight", 2, 0.2f)]
    [InlineData(-0.3f, 0, "DiveLeft", -2, 0.2f)]
    [InlineData(0, 0.2f, "Hands", 0, 1)]
    [InlineData(-0.3f, 0.17f, "Hands", 1, 1)]
    [InlineData(0.3f, -0.17f, "Hands", -1, -1)]
    public void A_player_steers_him_by_swipes(float x, float y, string movement, float ballX, float ballY)
    {
        Prepare(difficulty: GoalieController.MAX_DIFFICULTY);
        Keeper.Object.Add<PlayerControlledGolie>().Init(Keeper);
        var start = new Vector2(0.5f, 0.6f);
        Finger.Press(start * Screen.Size).Move((start + new Vector2(x, y)) * Screen.Size, 6).Release();
        Step(12);
        Assert.Equal(movement, Keeper.animator.Current);
        // A level swipe of 0.3 makes a dive, with BallPosX of 2 to the same side. With a rise or
        // fall of 0.17 it is a save with the hands, and BallPosX is 1 to the opposite side.
        Assert.Equal(new Vector2(ballX, ballY), new Vector2(Keeper.animator.GetFloat("BallPosX"), Keeper.animator.GetFloat("BallPosY")));
    }
}

/*
 * Checks fast balls: where a shot crosses a plane, whether it can skip thin things, and in which
 * order it meets triggers. At 36 units/s a ball covers 0.72 in one step of 0.02 s, far more than
 * the thickness of a post or glove, so the outcome depends on sweeping the path between two
 * positions. Expected places come from speed times 0.02 and the ball's radius of 0.11.
 */
namespace Ostrelle.Engine.Tests;

public sealed class FlightTests : PhysicsTest
{
    [Theory]
    [InlineData(29.2f, 1.8f)]
    [InlineData(20, 0.4f)]
    [InlineData(58, 2.5f)]
    public void A_shot_crosses_where_it_was_aimed(float speed, float height)
    {
        const float way = 20;
        Ground();
        var ball = Ball(new Vector3(0, 0.11f, -way));
        ball.IsKinematic = true;
        Step();
        var time = way / speed;
        ball.IsKinematic = false;
        // The upward speed that brings the ball to the height after the flight time: the rise
        // divided by the time, plus half of what gravity takes. At speed 20 and height 0.4 the
        // time is 1 s, so it is 0.29 + 4.905 = 5.195.
        ball.Velocity = new Vector3(0, (height - 0.11f) / time + 9.81f * time / 2, speed);
        var before = ball.Transform.Position;
        StepUntil(() =>
        {
            if (ball.Transform.Position.Z >= 0) return true;
            before = ball.Transform.Position;
            return false;
        });
        var after = ball.Transform.Position;
        // The last step jumps over z = 0, by up to 1.16 at speed 58, so the height there is
        // interpolated between the positions on either side. The sag left out by the straight line
        // is below 0.001.
        var crossing = Vector3.Lerp(before, after, -before.Z / (after.Z - before.Z));
        Assert.InRange(crossing.Y, height - 0.02f, height + 0.02f);
    }

    [Fact]
    public void No_hard_shot_passes_through_a_post_and_all_bounce_back()
    {
        var post = new SceneObject("Post").Add<CapsuleCollider>(c => (c.Radius, c.Height) = (0.06f, 4));
        for (var shot = 0; shot < 40; shot++)
        {
            // The start moves back by 0.02 per shot, 0.78 in all, which covers every phase of a
            // 0.72 step in relation to the post. The sideways shift, up to 0.039, also tries hits
            // off centre.
            var ball = Ball(new Vector3(0.001f * shot, 0, -3 - shot * 0.02f), new Vector3(0, 0, 36));
            ball.UsesGravity = false;
            Step(12, Clock.StepLength);
            Assert.True(ball.Velocity.Z < -10, $"Shot {shot} left the post at {ball.Velocity}.");
            // Removed at once, so that the next ball meets nothing but the post.
            ball.Object.DestroyNow();
        }
        Assert.True(post.IsOn);
    }

    [Fact]
    public void Triggers_are_met_in_order_and_once()
    {
        Listen(Box("Line", new Vector3(0, 0, 1.2f), new Vector3(4, 4, 0.1f), true));
        Listen(Box("Goal", new Vector3(0, 0, 1.9f), new Vector3(4, 4, 1), true));
        Listen(Box("Glove", new Vector3(0, 0, 1.05f), new Vector3(1, 1, 0.1f), true));
        // 55 units/s is 1.1 per step. In the third step the ball's front goes from 0.31 to 1.41
        // and passes the near faces at 1.0, 1.15 and 1.4, so all three meetings fall into one step
        // and must be sorted along the path, not by creation.
        var ball = Ball(new Vector3(0, 0, -2), new Vector3(0, 0, 55));
        Step(4, Clock.StepLength);
        Assert.Equal(["Glove meets Ball", "Line meets Ball", "Goal meets Ball"], Log);
        Assert.Equal(55, ball.Velocity.Z, 3);
    }

    [Fact]
    public void A_save_beats_the_goal_behind_the_keeper()
    {
        Listen(Box("Goal", new Vector3(0, 0, 1), new Vector3(4, 4, 1), true));
        var glove = Box("Glove", new Vector3(0, 0, 0.3f), new Vector3(1, 1, 0.1f), true);
        var incoming = Vector3.Zero;
        var ball = Ball(new Vector3(0, 0, -0.2f), new Vector3(0, 0, 50));
        glove.Object.Add<Listener>(l => l.Overlapped = (_, other) =>
        {
            incoming = other.Body!.Velocity;
            // Changed inside the callback, the velocity ends the sweep where the glove was
            // touched. Otherwise the step would carry the ball on to 0.8, inside the goal.
            other.Body!.Velocity = new Vector3(0, 0, -5);
        });
        Step(1, Clock.StepLength);
        Assert.Equal(50, incoming.Z, 3);
        // The ball stands at the glove's face, 0.3 - 0.05 = 0.25, less its radius. Five steps at
        // -5 then take it back by 0.5.
        Assert.Equal(0.25f - 0.11f, ball.Transform.Position.Z, 2);
        Step(5, Clock.StepLength);
        Assert.Equal(0.14f - 0.5f, ball.Transform.Position.Z, 2);
        Assert.Empty(Log);
    }

    [Fact]
    public void A_jump_by_code_sweeps_nothing()
    {
        Listen(Box("Goal", Vector3.Zero, new Vector3(4, 4, 1), true));
        var ball = Ball(new Vector3(0, 0, -5));
        Step(1, Clock.StepLength);
        // Set by code from one side of the goal to the other: the way between is not swept.
        // Landing inside, as below, is met.
        ball.Transform.Position = new Vector3(0, 0, 5);
        Step(2, Clock.StepLength);
        Assert.Empty(Log);
        ball.Transform.Position = new Vector3(0, 0, 0);
        Step(2, Clock.StepLength);
        Assert.Equal(["Goal meets Ball"], Log);
    }

    [Fact]
    public void A_ball_bounces_rolls_and_comes_to_rest()
    {
        var ground = Ground();
        Listen(ground);
        var ball = Ball(new Vector3(0, 2, 0), new Vector3(3, 0, 0));
        var highest = 0f;
        // The fall of 1.89 takes about 0.62 s, so after 40 steps the first bounce is over. With
        // restitution 0.55 the next peak is 0.11 + 0.55 * 0.55 * 1.89 = 0.68, which the loop
        // finds.
        Step(40, Clock.StepLength);
        for (var i = 0; i < 40; i++)
        {
            Step(1, Clock.StepLength);
            highest = MathF.Max(highest, ball.Transform.Position.Y);
        }
        Assert.InRange(highest, 0.55f, 0.75f);
        Step(400, Clock.StepLength);
        Assert.Equal(0.11f, ball.Transform.Position.Y, 2);
        Assert.Equal(0, ball.Velocity.Y, 3);
        // Speed of the ball's lowest point over the ground: zero means that it rolls without
        // slipping.
        var surface = ball.Velocity.X + ball.AngularVelocity.Z * 0.11f;
        Assert.Equal(0, surface, 2);
        var hits = Log.Count;
        Assert.InRange(hits, 3, 10);
        Step(100, Clock.StepLength);
        // Rolling on is one lasting contact, so no new hit may be logged.
        Assert.Equal(hits, Log.Count);
    }

    [Fact]
    public void A_net_switched_on_around_the_ball_keeps_it_in()
    {
        var net = Box("Net", new Vector3(0, 0, 2), new Vector3(4, 4, 0.1f));
        net.Enabled = false;
        var ball = Ball(new Vector3(0, 0, -1), new Vector3(0, 0, 40));
        ball.UsesGravity = false;
        var goal = Box("Goal", new Vector3(0, 0, 1), new Vector3(4, 4, 1.5f), true);
        // The net comes on in the middle of a step, within the callback. At 0.8 per step the ball
        // reaches it soon after, so the net has to take part from then on.
        goal.Object.Add<Listener>(l => l.Overlapped = (_, _) => net.Enabled = true);
        Step(20, Clock.StepLength);
        Assert.True(ball.Transform.Position.Z < 2, $"The ball got out to {ball.Transform.Position}.");
    }

    [Fact]
    public void A_held_ball_reads_no_velocity_and_its_new_one_holds_when_let_go()
    {
        var ball = Ball(Vector3.Zero, new Vector3(0, 0, 9));
        ball.IsKinematic = true;
        Assert.Equal(Vector3.Zero, ball.Velocity);
        Step(3, Clock.StepLength);
        Assert.Equal(Vector3.Zero, ball.Transform.Position);
        ball.IsKinematic = false;
        ball.Velocity = new Vector3(0, 0, 10);
        Step(1, Clock.StepLength);
        Assert.Equal(0.2f, ball.Transform.Position.Z, 4);
    }

    [Fact]
    public void A_run_with_the_same_steps_repeats_exactly()
    {
        var first = Run();
        // Clears the first run's scene and state, so the second starts alike. The comparison is
        // exact, without tolerance.
        ClassState.Reset();
        Assert.Equal(first, Run());

        static Vector3 Run()
        {
            Ground();
            new SceneObject("Post").Add<CapsuleCollider>(c => (c.Radius, c.Height) = (0.06f, 4));
            var crate = Box("Crate", new Vector3(0.4f, 0.5f, -3), Vector3.One);
            crate.Object.Add<Body>(b => b.Mass = 5);
            var ball = Ball(new Vector3(0.05f, 0.11f, -8), new Vector3(0, 3, 30));
            Step(200, Clock.StepLength);
            return ball.Transform.Position + crate.Transform.Position;
        }
    }
}

/*
 * Checks how bodies fall, rest, collide, sleep and report contacts. The tests build a small scene
 * with the helpers of the base class and step it by Clock.StepLength, so that each frame makes one
 * simulation step of 0.02 s; 50 steps are one second. Expected positions follow from that, with
 * the ground's top at y = 0. Meetings are read from Log, which the objects passed to Listen fill.
 */
namespace Ostrelle.Engine.Tests;

public sealed class BodyTests : PhysicsTest
{
    [Fact]
    public void A_crate_falls_rests_and_sleeps()
    {
        Listen(Ground());
        var crate = Box("Crate", new Vector3(0, 1.5f, 0), Vector3.One);
        var body = crate.Object.Add<Body>(b => b.Mass = 10);
        // Four seconds, enough to fall one unit, settle and go to sleep. A cube of size 1 rests
        // with its centre at 0.5, and the landing is logged once however long the contact lasts.
        Step(200, Clock.StepLength);
        Assert.Equal(0.5f, crate.Transform.Position.Y, 1);
        Assert.Equal(["Ground hits Crate"], Log);
        Assert.True(body.IsAsleep);
        // The push must also wake the body. At 5 units/s upwards it gains about 0.8 in 0.2 s, from
        // 0.5 to 1.3.
        body.Push(new Vector3(0, 5, 0), ForceKind.VelocityChange);
        Step(10, Clock.StepLength);
        Assert.True(crate.Transform.Position.Y > 1);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_sleeping_crate_falls_when_it_is_lifted_or_its_table_goes(bool isLifted)
    {
        Ground();
        var table = Box("Table", new Vector3(0, 1, 0), new Vector3(2, 0.2f, 2));
        // The table's top is at 1 + 0.1 = 1.1, so a crate centred at 1.6 rests on it from the
        // start.
        var crate = Box("Crate", new Vector3(0, 1.6f, 0), Vector3.One);
        var body = crate.Object.Add<Body>();
        Step(200, Clock.StepLength);
        Assert.True(body.IsAsleep);
        // Neither change goes through the crate's body, yet both have to wake it. Four units to
        // the side is clear of the table, which reaches only 1 from its centre.
        if (isLifted) crate.Transform.Position += new Vector3(4, 0, 0);
        else table.Object.SetActive(false);
        Step(100, Clock.StepLength);
        Assert.Equal(0.5f, crate.Transform.Position.Y, 1);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_crate_falls_through_ground_that_its_layer_ignores_from_now_on(bool byLayer)
    {
        // Set beforehand, this changes nothing while the crate is in layer 0; the later change of
        // layer makes it count. In the other case the rule itself changes while the crate already
        // touches the ground. Either way an existing contact has to be dropped.
        if (byLayer) Physics.Ignore(0, 5);
        Ground();
        var crate = Box("Crate", new Vector3(0, 0.5f, 0), Vector3.One);
        crate.Object.Add<Body>();
        Step(5, Clock.StepLength);
        if (byLayer) crate.Object.Layer = 5;
        else Physics.Ignore(0, 0);
        Step(50, Clock.StepLength);
        Assert.True(crate.Transform.Position.Y < -1, $"The crate is at {crate.Transform.Position}.");
    }

    [Fact]
    public void A_mass_counts_from_the_moment_it_is_set()
    {
        var heavy = Box("Heavy", Vector3.Zero, Vector3.One).Object.Add<Body>(b => b.UsesGravity = false);
        var light = Box("Light", new Vector3(3, 0, 0), Vector3.One).Object.Add<Body>(b => b.UsesGravity = false);
        Step(5, Clock.StepLength);
        // Both bodies have already been simulated with equal masses. The light one closes the gap
        // of 2 in 0.4 s; had the new mass not counted, the heavy one would leave at about 2.5 or
        // more instead of a few thousandths.
        heavy.Mass = 1000;
        light.Velocity = new Vector3(-5, 0, 0);
        Step(50, Clock.StepLength);
        Assert.InRange(heavy.Velocity.Length(), 0.001f, 0.1f);
    }

    [Fact]
    public void A_ball_moves_a_crate_and_loses_speed()
    {
        Ground();
        var crate = Box("Crate", new Vector3(0, 0.5f, 3), Vector3.One);
        var crateBody = crate.Object.Add<Body>(b => b.Mass = 2);
        var ball = Ball(new Vector3(0, 0.6f, 0), new Vector3(0, 0, 30));
        Step(10, Clock.StepLength);
        // The ball brings a momentum of 0.43 * 30 = 12.9. Shared with a crate of mass 2 that gives
        // 12.9 / 2.43 = 5.3 without any bounce and twice that, 10.6, with a perfect one; friction
        // on the ground takes some away.
        Assert.InRange(crateBody.Velocity.Z, 3, 12);
        Assert.True(ball.Velocity.Z < 0);
    }

    [Fact]
    public void Free_fall_is_exact_for_every_body()
    {
        var crate = Box("Crate", Vector3.Zero, Vector3.One);
        crate.Object.Add<Body>();
        Step(50, Clock.StepLength);
        // One second of fall is 9.81 / 2 = 4.905. Adding gravity to the velocity first and then
        // moving by the whole step would give about 5.00, which two decimals tell apart.
        Assert.Equal(-9.81f / 2, crate.Transform.Position.Y, 2);
    }

    [Fact]
    public void A_kinematic_body_moves_and_pushes()
    {
        var board = Box("Board", Vector3.Zero, new Vector3(1, 1, 0.2f)).Object.Add<Body>(b => b.IsKinematic = true);
        var ball = Ball(new Vector3(0, 0, 0.25f));
        ball.UsesGravity = false;
        for (var i = 1; i <= 10; i++)
        {
            // A new target before each step: 0.04 in 0.02 s is 2 units/s, the least speed the ball
            // must end with. The board's face starts at 0.1 and the ball's back at 0.14, so they
            // meet almost at once.
            board.MoveTo(new Vector3(0, 0, 0.04f * i));
            Step(1, Clock.StepLength);
        }
        Assert.Equal(0.4f, board.Transform.Position.Z, 4);
        // A kinematic body reads no velocity although it was moved and has pushed the ball.
        Assert.Equal(Vector3.Zero, board.Velocity);
        Assert.True(ball.Velocity.Z >= 2, $"The ball moves at {ball.Velocity}.");
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_body_that_is_let_go_keeps_the_velocity_set_in_the_same_callback(bool velocityFirst)
    {
        var ball = Ball(Vector3.Zero, new Vector3(0, 0, 5));
        ball.UsesGravity = false;
        ball.IsKinematic = true;
        Step(1, Clock.StepLength);
        if (velocityFirst) ball.Velocity = new Vector3(0, 0, 10);
        ball.IsKinematic = false;
        if (!velocityFirst) ball.Velocity = new Vector3(0, 0, 10);
        Step(1, Clock.StepLength);
        // One step at 10 units/s is 0.2. Had the old velocity of 5 come back on release, the ball
        // would be at 0.1.
        Assert.Equal(0.2f, ball.Transform.Position.Z, 4);
    }

    [Fact]
    public void Triggers_on_moving_bones_meet_a_held_ball()
    {
        var keeper = new SceneObject("Keeper");
        keeper.Add<Body>(b => b.IsKinematic = true);
        var hand = new SceneObject("Hand", keeper) { Transform = { LocalPosition = new Vector3(2, 0, 0) } };
        Listen(hand.Add<SphereCollider>(c => (c.Radius, c.IsTrigger) = (0.16f, true)));
        var torso = new SceneObject("Torso", keeper);
        torso.Add<CapsuleCollider>(c => (c.Radius, c.IsTrigger) = (3, true));
        var still = Box("Board", new Vector3(0, 0, 1), new Vector3(1, 1, 0.5f));
        Step(2, Clock.StepLength);
        // The torso's radius of 3 takes in both the hand and the board, but colliders of the same
        // keeper do not meet, and only the hand is listened to.
        Assert.Empty(Log);
        // The hand now reaches to 0.7 + 0.16 = 0.86, past the board's face at 0.75. Moving the
        // child alone has to be noticed, as the body stays where it is.
        hand.Transform.LocalPosition = new Vector3(0, 0, 0.7f);
        Step(2, Clock.StepLength);
        Assert.Equal(["Hand meets Board"], Log);
        // Off and on again with no step between still counts as a new meeting, so a second line is
        // logged.
        still.Enabled = false;
        still.Enabled = true;
        Step(2, Clock.StepLength);
        Assert.Equal(2, Log.Count);
    }

    [Fact]
    public void Layers_that_ignore_each_other_pass()
    {
        var wall = Box("Wall", new Vector3(0, 0, 1), new Vector3(1, 1, 0.2f));
        var goal = Box("Goal", new Vector3(0, 0, 2), new Vector3(1, 1, 0.2f), true);
        Listen(goal);
        wall.Object.Layer = goal.Object.Layer = Layers.Number("Wall");
        var ball = Ball(Vector3.Zero, new Vector3(0, 0, 30));
        ball.Object.Layer = Layers.Number("Ball");
        Physics.Ignore(ball.Object.Layer, wall.Object.Layer);
        Step(10, Clock.StepLength);
        // 30 units/s for 0.2 s is 6: neither the solid wall nor the trigger has slowed the ball,
        // and the trigger has stayed silent too.
        Assert.Equal(6, ball.Transform.Position.Z, 2);
        Assert.Empty(Log);
    }

    private sealed class Follower : Component
    {
        public Body? Target;
        public readonly List<float> Seen = [];

        protected override void OnLateFrame() => Seen.Add(Target!.Transform.Position.Z);
    }

    [Fact]
    public void Late_callbacks_and_the_picture_see_bodies_between_their_steps()
    {
        var ball = Ball(Vector3.Zero, new Vector3(0, 0, 10));
        ball.UsesGravity = false;
        var follower = new SceneObject("Camera").Add<Follower>(f => f.Target = ball);
        // Four frames of 0.005 s make one simulation step. The follower must nevertheless see the
        // ball advance by 10 * 0.005 = 0.05 in each frame rather than by 0.2 in every fourth; the
        // first frames are left out of the comparison.
        Step(20, 0.005f);
        for (var i = 8; i < follower.Seen.Count; i++) Assert.Equal(0.05f, follower.Seen[i] - follower.Seen[i - 1], 0.001f);
        Assert.Equal(1, ball.Transform.Position.Z, 0.001f);
        ball.Transform.Position = new Vector3(0, 0, -9);
        Step(1, 0.005f);
        // A position set by code shows at once and is not blended with the old one.
        Assert.Equal(-9, follower.Seen[^1]);
    }

    [Fact]
    public void The_contact_tells_points_and_sides()
    {
        Box("Wall", new Vector3(0, 0, 1), new Vector3(4, 4, 0.2f));
        var ball = Ball(Vector3.Zero, new Vector3(0, 0, 30));
        Contact? seen = null;
        ball.Object.Add<Listener>(l => l.Touched = c => seen = c);
        Step(3, Clock.StepLength);
        Assert.NotNull(seen);
        Assert.Equal("Wall", seen.OtherObject.Name);
        Assert.Null(seen.OtherBody);
        // The wall's near face is at 1 - 0.1 = 0.9, and the normal points from the wall back to
        // the ball. OtherBody is null because the wall has a collider but no Body.
        Assert.Equal(0.9f, seen.Points[0].Point.Z, 2);
        Assert.Equal(-1, seen.Points[0].Normal.Z, 2);
    }

    [Fact]
    public void Bodies_of_layers_that_ignore_each_other_fall_through_each_other()
    {
        var ground = Ground();
        ground.Object.Layer = Layers.Number("Ground");
        var ghost = Box("Ghost", new Vector3(0, 0.6f, 0), Vector3.One).Object.Add<Body>();
        // A body without a collider has nothing to collide with and must fall just the same.
        var bare = new SceneObject("Bare").Add<Body>();
        Physics.Ignore(Layers.Default, ground.Object.Layer);
        Step(50, Clock.StepLength);
        Assert.True(ghost.Transform.Position.Y < -2);
        Assert.True(bare.Transform.Position.Y < -2);
    }

    [Fact]
    public void Steady_simulation_allocates_nothing()
    {
        Ground();
        var ball = Ball(new Vector3(0, 1, 0), new Vector3(0, 0, 3));
        for (var i = 0; i < 5; i++) Box("Crate", new Vector3(3 + 2 * i, 0.5f, 0), Vector3.One).Object.Add<Body>();
        var keeper = new SceneObject("Keeper") { Transform = { Position = new Vector3(0, 0, -5) } };
        keeper.Add<Body>(b => b.IsKinematic = true);
        keeper.Add<CapsuleCollider>(c => c.IsTrigger = true);
        // Warm-up runs, so that buffers that grow and code that is compiled on first use do not
        // count in the measured run.
        for (var i = 0; i < 3; i++) Run();
        Assert.Equal(0, Allocations.Of(Run));

        void Run()
        {
            for (var i = 0; i < 30; i++)
            {
                keeper.Transform.Position += new Vector3(0.01f, 0, 0);
                ball.Velocity = new Vector3(0, 0, 3);
                ball.Transform.Position = new Vector3(0, 3, 0);
                // Simulates directly instead of through the frame loop, so that only the physics
                // is measured. Ball and keeper are moved before each step to keep moved transforms
                // part of the measured work.
                Physics.Simulate(Clock.StepLength);
            }
        }
    }
}

/*
 * Runs powerup effects against a simulated pitch and checks what they do to balls, defenders,
 * loose things and the shot's result. Most tests build the pitch with PitchWithPowerups, bring an
 * effect into play through Activate, then draw a flick with Shoot or Draw and look at positions,
 * stars or the list of balls in play. Activation has to come before the flick, and a second flick
 * on the same pitch needs shot.Begin first. The trail test drives PowerupManager's kick, goal and
 * end handlers by hand instead, so that each moment can be checked alone.
 */
namespace Ostrelle.Game.Tests;

/// <summary>What the powerups do to real shots.</summary>
public sealed class BallEffectTests : PowerupTest
{
    /// <summary>
    /// Ball and foot stand in different places, so equal positions prove which of the two the
    /// effect follows. The handlers are called in the order of a real shot: kick, goal, end of the
    /// scenario.
    /// </summary>
    [Fact]
    public void An_effect_follows_the_foot_and_then_the_ball_with_trails_that_come_and_fade()
    {
        var shot = PitchWithPowerups();
        var foot = new SceneObject("Foot") { Transform = { Position = new Vector3(1, 2, -20) } };
        var template = Service.powerupTemplates[(int)PowerupType.GoldenBall];
        // The trail starts out disabled, so that only the Kick trigger can be what switches it on.
        template.Get<PowerupEffect>().powerupTrails = [new() { renderer = template.Add<Trail>(t => t.Enabled = false), start = TriggerTime.Kick, end = TriggerTime.Goal }];
        PowerupManager.Initialize(shot.ball.Transform, foot.Transform, Vector3.Zero);
        var golden = Activate<GoldenBall>(PowerupType.GoldenBall);
        var trail = golden.Get<Trail>();
        Step();
        Assert.Equal(foot.Transform.Position, golden.Transform.Position);
        Assert.False(trail.Enabled);

        PowerupManager.HandleOnKick();
        Step();
        Assert.Equal(shot.ball.Transform.Position, golden.Transform.Position);
        Assert.Equal((true, 0.5f), (trail.Enabled, trail.Seconds));
        // The goal lets the trail shrink from 0.5 seconds rather than cutting it: after 0.2 s it
        // must be shorter but still there, after 0.55 s it must be off.
        PowerupManager.HandleOnGoal();
        StepSeconds(0.2f);
        Assert.InRange(trail.Seconds, 0.01f, 0.45f);
        StepSeconds(0.35f);
        Assert.False(trail.Enabled);

        // The effect's object outlives the end of the scenario by about a second: it still exists
        // after 0.9 s and is gone after 1.1 s. The manager's record of active powerups is separate
        // from that object and still names the golden ball.
        PowerupManager.HandleScenarioEnd();
        StepSeconds(0.9f);
        Assert.True(golden);
        StepSeconds(0.2f);
        Assert.False(golden);
        Assert.True(PowerupManager.PowerupIsActive(PowerupType.GoldenBall));
    }

    /// <summary>Also when the ball would be past him before the next step.</summary>
    [Fact]
    public void A_fire_ball_burns_the_first_man_out_of_its_way_and_ends_all_powerups()
    {
        var shot = PitchWithPowerups();
        // The ball starts at z = -20 and flies toward z = 0, so the man at -10 is met before the
        // one at -6.
        var (first, second) = (AddDefender(0, -10), AddDefender(0, -6));
        // This charge is never used; it is there to show that the burn also clears the free
        // powerups, not just the active ones.
        PowerupManager.FreePowerUps([new() { powerupType = PowerupType.MultiBall, count = 1 }], clear: false);
        Activate<FireBall>(PowerupType.FireBall);
        Activate<GoldenBall>(PowerupType.GoldenBall);
        Shoot(shot, Toward(shot, 0, 0.4f), 0.2f);
        // The burnt man is moved far aside, to x = 100, while the one behind him keeps his place.
        Assert.Equal(100, first.Position.X);
        Assert.Equal(0, second.Position.X);
        Assert.Empty(PowerupManager.ActivePowerups);
        Assert.Empty(Service.freePowerUps);
    }

    /// <summary>The same flick goes a metre past the post without it.</summary>
    [Theory]
    [InlineData(-4.6f)]
    [InlineData(4.6f)]
    public void A_magnet_ball_is_drawn_into_the_goal(float aim)
    {
        var shot = PitchWithPowerups();
        // The first shot proves that this aim misses by itself; without it the second result would
        // say nothing about the magnet.
        Assert.Equal(0, Shoot(shot, Toward(shot, aim, 0.45f), 0.2f));
        shot.Begin();
        Activate<MagnetBall>(PowerupType.MagnetBall);
        Assert.InRange(Shoot(shot, Toward(shot, aim, 0.45f), 0.2f), 1, 3);
    }

    /// <summary>What had been solid used to fall through the pitch after the shot.</summary>
    [Fact]
    public void A_magnet_ball_drags_what_is_loose_and_puts_it_back_as_it_was()
    {
        var shot = PitchWithPowerups();
        var can = AddLoose("Can", new Vector3(2, 0.2f, -16));
        var ghost = AddLoose("Ghost", new Vector3(-2, 0.2f, -16), isTrigger: true, usesGravity: false);
        var coin = AddLoose("Coin", new Vector3(-3, 0.2f, -16));
        coin.Object.Tag = "Collectible";
        // The boxes are 0.3 high and centred at 0.2, so those with gravity first drop 0.05 to the
        // ground. Places are noted after that, or the drop would count as a failure to return.
        StepSeconds(0.5f);
        var places = new[] { can.Transform.Position, ghost.Transform.Position, coin.Transform.Position };
        Activate<MagnetBall>(PowerupType.MagnetBall);
        StepSeconds(0.5f);
        Assert.True(Vector3.Distance(can.Transform.Position, places[0]) > 0.3f);
        Shoot(shot, Toward(shot, 0, 0.45f), 0.2f);
        StepSeconds(1);
        // Can and ghost have opposite settings, so putting back one fixed pair of values for both
        // would fail here.
        Assert.Equal((false, true), (can.Get<Collider>().IsTrigger, can.UsesGravity));
        Assert.Equal((true, false), (ghost.Get<Collider>().IsTrigger, ghost.UsesGravity));
        foreach (var (body, place) in new[] { can, ghost, coin }.Zip(places)) Assert.True(Vector3.Distance(place, body.Transform.Position) < 0.02f, body.Name);
    }

    /// <summary>
    /// Before the kick the extra balls wait small beside the real one; with the kick they grow to
    /// full size and leave at 10 degrees to either side, as fast as the real ball.
    /// </summary>
    [Fact]
    public void A_multi_ball_flies_as_three()
    {
        var shot = PitchWithPowerups();
        var multi = Activate<MultiBall>(PowerupType.MultiBall);
        Step();
        Assert.Equal(new Vector3(-0.3f, PracticeBall.Radius, -20), multi.extraBallA.Transform.Position);
        Assert.Equal(0.35f, multi.extraBallA.Transform.LocalScale.X);
        var velocity = Vector3.Zero;
        shot.Get<KickHandler>().OnKickImpactApplied.Add(v => velocity = v);
        // Draw only queues the finger's movement. The steps below play it until the kick handler
        // reports a velocity, which marks the moment of the kick.
        Draw((0, BallOnScreen(shot)), (0.2f, Toward(shot, 0, 0.45f)));
        while (velocity == Vector3.Zero) Step();
        var (a, b) = (multi.extraBallA.rigidbody, multi.extraBallB.rigidbody);
        Assert.Equal((1, 1), (a.Transform.LocalScale.X, b.Transform.LocalScale.X));
        Step(10);
        foreach (var (ball, angle) in new[] { (a, 10f), (b, -10f) })
        {
            // Measured from the real ball's place, not from 0.3 m beside it, where the extra ball
            // waited. The angle is compared in whole degrees, the speed to one decimal.
            var flown = ball.Transform.Position - shot.ballPlace;
            Assert.Equal(angle, MathF.Atan2(flown.X, flown.Z) / Maths.DegreesToRadians, 0);
            Assert.Equal(shot.ball.Velocity.Length(), ball.Velocity.Length(), 1);
        }
    }

    /// <summary>One lost ball is no miss yet: any of the three may score.</summary>
    [Fact]
    public void Any_of_three_balls_scores()
    {
        // Five metres across at 16 m is about 17 degrees, which misses. The extra ball turned 10
        // degrees back toward the middle is left with about 7 degrees and crosses some 2 m from
        // the centre.
        var shot = PitchWithPowerups(distance: 16);
        Assert.Equal(0, Shoot(shot, Toward(shot, 5, 0.45f), 0.2f));
        shot.Begin();
        Activate<MultiBall>(PowerupType.MultiBall);
        Assert.InRange(Shoot(shot, Toward(shot, 5, 0.45f), 0.2f), 1, 3);
    }

    /// <summary>A wide ball counted twice, and one that came back from the wall not at all: the player looked at the lawn for seconds.</summary>
    [Fact]
    public void Three_balls_have_missed_as_soon_as_each_is_lost()
    {
        var shot = PitchWithPowerups();
        var (real, a, b) = Launch(shot);
        // Past the goal line, wide of the goal and still flying away: lost as a wide ball.
        Lose(a, new Vector3(6, 1, 1), new Vector3(0, 0, 9));
        Assert.Equal([real, b], shot.goal.InPlay);
        // Far in front of the goal and rolling back: lost as one that came off the wall.
        Lose(b, new Vector3(0, 1, -9), new Vector3(0, 0, -5));
        Assert.Equal([real], shot.goal.InPlay);
        Assert.False(shot.IsDecided);
        Lose(real, new Vector3(0, 1, -9), new Vector3(0, 0, -5));
        Assert.True(shot.IsDecided && Goal.miss);

        static void Lose(Body ball, Vector3 place, Vector3 velocity)
        {
            (ball.Transform.Position, ball.Velocity) = (place, velocity);
            // The goal needs some frames to notice the new place and take the ball out of play.
            Step(20);
        }
    }

    /// <summary>
    /// Kicks with a multi ball and returns once the goal has balls in play, because the list is
    /// empty until then and losing a ball earlier would prove nothing.
    /// </summary>
    private (Body Real, Body A, Body B) Launch(PracticeShot shot)
    {
        var multi = Activate<MultiBall>(PowerupType.MultiBall);
        Draw((0, BallOnScreen(shot)), (0.2f, Toward(shot, 0, 0.45f)));
        while (shot.goal.InPlay.Count == 0) Step();
        return (shot.ball, multi.extraBallA.rigidbody, multi.extraBallB.rigidbody);
    }

    /// <summary>
    /// Each defender gets his own ice cube. Its collider is solid without fire and a trigger with
    /// it, so a burning ball passes through.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_freeze_ball_puts_the_wall_into_ice_that_only_fire_gets_through(bool burns)
    {
        var shot = PitchWithPowerups();
        AddDefender(-0.5f, -10);
        AddDefender(0.5f, -10);
        var frozen = new List<bool>();
        // The listeners are added before the activation, which raises the first event at once. Two
        // men are frozen but just one event is expected: it is raised for the wall, not for each
        // man.
        FreezeBall.OnFreezeActivated.Add(() => frozen.Add(true));
        FreezeBall.OnFreezeDeactivated.Add(() => frozen.Add(false));
        Activate<FreezeBall>(PowerupType.FreezeBall);
        if (burns) Activate<FireBall>(PowerupType.FireBall);
        var cubes = Scenes.FindAll<IceCube>();
        Assert.Equal(2, cubes.Count);
        Assert.All(cubes, cube => Assert.Equal(burns, cube.Get<Collider>().IsTrigger));
        Assert.Equal([true], frozen);
        PowerupManager.HandleScenarioEnd();
        Step();
        Assert.Empty(Scenes.FindAll<IceCube>());
        Assert.Equal([true, false], frozen);
        Assert.True(shot);
    }

    /// <summary>
    /// Brings a powerup into play without charge or gold and returns its effect. T has to be the
    /// effect class that the template of this type carries.
    /// </summary>
    private static T Activate<T>(PowerupType type) where T : PowerupEffect
    {
        PowerupManager.ActivatePowerup(type, 0, forceFree: true);
        return PowerupManager.FindFirstPowerupOfType<T>();
    }

    /// <summary>
    /// A man reduced to what the powerups need: a spine on the defender layer with a trigger
    /// capsule. At height 2 and centred 1 m up, it reaches from the ground to 2 m. The root's
    /// transform is returned, since that is what moves when he burns.
    /// </summary>
    private static Transform AddDefender(float x, float z)
    {
        var man = new SceneObject("Defender") { Transform = { Position = new Vector3(x, 0, z) } };
        var spine = new SceneObject("Bip001_Spine", man) { Layer = Layers.Number(PitchLayers.Defender), Transform = { LocalPosition = new Vector3(0, 1, 0) } };
        spine.Add<CapsuleCollider>(c => (c.Radius, c.Height, c.IsTrigger) = (0.28f, 2, true));
        man.Add<Defender>();
        return man.Transform;
    }

    /// <summary>
    /// A cube of 0.3 m that physics can move. The two flags are the settings that a magnet has to
    /// restore after the shot.
    /// </summary>
    private static Body AddLoose(string name, Vector3 place, bool isTrigger = false, bool usesGravity = true)
    {
        var thing = new SceneObject(name) { Transform = { Position = place } };
        thing.Add<BoxCollider>(c => (c.Size, c.IsTrigger) = (new Vector3(0.3f), isTrigger));
        return thing.Add<Body>(b => b.UsesGravity = usesGravity);
    }
}

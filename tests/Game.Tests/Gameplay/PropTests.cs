/*
 * Tries single props: ice that turns a ball back unless it burns, and objects that float, turn or
 * look at something. Each test builds its objects by hand, lets time pass and reads their
 * transforms. Throw starts the ball from one fixed place, so the throws at the ice differ only in
 * the powerup raised before them.
 */
namespace Ostrelle.Game.Tests;

public sealed class PropTests : PitchTest
{
    [Fact]
    public void A_fire_ball_flies_through_ice_that_others_hit()
    {
        var shot = Pitch();
        var cube = new SceneObject("Ice") { Transform = { Position = new Vector3(0, 1, -3) } };
        cube.Add<BoxCollider>(c => c.Size = new Vector3(1, 2, 0.8f));
        cube.Add<IceCube>();
        Step();
        Throw(shot);
        Assert.True(IceCube.hit);
        Assert.True(shot.ball.Velocity.Z < 0);
        // Some other powerup comes first, to show that it takes FireBall and not just any
        // activation to get through.
        PowerupManager.OnPowerupActivated.Raise(PowerupType.MultiBall);
        Throw(shot);
        Assert.True(shot.ball.Velocity.Z < 0);
        PowerupManager.OnPowerupActivated.Raise(PowerupType.FireBall);
        Throw(shot);
        // The cube's far face is at -3 + 0.4 = -2.6, so a ball beyond -2.5 has come through.
        Assert.True(shot.ball.Transform.Position.Z > -2.5f);
    }

    private static void Throw(PracticeShot shot)
    {
        shot.ball.IsKinematic = false;
        shot.ball.Transform.Position = new Vector3(0, 1, -6);
        shot.ball.Velocity = new Vector3(0, 1, 30);
        Step(12);
    }

    [Fact]
    public void A_floating_prop_swings_only_where_it_has_speed_and_distance()
    {
        var prop = new SceneObject("Prop") { Transform = { Position = Vector3.One } };
        prop.Add<ObFloat>(f => (f._Speed, f._Distance) = (new Vector3(1, 0.5f, 0), new Vector3(0, 2, 3)));
        // X has speed but no distance and Z distance but no speed, so both stay at 1. Y has both
        // and stands at 1 + 2 = 3 after a second.
        StepSeconds(1);
        Assert.Equal(1, prop.Transform.Position.X);
        Assert.Equal(3, prop.Transform.Position.Y, 1);
        Assert.Equal(1, prop.Transform.Position.Z);
    }

    [Fact]
    public void Who_sits_looks_neither_behind_himself_nor_at_his_feet()
    {
        var ball = new SceneObject("Ball") { Transform = { Position = new Vector3(5, 0, 1) } };
        var trunk = new SceneObject("Trunk", new SceneObject("Photographer"));
        trunk.Add<ObLookAt>(l => (l._LookAtObjectName, l.OnlyAhead) = ("Ball", true));
        Step();
        var before = trunk.Transform.Forward;
        Assert.True(before.X > 0.9f);
        // Straight behind the trunk: it keeps the direction it had.
        ball.Transform.Position = new Vector3(0, 0, -5);
        Step();
        Assert.Equal(before, trunk.Transform.Forward);
        // Fifty down and five ahead would be a look almost straight down. A forward Y of about
        // -0.3 means it stops at 17 to 20 degrees below level.
        ball.Transform.Position = new Vector3(1, -50, 5);
        Step();
        Assert.InRange(trunk.Transform.Forward.Y, -0.35f, -0.3f);
    }

    [Fact]
    public void A_prop_turns_and_another_looks_at_it()
    {
        var wheel = new SceneObject("Wheel") { Transform = { Position = new Vector3(5, 0, 0) } };
        wheel.Add<ObRotate>(r => r._Speed = new Vector3(0, 90, 0));
        var eye = new SceneObject("Eye");
        eye.Add<ObLookAt>(l => l._LookAtObjectName = "Wheel");
        StepSeconds(1);
        Assert.Equal(90, wheel.Transform.Euler.Y, 1);
        Assert.Equal(1, eye.Transform.Forward.X, 3);
    }
}

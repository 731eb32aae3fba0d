/*
 * Tests how a kick becomes the ball's velocity and how curl bends its flight, without drawing with
 * a finger. Launch sets up a pitch and raises the events of the flick interpreter itself, in the
 * order of a real flick: start, curl, kick. The handler answers the last one at once, so the
 * velocity can be read before any step. Tests of the flight then step the clock by its fixed step
 * and follow the ball.
 */
namespace Ostrelle.Game.Tests;

public sealed class KickHandlerTests : PitchTest
{
    /// <summary>Kicks toward a target without a finger and returns the launch velocity.</summary>
    private Vector3 Launch(float distance, bool inAir, Vector2 curl = default)
    {
        var shot = Pitch(distance);
        var handler = shot.Get<KickHandler>();
        var goalLine = shot.goal.bottomCenter.Position;
        handler.Initialize(shot.ball, shot.Transform, shot.ballPlace, inAir, autoKick: true, goalLine);
        handler.TheFlickInterpreter.OnFlickStart.Raise();
        handler.TheFlickInterpreter.OnCurlDataUpdated.Raise(new CurlData { curlForce = curl });
        handler.TheFlickInterpreter.OnKick.Raise(new KickData { isValid = true, worldTarget = new Vector3(0, 1.5f, 0) });
        return shot.ball.Velocity;
    }

    [Theory]
    [InlineData(10, false, 0.342f)]
    [InlineData(20, false, 0.685f)]
    [InlineData(30, false, 0.685f)]
    [InlineData(50, false, 0.856f)]
    [InlineData(10, true, 0.457f)]
    [InlineData(20, true, 0.913f)]
    public void The_flight_time_follows_the_distance(float distance, bool inAir, float seconds) =>
        Assert.Equal(seconds, distance / Launch(distance, inAir).Z, 0.001f);

    [Theory]
    [InlineData(0.1f, 0.62f)]
    [InlineData(0.3f, 1.87f)]
    [InlineData(-0.5f, -3.16f)]
    [InlineData(1, 6.8f)]
    public void Curl_carries_the_ball_aside(float curl, float shift)
    {
        Launch(20, false, new Vector2(curl, 0));
        var ball = Scenes.Find("Ball").Transform;
        var before = ball.Position;
        while (ball.Position.Z < 0)
        {
            before = ball.Position;
            Step(1, Clock.StepLength);
        }
        // The ball crosses the line between two steps, so its place there is interpolated: from Z
        // -0.3 to 0.2 the share is 0.3 / 0.5 = 0.6.
        var crossing = Vector3.Lerp(before, ball.Position, -before.Z / (ball.Position.Z - before.Z));
        Assert.Equal(shift, crossing.X, 0.15f);
    }

    [Fact]
    public void Curl_is_limited_and_fades()
    {
        var speed = Launch(20, false, new Vector2(5, 0)).Z;
        Step(1, Clock.StepLength);
        var ball = Scenes.Find("Ball").Get<Body>();
        // A curl of 5 must not push five times as hard: after one step the speed aside is that of
        // a curl of 1, less one percent.
        Assert.Equal(speed * Clock.StepLength * 0.99f, ball.Velocity.X, 2);
    }

    [Fact]
    public void The_first_bounce_away_from_the_kicker_ends_the_curl()
    {
        var shot = Pitch();
        var handler = shot.Get<KickHandler>();
        handler.Initialize(shot.ball, shot.Transform, shot.ballPlace, false, true, Vector3.Zero);
        handler.TheFlickInterpreter.OnFlickStart.Raise();
        handler.TheFlickInterpreter.OnCurlDataUpdated.Raise(new CurlData { curlForce = new Vector2(0.3f, 0) });
        // Aims low and 8 m before the line, so that the ball bounces within the 35 steps that
        // follow.
        handler.TheFlickInterpreter.OnKick.Raise(new KickData { isValid = true, worldTarget = new Vector3(0, 0.1f, -8) });
        Step(35, Clock.StepLength);
        var before = shot.ball.Velocity;
        Step(1, Clock.StepLength);
        Assert.Equal(before.X, shot.ball.Velocity.X, 3);
        // The ball still moves aside, so the equal speeds above mean that the curl has ended and
        // not that there never was any.
        Assert.InRange(before.X, 0.5f, 5);
    }

    [Fact]
    public void No_more_kicks_once_flicks_are_stopped()
    {
        var shot = Pitch();
        var handler = shot.Get<KickHandler>();
        handler.StopNewFlicks();
        handler.TheFlickInterpreter.OnKick.Raise(new KickData { isValid = true, worldTarget = Vector3.One });
        Assert.False(handler.TheKickData.isValid);
    }
}

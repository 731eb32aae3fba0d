/*
 * Checks that a drawn stroke sends the ball through the point where the stroke ended, for several
 * kick types, distances, angles and screen shapes. Each case sets up one shot, then draws to five
 * targets in the goal plane at two speeds, follows the ball frame by frame and compares where it
 * crosses the plane with the target.
 */
namespace Ostrelle.Game.Tests;

/// <summary>What every player takes for granted: the ball goes to where he drew.</summary>
public sealed class AimTests : PlayersTest
{
    /// <summary>A header aimed at a bottle used to pass half a metre below it, a free kick as much above.</summary>
    [Theory]
    [InlineData(KickType.FreeKick, 12, 0, 1280, 720)]
    [InlineData(KickType.FreeKick, 18, 0, 720, 1280)]
    [InlineData(KickType.FreeKick, 18, -12, 1280, 720)]
    [InlineData(KickType.FreeKick, 31, 4, 2560, 1080)]
    [InlineData(KickType.Volley, 18, 0, 1280, 720)]
    [InlineData(KickType.HighVolley, 18, 0, 1280, 720)]
    [InlineData(KickType.LowVolley, 22, 5, 720, 1280)]
    [InlineData(KickType.BicycleKick, 18, 0, 1280, 720)]
    [InlineData(KickType.ScissorKick, 20, -5, 1280, 720)]
    [InlineData(KickType.Header, 18, 0, 1280, 720)]
    [InlineData(KickType.Header, 19, 4, 720, 1280)]
    public void The_ball_passes_where_the_stroke_ended(KickType kind, float distance, float side, int width, int height)
    {
        Prepare(distance, kickType: kind);
        (Screen.Width, Screen.Height) = (width, height);
        // The goal plane is Z = 0 and the ball lies in front of it at negative Z, so a distance of
        // 18 becomes Z = -18.
        Shot.data = PracticeRound.MakeShot(new Vector3(side, 0, -distance), difficulty: 0, wall: 0, kind);
        foreach (var target in new Vector3[] { new(-2.8f, 0.4f, 0), new(0, 0.8f, 0), new(2.8f, 1.3f, 0), new(-2.8f, 2.2f, 0), new(2.8f, 3, 0) })
            foreach (var frames in new[] { 12, 24 })
            {
                // Every stroke needs a fresh start, because the shot before it has moved the ball
                // and may have been decided.
                Begin();
                DrawByHand(BallOnScreen(Shot), OnScreen(target), frames);
                var crossing = FollowToGoal();
                Assert.True(Vector3.Distance(target, crossing) < 0.15f, $"Drawn to {target}, it passed at {crossing}.");
            }
    }

    /// <summary>
    /// Stops at the first frame at or past the goal plane, when the shot is decided, or after 400
    /// frames so that a stuck ball can't hang the test.
    /// </summary>
    private Vector3 FollowToGoal()
    {
        Vector3 last = default, place = Shot.ball.Transform.Position;
        for (var i = 0; i < 400 && place.Z < 0 && !Shot.IsDecided; i++)
        {
            Step();
            (last, place) = (place, Shot.ball.Transform.Position);
        }
        // Finds the crossing between two frames: from Z = -0.2 to 0.3 the share is 0.2 / 0.5 =
        // 0.4. If the shot was decided before the plane, the share exceeds 1 and the last step is
        // extended in a straight line, since Lerp doesn't clamp.
        return Vector3.Lerp(last, place, -last.Z / (place.Z - last.Z));
    }
}

/*
 * Draws flicks on the screen and checks where the ball ends, how its flight bends and whether the
 * keeper's forecast holds. Shoot plays one flick to its end and gives the stars, with 0 for a
 * miss; tests with many shots on one pitch call Begin before each. Random flicks come from Chance,
 * which those tests seed first so that a failure can be repeated.
 */
namespace Ostrelle.Game.Tests;

/// <summary>Whole shots: a finger on the screen, a ball in the goal or not.</summary>
public sealed class ShotTests : PitchTest
{
    /// <summary>The direction goes through a point of the goal line; the rise is in screen heights.</summary>
    [Theory]
    [InlineData(0, 0.35f, 0.2f, 1)]
    [InlineData(0, 0.43f, 0.2f, 1)]
    [InlineData(-2, 0.43f, 0.2f, 2)]
    [InlineData(3, 0.4f, 0.2f, 2)]
    [InlineData(3, 0.48f, 0.2f, 3)]
    [InlineData(-3, 0.48f, 0.2f, 3)]
    [InlineData(0, 0.7f, 0.2f, 0)]
    [InlineData(5, 0.5f, 0.2f, 0)]
    [InlineData(0, 0.4f, 0.6f, 1)]
    public void A_flick_lands_in_its_zone(float acrossGoal, float rise, float seconds, int stars)
    {
        var shot = Pitch();
        Assert.Equal(stars, Shoot(shot, Toward(shot, acrossGoal, rise), seconds));
        Assert.Equal(stars > 0, Goal.goal);
        Assert.Equal(stars == 0, Goal.miss);
    }

    [Fact]
    public void The_ball_stays_in_the_net_after_a_goal()
    {
        var shot = Pitch();
        Shoot(shot, Toward(shot, 1, 0.43f), 0.2f);
        StepSeconds(4);
        var rest = shot.ball.Transform.Position;
        // Inside the goal: behind the line at 0, no farther than 3.66 to either side, and all but
        // still.
        Assert.InRange(rest.Z, 0.1f, 1.8f);
        Assert.InRange(rest.X, -3.66f, 3.66f);
        Assert.True(shot.ball.Velocity.Length() < 0.1f);
    }

    [Theory]
    [InlineData(0.15f)]
    [InlineData(-0.15f)]
    public void Bending_on_after_the_kick_bends_the_flight(float bend)
    {
        var shot = Pitch();
        var up = Toward(shot, 0, 0.45f);
        // The stroke up ends at 0.23 seconds and the finger reaches the bent point at 0.35, so the
        // bend is drawn after the stroke that kicks.
        Shoot(shot, up, 0.23f, (0.35f, up + new Vector2(bend, 0.02f)));
        var aimed = shot.Get<KickHandler>().GetWorldTarget();
        var drift = shot.ball.Transform.Position.X - aimed.X;
        // Divided by the bend, left and right share one positive range, and a drift to the wrong
        // side fails. A bend of 0.15 has to move the ball between 0.6 and 1.35.
        Assert.InRange(drift / bend, 4, 9);
    }

    [Fact]
    public void The_keepers_prediction_comes_true()
    {
        var shot = Pitch();
        Vector3? predicted = null;
        var crossing = Vector3.Zero;
        var before = shot.ballPlace;
        var plane = new FlatPlane(-Vector3.UnitZ, new Vector3(0, 0, -1));
        var ball = OnScreen(shot.ballPlace);
        Draw((0, ball), (0.2f, Toward(shot, 2, 0.5f)));
        for (var frame = 0; frame < 200 && !shot.IsDecided; frame++)
        {
            Step(1, Clock.StepLength);
            var position = shot.ball.Transform.Position;
            // Only the first forecast after the ball has passed -8 is kept. Later ones would be
            // made closer to the plane and prove less.
            if (position.Z > -8 && predicted is null && shot.Get<KickHandler>().GetPredictedWorldTarget(plane, out var spot)) predicted = spot;
            // The ball passes the plane between two frames, so the point is interpolated. From
            // -1.3 to -0.9 the share is 0.3 / 0.4 = 0.75.
            if (before.Z < -1 && position.Z >= -1) crossing = Vector3.Lerp(before, position, (-1 - before.Z) / (position.Z - before.Z));
            before = position;
        }
        Assert.NotNull(predicted);
        Assert.True(Vector3.Distance(predicted.Value, crossing) < 0.12f, $"Predicted {predicted}, crossed at {crossing}.");
        // Once the ball is past the plane the method has to answer false.
        Assert.False(shot.Get<KickHandler>().GetPredictedWorldTarget(plane, out _));
    }

    [Fact]
    public void Of_thousands_of_shots_each_ends_where_the_ball_went_in()
    {
        Chance.Seed(3);
        var shot = Pitch();
        var entry = Vector3.Zero;
        // Noted at the moment of the goal, as the ball moves on afterwards. A miss leaves the
        // entry of an earlier shot here, which is why shots without stars are skipped below.
        Goal.OnGoal.Add(ball => entry = ball.Transform.Position);
        var goals = new int[4];
        for (var i = 0; i < 3000; i++)
        {
            shot.Begin();
            Shoot(shot, Toward(shot, Chance.Range(-5f, 5f), Chance.Range(0.35f, 0.55f)), Chance.Range(0.1f, 0.4f));
            goals[shot.Stars]++;
            if (shot.Stars == 0) continue;
            Assert.InRange(entry.Z, 0.05f, 0.2f);
            var (side, height) = (MathF.Abs(entry.X), entry.Y);
            // Within 0.05 of a border a tiny difference would change the zone, so these entries
            // aren't held to it.
            var isOnEdge = MathF.Abs(side - 1.5f) < 0.05f || MathF.Abs(side - 2.7f) < 0.05f || MathF.Abs(height - 1.8f) < 0.05f;
            // An entry 1 to the side gives one star; 3 to the side gives two at a height of 1 and
            // three at a height of 2.
            if (!isOnEdge) Assert.Equal(side < 1.5f ? 1 : side > 2.7f && height > 1.8f ? 3 : 2, shot.Stars);
        }
        // Each result has to come up at least 50 times, or a zone could go all but unchecked.
        Assert.All(goals, count => Assert.InRange(count, 50, 1800));
    }

    [Fact]
    public void The_same_flicks_give_the_same_shots()
    {
        var first = Run();
        // The reset here and the seed inside Run let the second run start like the first. The ten
        // end positions are then compared without tolerance.
        ClassState.Reset();
        Assert.Equal(first, Run());

        List<Vector3> Run()
        {
            Chance.Seed(7);
            var shot = Pitch();
            var ends = new List<Vector3>();
            for (var i = 0; i < 10; i++)
            {
                shot.Begin();
                Shoot(shot, Toward(shot, Chance.Range(-4f, 4f), Chance.Range(0.3f, 0.65f)), Chance.Range(0.12f, 0.35f));
                ends.Add(shot.ball.Transform.Position);
            }
            return ends;
        }
    }
}

/*
 * Checks the men in the wall: how they turn a ball back, jump, slide, strafe and stay for the next
 * shot, and how the camera shows them after a miss. Prepare sets up the shot; obstacles added to
 * its data by hand need a Begin afterwards to become men. Aim turns a point at the wall into the
 * point on the goal line that Flick wants, and Play runs the shot, with a callback for what has to
 * be watched meanwhile.
 */
namespace Ostrelle.Game.Tests;

public sealed class WallTests : PlayersTest
{
    [Theory]
    [InlineData(0.35f, 0.1f, "HitLeftLeg")]
    [InlineData(0.35f, -0.1f, "HitRightLeg")]
    [InlineData(1.1f, 0, "HitCenter")]
    [InlineData(1.75f, 0, "HitHead")]
    public void A_ball_that_hits_a_man_comes_back(float height, float side, string reaction)
    {
        Prepare();
        Shot.data.obstacles.Add(new ObstacleData(1, ObstacleType.StrafingDefender, new Vector3(0, 0, -10), 0));
        Begin();
        Aim(side, height);
        Assert.Equal(0, Play());
        Assert.Equal(15, Shot.ball.Velocity.Length(), 1f);
        // Of a speed of about 15 at least 14 go straight back, so the ball hardly glances aside.
        Assert.True(Shot.ball.Velocity.Z < -14);
        Step(2);
        Assert.Equal(reaction, Wall[0].animator.Current);
    }

    [Fact]
    public void One_man_jumps_for_a_ball_that_goes_over_them()
    {
        Prepare(wall: 4);
        // A set, so a man who raises the event more than once still counts as one.
        var reacting = new HashSet<Defender>();
        Defender.OnDefenderReactingToBall.Add(d => reacting.Add(d));
        Aim(Wall.Average(d => d.Transform.Position.X), 3.1f);
        var highest = 0f;
        Play(() => highest = MathF.Max(highest, Wall.Max(d => d.shadowTarget.Position.Y)));
        Assert.Single(reacting);
        Assert.InRange(highest, 1.25f, 1.5f);
    }

    [Fact]
    public void A_man_slides_toward_the_ball_but_never_into_his_neighbour()
    {
        Prepare(wall: 3);
        var (slid, closest) = (0f, 1f);
        foreach (var besideMiddle in new[] { -1.8f, -0.8f, 0, 0.8f, 1.8f })
        {
            Begin();
            var places = Places();
            Aim(places[1].X + besideMiddle, 0.8f);
            Play(Watch);
            // Watched for half a second more, as the men can still be sliding when Play returns.
            for (var time = 0f; time < 0.5f; time += FrameTime)
            {
                Step();
                Watch();
            }
            var now = Places();
            slid = MathF.Max(slid, places.Zip(now, Vector3.Distance).Max());
            // Once they have come to rest, neighbours have to be at least 0.49 apart. While they
            // move, the watched gap may shrink to 0.38.
            Assert.All(Gaps(now), static gap => Assert.InRange(gap, 0.49f, 1.5f));
        }
        Assert.True(slid > 0.1f);
        // The watched gap starts at 1, so the upper limit also proves that Watch has measured
        // something.
        Assert.InRange(closest, 0.38f, 0.5f);

        // Height is taken out, or a jump would make the gap look wider. Ordering by X makes
        // neighbours follow each other, which Gaps relies on: it pairs each man with the next, so
        // three men give two gaps.
        void Watch() => closest = MathF.Min(closest, Gaps([.. Wall.Select(static man => man.shadowTarget.Position with { Y = 0 }).OrderBy(static place => place.X)]).Min());
        Vector3[] Places() => [.. Wall.Select(static man => man.Transform.Position).OrderBy(static place => place.X)];
        IEnumerable<float> Gaps(Vector3[] men) => men.Zip(men.Skip(1), Vector3.Distance);
    }

    [Fact]
    public void A_strafing_man_keeps_to_his_way()
    {
        Prepare();
        Shot.data.obstacles.Add(new ObstacleData(1, ObstacleType.StrafingDefender, new Vector3(1, 0, -10), 2));
        Begin();
        // Both start beyond any place he can reach, so the first step replaces them.
        var (left, right) = (9f, -9f);
        for (var i = 0; i < 1200; i++)
        {
            Step();
            var x = Wall[0].animator.Transform.Position.X;
            (left, right) = (MathF.Min(left, x), MathF.Max(right, x));
        }
        // The obstacle's last number is the whole width of his way: 2 around an X of 1 runs from 0
        // to 2. Each end has to be nearly reached and not overstepped by more than 0.1.
        Assert.InRange(left, -0.1f, 0.6f);
        Assert.InRange(right, 1.4f, 2.1f);
        FreezeBall.OnFreezeActivated.Raise();
        var place = Wall[0].animator.Transform.Position;
        Step(60);
        Assert.Equal(place, Wall[0].animator.Transform.Position);
    }

    [Fact]
    public void The_same_men_stand_in_the_next_shot()
    {
        Prepare(wall: 3);
        // Copied into a set now, so that it still holds the first shot's men when Wall is read
        // after the next Begin.
        var men = Wall.ToHashSet();
        Flick(3, 1);
        Play();
        Begin();
        Assert.True(men.SetEquals(Wall));
        Assert.Equal(3, Wall.Select(man => man.shirtRenderer.Materials[1].GetFloat("_Number")).Distinct().Count());
    }

    /// <summary>Flicks so that the ball passes the wall there.</summary>
    private void Aim(float x, float height)
    {
        var (from, wall) = (Shot.ballPlace, Wall[0].Transform.Position.Z);
        // Stretches the sideways offset from the wall to the goal line. With the ball at -20 and
        // the wall at -10 the share is 20 / 10 = 2, so to pass 0.5 aside at the wall it is aimed 1
        // aside at the goal. The height is handed on as it is. Needs at least one man in the wall.
        var share = -from.Z / (wall - from.Z);
        Flick(from.X + (x - from.X) * share, height);
    }

    /// <summary>Heads alone stood along the picture's lower edge: those of the wall, and the kicker's when the ball came back.</summary>
    [Theory]
    [InlineData(22, ShotEnd.Saved)]
    [InlineData(30, ShotEnd.Blocked)]
    public void After_a_miss_the_camera_comes_nearer_until_the_wall_would_be_cut(float distance, ShotEnd end)
    {
        Prepare(distance, difficulty: 5, wall: 3);
        Flick(0, 1);
        Play();
        Assert.Equal(end, Goal.End);
        var camera = Camera.Main;
        var decided = camera.Transform.Position.Z;
        StepSeconds(1.1f);
        // The ball is shot toward +Z, so a camera that comes nearer has a growing Z.
        Assert.True(camera.Transform.Position.Z > decided + 1);
        // A point 1.85 above each man's feet has to show above the lowest quarter of the picture.
        Assert.All(Wall, man => Assert.True(camera.WorldToViewport(man.Transform.Position + new Vector3(0, 1.85f, 0)).Y > 0.25f));
    }
}

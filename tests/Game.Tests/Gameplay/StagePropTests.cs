/*
 * Clones stadiums from their bundles and throws a ball at what stands in them: a car, a toy, the
 * net, the goal frame and whatever lies behind the goal. Build makes the stadium and gives it two
 * steps to start; Throw sets the ball free at a chosen place, with the same velocity each time,
 * and runs twelve steps. The car alone needs powerups, so the other tests use the plain Pitch.
 */
namespace Ostrelle.Game.Tests;

/// <summary>What the shipped stadiums hold for the ball to meet.</summary>
public sealed class StagePropTests : PowerupTest
{
    [Fact]
    public void A_fire_ball_sets_the_parked_car_alight()
    {
        var shot = PitchWithPowerups();
        var fire = Build("Street").FindDeep("Fire").Get<ParticleSystem>();
        var car = fire.Object.Parent.Transform.Position;
        // The same throw is made without and with FireBall, so that the powerup is the only thing
        // that can have lit the fire.
        Throw(shot, car + new Vector3(0, 1, -6));
        Assert.False(fire.IsPlaying);

        PowerupManager.ActivatePowerup(PowerupType.FireBall, 0, forceFree: true);
        Throw(shot, car + new Vector3(0, 1, -6));
        Assert.True(fire.IsPlaying);
        MatchLogic.OnMatchEnded.Raise();
        Assert.False(fire.IsPlaying);
    }

    [Fact]
    public void The_fans_ball_can_be_hit()
    {
        var shot = Pitch();
        var toy = Build("OverSea").FindDeep("Toy");
        var hits = 0;
        toy.Add<CollisionAnnouncer>().OnTrigger.Add((_, _) => hits++);
        var before = toy.Transform.Position;
        // The toy moves by itself, so its place has to be read again right before the throw.
        Step(20);
        Assert.NotEqual(before, toy.Transform.Position);
        Throw(shot, toy.Transform.Position - Vector3.UnitZ * 2);
        Assert.Equal(1, hits);
    }

    [Theory]
    [InlineData(-2.6f, "Left")]
    [InlineData(0, "Center")]
    [InlineData(2.6f, "Right")]
    public void The_net_gives_way_where_the_ball_went_in(float side, string place)
    {
        var shot = Pitch();
        var net = Build("National").FindDeep("GoalPost").Get<ClipMachine>();
        Throw(shot, new Vector3(side, 1, -2));
        Assert.Equal(place, net.Current);
        // The clip runs out within a second and the net is back at Still, ready for another ball.
        StepSeconds(1);
        Assert.Equal("Still", net.Current);
    }

    /// <summary>Stadiums show the frame, the match has its own to bounce balls off: they must not part.</summary>
    [Fact]
    public void The_ball_meets_the_posts_where_one_sees_them()
    {
        var shot = Pitch();
        var seen = Build("National").FindDeep("GoalPost").Get<MeshRenderer>().Mesh.Bounds;
        var met = shot.goal.Object.FindDeep("Frame").GetAll<CapsuleCollider>();
        // Center plus radius is the outer side of a post, center minus radius the inner one, which
        // has to lie at the goal's half width. The crossbar is picked out by its center at X 0.
        Assert.Equal(seen.Max.X, met.Max(post => post.Center.X + post.Radius), 0.001f);
        Assert.Equal(seen.Max.Y, met.Where(bar => bar.Center.X == 0).Max(bar => bar.Center.Y + bar.Radius), 0.001f);
        Assert.Equal(PracticeGoal.Half, met.Max(post => post.Center.X - post.Radius), 0.001f);
    }

    /// <summary>Stands catch any ball; a low wall, a hedge or a fence only those that aren't above it.</summary>
    [Theory]
    [InlineData("National", 6, 4, 6)]
    [InlineData("OverSea", 0.7f, 5, 8.5f)]
    [InlineData("OverSea", 2, 5, 9.8f)]
    [InlineData("SnowCliff", 2, 5, 9.8f)]
    [InlineData("OverSea", 5, 14, 40)]
    public void A_lost_ball_gets_as_far_as_what_stands_behind_the_goal(string city, float height, float least, float most)
    {
        var shot = Pitch();
        Build(city);
        // Thrown from behind the goal, so the net is not in the way. In OverSea a ball at 0.7 has
        // to be held before 8.5, while one at 5 clears the low things and gets to 14 or more.
        Throw(shot, new Vector3(0, height, 4));
        Step(12);
        Assert.InRange(shot.ball.Transform.Position.Z, least, most);
    }

    private static SceneObject Build(string stage)
    {
        // The file name is in lower case, the object inside keeps the stage's spelling: OverSea is
        // found in oversea.gpak.
        var built = Bundle.Open(Path.Combine(ShippedData.Files, stage.ToLowerInvariant() + ".gpak"), out _).Get<SceneObject>(stage).Clone();
        Step(2);
        return built;
    }

    private static void Throw(PracticeShot shot, Vector3 from)
    {
        // A kinematic body isn't carried by its velocity, so this has to be off for the ball to
        // fly.
        shot.ball.IsKinematic = false;
        shot.ball.Transform.Position = from;
        shot.ball.Velocity = new Vector3(0, 1, 30);
        Step(12);
    }
}

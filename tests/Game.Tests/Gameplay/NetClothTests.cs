/*
 * Hangs a woven net at the back of a goal, puts a ball into it and checks how far the knots give
 * way and whether they return. Hit builds both objects and sets the static Goal.End, which decides
 * the side the ball pushes from. Weave makes the mesh at rest; as it gives the same vertices each
 * time, the tests also call it for the places to compare with.
 */
namespace Ostrelle.Game.Tests;

public sealed class NetClothTests : GameTest
{
    private const int Knots = 16;
    private const float Back = 1.5f;

    /// <summary>From the goal's side the ball pushes the net away from the pitch, after a miss from behind towards it.</summary>
    [Theory]
    [InlineData(true, Back + 0.3f, 1)]
    [InlineData(false, Back + 0.05f, -1)]
    public void Gives_way_to_the_ball_and_swings_back(bool isGoal, float ballZ, int direction)
    {
        var (net, ball) = Hit(isGoal, ballZ);
        Step(10);
        Assert.Equal(0, Allocations.Of(static () => Step(10)));

        // Leaves out the extra knot at the line, whose Z is 0: with its 1.5 m from the back it
        // would count as the widest.
        var widest = net.Mesh.Vertices.Where(v => v.Z != 0).MaxBy(v => MathF.Abs(v.Z - Back));
        Assert.True((widest.Z - ballZ) * direction > 0, $"The net is at {widest.Z}, the ball at {ballZ}.");
        Assert.True(Vector2.Distance(new Vector2(widest.X, widest.Y), new Vector2(0, 1.2f)) < 0.4f);

        ball.Destroy();
        StepSeconds(6);
        // Compared without tolerance: the knots must come to rest exactly where they were woven.
        Assert.Equal(Weave().Vertices, net.Mesh.Vertices);
    }

    [Fact]
    public void Stays_at_its_goal_when_some_frames_take_long()
    {
        var (net, _) = Hit(isGoal: true, Back + 0.3f);
        var rest = Weave().Vertices;
        for (var i = 0; i < 60; i++)
        {
            // Every third frame lasts 0.3 s, thirty times as long as the others, which could make
            // a springy cloth fly apart.
            Step(1, i % 3 == 0 ? 0.3f : 0.01f);
            Assert.All(net.Mesh.Vertices.Zip(rest), static knot => Assert.True(Vector3.Distance(knot.First, knot.Second) < 1));
        }
    }

    private static (MeshRenderer Net, SceneObject Ball) Hit(bool isGoal, float ballZ)
    {
        var net = new SceneObject("Net").Add<MeshRenderer>(r => r.Mesh = Weave());
        net.Object.Add<NetCloth>();
        Goal.End = isGoal ? ShotEnd.Goal : null;
        var ball = new SceneObject("Ball") { Transform = { Position = new Vector3(0, 1.2f, ballZ) } };
        ball.Add<SphereCollider>(c => c.Radius = 0.11f);
        // Without gravity and speed the ball stays where it was put, so the net has to yield.
        ball.Add<Body>(b => (b.IsFast, b.UsesGravity) = (true, false));
        return (net, ball);
    }

    /// <summary>A cloth at the back of a goal, with a knot at the line so that it knows its depth.</summary>
    private static Mesh Weave()
    {
        var (vertices, colors, triangles) = (new List<Vector3>(), new List<Color>(), new List<int>());
        for (var y = 0; y < Knots; y++)
            for (var x = 0; x < Knots; x++)
            {
                // The rim has alpha 0 and is held fast, the knots within have alpha 1 and can
                // swing.
                var isTied = x is 0 or Knots - 1 || y is 0 or Knots - 1;
                var i = vertices.Count;
                // Spans X from -1.2 to 1.2 and Y from 0 to 2.4, so the ball at height 1.2 meets
                // the middle.
                vertices.Add(new Vector3((x - (Knots - 1) / 2f) * 0.16f, y * 0.16f, Back));
                colors.Add(Color.White.WithAlpha(isTied ? 0 : 1));
                // Two triangles for each mesh of the net; for the first knot they are 0, 16, 17
                // and 0, 17, 1. The last row and column have no neighbour to join.
                if (x < Knots - 1 && y < Knots - 1) triangles.AddRange([i, i + Knots, i + Knots + 1, i, i + Knots + 1, i + 1]);
            }
        vertices.Add(Vector3.Zero);
        colors.Add(Color.Clear);
        return new Mesh { Vertices = [.. vertices], Colors = [.. colors], Triangles = [[.. triangles]] };
    }
}

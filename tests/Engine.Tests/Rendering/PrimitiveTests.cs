namespace Ostrelle.Engine.Tests;

public sealed class PrimitiveTests
{
    /// <summary>The two halves of a ball have a ring of their own where they meet.</summary>
    [Fact]
    public void A_picture_goes_round_a_ball_without_a_cut()
    {
        var ball = Primitives.Sphere();
        Assert.All(ball.Vertices.Zip(ball.Uvs), static at => Assert.Equal(MathF.Asin(Math.Clamp(2 * at.First.Y, -1, 1)) / MathF.PI + 0.5f, at.Second.Y, 0.001f));
    }
}

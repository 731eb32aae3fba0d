/*
 * Checks the engine's conventions for rotations, planes, interpolation, curves and noise. The
 * functions are called directly with known inputs, so unlike its neighbours the class does not
 * build on EngineTest. Vectors that went through a rotation are compared by AssertNear, since
 * rounding keeps them from being exactly equal.
 */
namespace Ostrelle.Engine.Tests;

public sealed class MathsTests
{
    [Fact]
    public void The_world_is_left_handed()
    {
        // Turning 90 degrees about y takes forward (z) to the right (x), about x takes it down,
        // and about z takes right to up.
        AssertNear(Vector3.UnitX, Vector3.Transform(Vector3.UnitZ, Maths.FromEuler(0, 90, 0)));
        AssertNear(-Vector3.UnitY, Vector3.Transform(Vector3.UnitZ, Maths.FromEuler(90, 0, 0)));
        AssertNear(Vector3.UnitY, Vector3.Transform(Vector3.UnitX, Maths.FromEuler(0, 0, 90)));
        // First about z, then x, then y.
        AssertNear(Vector3.UnitX, Vector3.Transform(Vector3.UnitX, Maths.FromEuler(90, 90, 0) * Maths.FromEuler(0, 0, 90)));
        // Spells the order out with single turns: 30 about z, then 10 about x, then 20 about y
        // must equal FromEuler(10, 20, 30).
        AssertNear(Vector3.Transform(new Vector3(1, 2, 3), Maths.FromEuler(10, 20, 30)),
            Vector3.Transform(Vector3.Transform(Vector3.Transform(new Vector3(1, 2, 3),
                Maths.AngleAxis(30, Vector3.UnitZ)), Maths.AngleAxis(10, Vector3.UnitX)), Maths.AngleAxis(20, Vector3.UnitY)));
    }

    [Fact]
    public void Angles_give_their_rotation_back()
    {
        for (var x = -180; x <= 360; x += 15)
            for (var y = 0; y < 360; y += 45)
                for (var z = -90; z <= 270; z += 30)
                {
                    var rotation = Maths.FromEuler(x, y, z);
                    var angles = Maths.ToEuler(rotation);
                    Assert.InRange(MathF.Min(angles.X, MathF.Min(angles.Y, angles.Z)), 0, 360);
                    Assert.InRange(MathF.Max(angles.X, MathF.Max(angles.Y, angles.Z)), 0, 360);
                    // Different angles can describe one rotation, notably at x = 90, so rotations
                    // are compared and not angles. A quaternion and its negative also mean the
                    // same turn, hence the absolute value of the dot product.
                    Assert.True(MathF.Abs(Quaternion.Dot(rotation, Maths.FromEuler(angles))) > 0.99999f, $"{x} {y} {z}: {angles}");
                }
        AssertNear(new Vector3(0, 270, 0), Maths.ToEuler(Maths.FromEuler(0, -90, 0)), 0.01f);
    }

    /// <summary>
    /// Straight down is the hard case, as the direction is then parallel to the up axis.
    /// </summary>
    [Theory]
    [InlineData(1, 2, 3)]
    [InlineData(0, -1, 0)]
    [InlineData(0, 0, -1)]
    public void Looking_along_a_direction_keeps_the_head_up(float x, float y, float z)
    {
        var direction = Vector3.Normalize(new Vector3(x, y, z));
        var rotation = Maths.LookRotation(direction);
        AssertNear(direction, Vector3.Transform(Vector3.UnitZ, rotation));
        // Looking straight down leaves the head level, with Y at 0, so a little rounding below it
        // is allowed.
        Assert.True(Vector3.Transform(Vector3.UnitY, rotation).Y >= -1e-4f);
    }

    [Fact]
    public void A_plane_tells_its_signed_distances()
    {
        var plane = FlatPlane.Through(Vector3.Zero, Vector3.UnitX, Vector3.UnitY);
        Assert.Equal(2, plane.DistanceTo(new Vector3(5, 5, 2)));
        // Cross also returns true for a plane behind the ray and gives a negative distance, so
        // callers who want only hits ahead must check the sign. Only the parallel ray below gives
        // false.
        Assert.True(plane.Cross(new Ray(new Vector3(0, 0, 1), Vector3.UnitZ), out var behind));
        Assert.Equal(-1, behind);
        Assert.True(plane.Cross(new Ray(Vector3.Zero, Vector3.UnitZ), out var on));
        Assert.Equal(0, on);
        Assert.False(plane.Cross(new Ray(Vector3.UnitZ, Vector3.UnitX), out _));
    }

    [Fact]
    public void Numbers_move_wrap_and_clamp_as_named()
    {
        Assert.Equal((10f, 20f), (Maths.Lerp(0, 10, 2), Maths.LerpUnclamped(0, 10, 2)));
        // From 10 to 350 the short way is 20 back, not 340 forward.
        Assert.Equal((-20f, 350f), (Maths.DeltaAngle(10, 350), Maths.Repeat(-10, 360)));
        // A vector this short has no usable direction and gives zero, not a unit vector.
        Assert.Equal(Vector3.Zero, Maths.Direction(new Vector3(1e-7f, 0, 0)));
        Assert.Equal(new Vector3(1, 0, 0), Maths.MoveTowards(Vector3.Zero, new Vector3(9, 0, 0), 1));
    }

    [Fact]
    public void A_curve_runs_through_its_keys_and_holds_its_ends()
    {
        var curve = Curve.EaseInOut(1, 2, 3, 6);
        // The keys are value 2 at time 1 and value 6 at time 3. Halfway the ease is at 4, and
        // outside the keys the nearest end holds.
        Assert.Equal([2f, 2f, 4f, 6f, 6f], new[] { 0f, 1, 2, 3, 9 }.Select(curve.At));
        Assert.Equal(3.5f, Curve.Linear(0, 0, 2, 7).At(1), 5);
        // A curve without keys is 0 everywhere.
        Assert.Equal(0, new Curve().At(5));
    }

    [Fact]
    public void Noise_is_smooth_and_fills_its_range()
    {
        // The extremes start at the wrong ends, so the first value replaces them.
        var (lowest, highest, last) = (1f, 0f, Maths.Noise(0, 0.3f));
        for (var x = 0f; x < 200; x += 0.01f)
        {
            var value = Maths.Noise(x, 0.3f);
            Assert.InRange(MathF.Abs(value - last), 0, 0.05f);
            (lowest, highest, last) = (MathF.Min(lowest, value), MathF.Max(highest, value), value);
        }
        // A constant would pass the smoothness check, so the values must also come near both 0 and
        // 1.
        Assert.InRange(lowest, 0, 0.2f);
        Assert.InRange(highest, 0.8f, 1);
    }

    private static void AssertNear(Vector3 expected, Vector3 actual, float tolerance = 1e-4f) =>
        Assert.True((expected - actual).Length() < tolerance, $"{actual} instead of {expected}");
}

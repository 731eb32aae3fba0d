namespace Ostrelle.Baker;

/// <summary>Distances to simple shapes, and the ways to join them. Lengths in metres.</summary>
internal static class Shape
{
    public static float Sphere(Vector3 p, Vector3 centre, float radius) => Vector3.Distance(p, centre) - radius;

    public static float Ellipsoid(Vector3 p, Vector3 centre, Vector3 radii)
    {
        p -= centre;
        var k0 = (p / radii).Length();
        if (k0 < 1e-4f) return -MathF.Min(radii.X, MathF.Min(radii.Y, radii.Z));
        var k1 = (p / (radii * radii)).Length();
        return k0 * (k0 - 1) / k1;
    }

    /// <summary>A limb whose radius runs from <paramref name="ra"/> to <paramref name="rb"/>.</summary>
    public static float Limb(Vector3 p, Vector3 a, Vector3 b, float ra, float rb)
    {
        var axis = b - a;
        var t = Math.Clamp(Vector3.Dot(p - a, axis) / axis.LengthSquared(), 0, 1);
        return Vector3.Distance(p, a + axis * t) - (ra + (rb - ra) * t);
    }

    public static float Box(Vector3 p, Vector3 centre, Vector3 half, float rounding)
    {
        var q = Vector3.Abs(p - centre) - half + new Vector3(rounding);
        return Vector3.Max(q, Vector3.Zero).Length() + MathF.Min(MathF.Max(q.X, MathF.Max(q.Y, q.Z)), 0) - rounding;
    }

    /// <summary>The distance, seen from above, to an upright oval tube.</summary>
    public static float Oval(Vector3 p, float radiusX, float radiusZ)
    {
        var flat = new Vector2(p.X, p.Z);
        var radii = new Vector2(radiusX, radiusZ);
        var k0 = (flat / radii).Length();
        return k0 < 1e-4f ? -MathF.Min(radiusX, radiusZ) : k0 * (k0 - 1) / (flat / (radii * radii)).Length();
    }

    /// <summary>An oval ring that lies flat, its tube <paramref name="tube"/> thick.</summary>
    public static float Ring(Vector3 p, Vector3 centre, float radiusX, float radiusZ, float tube) =>
        new Vector2(Oval(p - centre, radiusX, radiusZ), p.Y - centre.Y).Length() - tube;

    /// <summary>Joins two shapes; where they meet, the seam is filled over a width of about <paramref name="k"/>.</summary>
    public static float Join(float a, float b, float k)
    {
        var h = MathF.Max(k - MathF.Abs(a - b), 0) / k;
        return MathF.Min(a, b) - h * h * k / 4;
    }

    /// <summary>What two shapes have in common, with a rounded edge.</summary>
    public static float Meet(float a, float b, float k) => -Join(-a, -b, k);

    /// <summary>Takes the second shape out of the first one, with a rounded edge.</summary>
    public static float Cut(float a, float b, float k) => -Join(-a, b, k);

    /// <summary>0 below <paramref name="from"/>, 1 above <paramref name="to"/>, smooth between; works in both directions.</summary>
    public static float Fade(float from, float to, float value)
    {
        var t = Math.Clamp((value - from) / (to - from), 0, 1);
        return t * t * (3 - 2 * t);
    }

    /// <summary>1 at the centre, falling smoothly to 0 at the radius.</summary>
    public static float Bump(Vector3 p, Vector3 centre, Vector3 radii)
    {
        var d = ((p - centre) / radii).LengthSquared();
        return d >= 1 ? 0 : (1 - d) * (1 - d);
    }

    public static Vector3 Mirrored(Vector3 p) => new(MathF.Abs(p.X), p.Y, p.Z);
}

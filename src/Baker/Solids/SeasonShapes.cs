using static Ostrelle.Baker.Shape;

namespace Ostrelle.Baker;

/// <summary>What the seasons bring, for their presents.</summary>
internal static class SeasonShapes
{
    private static readonly Vector3 max = new(0.09f, 0.09f, 0.04f);

    /// <summary>Lies on the lid of a present and hangs over its edges.</summary>
    public static Mesh Snow() => Moulding.Make(new(-0.15f, 0.11f, -0.15f), new(0.15f, 0.24f, 0.15f),
        new Moulded(static p => Join(Blanket(p), MathF.Min(Fringe(p.X, p.Y, MathF.Abs(p.Z), p.Z), Fringe(p.Z, p.Y, MathF.Abs(p.X), -p.X)), 0.022f), 0.005f, 6000, Color.White));

    /// <summary>Five petals round a golden middle; it looks towards negative z, as the leaf does.</summary>
    public static Mesh Blossom() => Moulding.Make(-max, max,
        new(static p => Petal(p), 0.004f, 2500, Color.White),
        new(static p => Ellipsoid(p, new(0, 0, -0.014f), new(0.021f, 0.021f, 0.014f)), 0.004f, 500, Color.Parse("#FFC42E")));

    /// <summary>White, to be coloured; its rib is darker.</summary>
    public static Mesh Leaf() => Moulding.Make(-max, max,
        new(static p => Meet(Blade(p), MathF.Abs(p.Z - p.X * p.X * 6) - 0.007f, 0.008f), 0.004f, 2000, new Color(0.78f, 0.78f, 0.78f)),
        new(static p => MathF.Min(Limb(p, new(0, -0.085f, -0.006f), new(0, 0.06f, -0.009f), 0.0055f, 0.003f), Vein(Mirrored(p) with { Y = p.Y - Math.Clamp(MathF.Round(p.Y / 0.03f), -1, 1) * 0.03f })), 0.003f, 1200, Color.White));

    private static float Blanket(Vector3 p) => Box(p, new(0, 0.192f + 0.004f * MathF.Sin(p.X * 45) * MathF.Cos(p.Z * 38), 0), new(0.121f, 0.013f, 0.121f), 0.013f);

    /// <summary>What hangs down on two opposite sides, here more and there less.</summary>
    /// <param name="far">From the middle towards the side.</param>
    /// <param name="side">Tells the two apart.</param>
    private static float Fringe(float along, float up, float far, float side)
    {
        const float step = 0.038f;
        var place = MathF.Round(Math.Clamp(along / step, -3, 3));
        var length = 0.016f + 0.013f * MathF.Sin(place * 2.3f + (side > 0 ? 1 : 4));
        return Limb(new(along, up, far), new(place * step, 0.188f, 0.118f), new(place * step, 0.182f - length, 0.119f), 0.016f, 0.013f);
    }

    private static float Petal(Vector3 p)
    {
        const float part = MathF.Tau / 5;
        var turn = MathF.IEEERemainder(MathF.Atan2(p.X, p.Y), part);
        var far = new Vector2(p.X, p.Y).Length();
        return Ellipsoid(new(MathF.Sin(turn) * far, MathF.Cos(turn) * far, p.Z), new(0, 0.044f, 0), new(0.028f, 0.034f, 0.014f));
    }

    /// <summary>What two circles have in common.</summary>
    private static float Blade(Vector3 p) => new Vector2(MathF.Abs(p.X) + 0.038f, p.Y).Length() - 0.088f;

    private static float Vein(Vector3 p) => Limb(p, new(0, -0.012f, -0.007f), new(0.026f, 0.012f, -0.01f), 0.003f, 0.002f);
}

using static Ostrelle.Baker.Shape;

namespace Ostrelle.Baker;

/// <summary>Chest, waist and hips. Nobody sees them bare: shirt and shorts are cut to them.</summary>
internal static class TorsoShape
{
    public static float Distance(Vector3 world)
    {
        // Rounding off the middle keeps the two halves from meeting in a crease.
        var p = world with { X = MathF.Sqrt(world.X * world.X + 0.0004f) };
        var d = Ellipsoid(p, new Vector3(0, 1.305f, -0.008f), new Vector3(0.152f, 0.200f, 0.108f));
        d = Join(d, Limb(p, new Vector3(0.04f, 1.425f, -0.018f), new Vector3(0.160f, 1.408f, -0.014f), 0.055f, 0.052f), 0.05f);
        d = Join(d, Ellipsoid(p, new Vector3(0.068f, 1.350f, 0.058f), new Vector3(0.080f, 0.065f, 0.040f)), 0.07f);
        d = Join(d, Ellipsoid(p, new Vector3(0.118f, 1.290f, -0.040f), new Vector3(0.048f, 0.120f, 0.068f)), 0.04f);
        d = Join(d, Limb(p, new Vector3(0.020f, 1.500f, -0.026f), new Vector3(0.150f, 1.418f, -0.020f), 0.034f, 0.040f), 0.05f);
        d = Join(d, Ellipsoid(p, new Vector3(0, 1.470f, -0.055f), new Vector3(0.075f, 0.064f, 0.046f)), 0.035f);
        d = Join(d, Ellipsoid(p, new Vector3(0, 1.110f, -0.005f), new Vector3(0.132f, 0.170f, 0.095f)), 0.06f);
        return Join(d, Ellipsoid(p, new Vector3(0, 0.965f, -0.010f), new Vector3(0.158f, 0.110f, 0.112f)), 0.06f);
    }

    /// <summary>
    /// Above 0 on the arm's side of the armhole, where sleeves are sewn on. Below the armpit it leans outward, away
    /// from the ribs. Takes a point of the right half.
    /// </summary>
    public static float Armhole(Vector3 p) =>
        p.X - 0.184f - 0.45f * MathF.Max(0, 1.33f - p.Y) + 0.025f * Fade(1.36f, 1.48f, p.Y);
}

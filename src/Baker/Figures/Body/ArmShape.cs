using static Ostrelle.Baker.Shape;

namespace Ostrelle.Baker;

/// <summary>
/// The right arm from the shoulder to the finger tips. In the axes of its bones the arm points down, the palm faces
/// the thigh (-x) and the thumb points ahead (+z).
/// </summary>
internal sealed class ArmShape(Stance stance)
{
    private const float UpperLength = 0.29f;
    private const float ForeLength = 0.255f;

    /// <summary>Base and tip of each finger on the hand, from the index finger to the little one, and its thickness.</summary>
    private static readonly (Vector3 Base, Vector3 Knuckle, Vector3 Tip, float Radius)[] fingers =
    [
        (new(0.001f, -0.088f, 0.0320f), new(-0.005f, -0.128f, 0.0385f), new(-0.020f, -0.159f, 0.0400f), 0.0094f),
        (new(0.003f, -0.093f, 0.0105f), new(-0.005f, -0.138f, 0.0125f), new(-0.023f, -0.170f, 0.0125f), 0.0097f),
        (new(0.002f, -0.091f, -0.0110f), new(-0.008f, -0.133f, -0.0130f), new(-0.027f, -0.162f, -0.0135f), 0.0092f),
        (new(-0.001f, -0.084f, -0.0315f), new(-0.012f, -0.116f, -0.0370f), new(-0.028f, -0.138f, -0.0385f), 0.0083f),
    ];

    public Solid Solid => new(Distance, new Vector3(0.13f, 0.68f, -0.16f), new Vector3(0.75f, 1.52f, 0.24f));

    /// <summary>What a sleeve leaves bare, and a hand's breadth under it.</summary>
    public Solid Bare => Solid with { Distance = p => MathF.Max(Distance(p), stance.UpperArm.ToLocal(p).Y + 0.13f) };

    public float Distance(Vector3 world) =>
        Join(Join(Upper(stance.UpperArm.ToLocal(world)), Fore(stance.Forearm.ToLocal(world)), 0.02f), Hand(stance.Hand.ToLocal(world)), 0.014f);

    public Part Make(int triangles)
    {
        var bare = Bare;
        var surface = MeshReducer.Reduce(SurfaceMesher.Wrap(bare, 0.003f), triangles, p => stance.Hand.ToLocal(p).Y < 0 ? 1.6f : 1);
        return new Part(surface, p => bare.Normal(p), Unwrap);
    }

    private Vector2 Unwrap(Vector3 p, Vector3 middle)
    {
        var (q, m) = (stance.Forearm.ToLocal(p), stance.Forearm.ToLocal(middle));
        return SkinLayout.Limb(new Vector2(q.Z, q.X), new Vector2(m.Z, m.X), 0.2f - q.Y, isArm: true);
    }

    public static float Upper(Vector3 p)
    {
        var d = Limb(p, Vector3.Zero, new Vector3(0, -UpperLength, 0), 0.048f, 0.037f);
        d = Join(d, Ellipsoid(p, new Vector3(0.008f, -0.045f, 0), new Vector3(0.050f, 0.078f, 0.054f)), 0.03f);
        d = Join(d, Ellipsoid(p, new Vector3(0.000f, -0.165f, 0.018f), new Vector3(0.038f, 0.085f, 0.038f)), 0.02f);
        return Join(d, Ellipsoid(p, new Vector3(0.004f, -0.145f, -0.019f), new Vector3(0.038f, 0.090f, 0.036f)), 0.02f);
    }

    private static float Fore(Vector3 p)
    {
        var d = Limb(p, Vector3.Zero, new Vector3(0, -ForeLength, 0), 0.037f, 0.0250f);
        d = Join(d, Ellipsoid(p, new Vector3(0.012f, -0.060f, 0.010f), new Vector3(0.033f, 0.082f, 0.037f)), 0.02f);
        d = Join(d, Ellipsoid(p, new Vector3(-0.010f, -0.065f, -0.006f), new Vector3(0.030f, 0.082f, 0.035f)), 0.02f);
        d = Join(d, Sphere(p, new Vector3(0.004f, 0.004f, -0.018f), 0.019f), 0.014f);
        return Join(d, Ellipsoid(p, new Vector3(0, -0.245f, 0), new Vector3(0.020f, 0.030f, 0.0275f)), 0.02f);
    }

    /// <summary>Open and at ease. <paramref name="padding"/> thickens it to a glove.</summary>
    public static float Hand(Vector3 p, float padding = 0)
    {
        var palm = Box(p, new Vector3(0.001f, -0.052f, 0.001f), new Vector3(0.0135f, 0.042f, 0.040f), 0.0125f);
        palm = Join(palm, Ellipsoid(p, new Vector3(-0.010f, -0.040f, 0.024f), new Vector3(0.013f, 0.028f, 0.015f)), 0.012f);
        palm = Join(palm, Ellipsoid(p, new Vector3(-0.008f, -0.045f, -0.026f), new Vector3(0.011f, 0.030f, 0.012f)), 0.012f);
        var d = palm - padding * 0.5f;
        var digits = 1f;
        foreach (var (root, knuckle, tip, radius) in fingers)
        {
            var finger = Join(Limb(p, root, knuckle, radius * 1.06f, radius), Limb(p, knuckle, tip, radius, radius * 0.82f), 0.004f);
            digits = MathF.Min(digits, finger - padding * 0.45f);
        }
        d = Join(d, digits, 0.010f);
        var thumb = Join(
            Limb(p, new Vector3(-0.004f, -0.022f, 0.026f), new Vector3(-0.014f, -0.058f, 0.056f), 0.0145f, 0.0110f),
            Limb(p, new Vector3(-0.014f, -0.058f, 0.056f), new Vector3(-0.020f, -0.092f, 0.066f), 0.0108f, 0.0085f), 0.006f);
        return Join(d, thumb - padding * 0.5f, 0.012f);
    }
}

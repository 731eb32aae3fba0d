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

    /// <summary>From the index finger to the little one: the joints of a hand at ease, and the thickness.</summary>
    public static readonly (Vector3[] Joints, float Radius)[] Fingers =
    [
        (Finger(new Vector3(0.001f, -0.086f, 0.0300f), 0.080f, 0.05f, 12), 0.0100f),
        (Finger(new Vector3(0.003f, -0.091f, 0.0098f), 0.088f, 0.01f, 14), 0.0103f),
        (Finger(new Vector3(0.002f, -0.088f, -0.0108f), 0.082f, -0.03f, 18), 0.0098f),
        (Finger(new Vector3(-0.002f, -0.080f, -0.0300f), 0.066f, -0.08f, 22), 0.0089f),
    ];

    public static readonly Vector3[] Thumb = [new(-0.005f, -0.022f, 0.022f), new(-0.016f, -0.060f, 0.050f), new(-0.025f, -0.096f, 0.060f)];

    /// <param name="spread">How far it leans to the side.</param>
    /// <param name="curl">By how many degrees the first joint bends towards the palm; the next ones bend more.</param>
    private static Vector3[] Finger(Vector3 root, float length, float spread, float curl)
    {
        var joints = new Vector3[4];
        joints[0] = root;
        for (var i = 0; i < 3; i++)
        {
            var (sin, cos) = MathF.SinCos((curl + i * (curl / 2 + 8)) * MathF.PI / 180);
            joints[i + 1] = joints[i] + Maths.Direction(new Vector3(-sin, -cos, spread)) * (length * (0.45f - 0.10f * i));
        }
        return joints;
    }

    public Solid Solid => new(Distance, new Vector3(0.13f, 0.68f, -0.16f), new Vector3(0.75f, 1.52f, 0.24f));

    /// <summary>What a sleeve leaves bare, and a hand's breadth under it.</summary>
    public Solid Bare => Solid with { Distance = p => MathF.Max(Distance(p), stance.UpperArm.ToLocal(p).Y + 0.13f) };

    public float Distance(Vector3 world) =>
        Join(Join(Upper(stance.UpperArm.ToLocal(world)), Fore(stance.Forearm.ToLocal(world)), 0.02f), Hand(stance.Hand.ToLocal(world)), 0.014f);

    public Part Make(int triangles)
    {
        var bare = Bare;
        var surface = MeshReducer.Reduce(SurfaceMesher.Wrap(bare, 0.003f), triangles, Care);
        return new Part(surface, p => bare.Normal(p), Unwrap) { Shapes = [("Joy", Clench)] };
    }

    /// <summary>Hands are looked at, and with few triangles the tips of their fingers would be the first to become square.</summary>
    private float Care(Vector3 world)
    {
        var p = stance.Hand.ToLocal(world);
        var toTip = Fingers.Select(finger => finger.Joints[^1]).Append(Thumb[^1]).Min(tip => Vector3.Distance(p, tip));
        return p.Y > 0 ? 1 : 5 + 40 * Fade(0.02f, 0.01f, toTip);
    }

    /// <summary>Whoever rejoices clenches his fists.</summary>
    private Vector3 Clench(Vector3 world)
    {
        var p = stance.Hand.ToLocal(Mirrored(world));
        var way = Vector3.Transform(Fist.Close(p) - p, stance.Hand.Turn);
        return way with { X = way.X * MathF.Sign(world.X) };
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
        // From the wrist a bone fans out to each knuckle.
        var palm = 1f;
        foreach (var (joints, radius) in Fingers)
            palm = Join(palm, Limb(p, new Vector3(0, -0.008f, joints[0].Z * 0.45f), joints[0] with { X = joints[0].X * 0.5f }, 0.0155f, radius * 1.22f), 0.016f);
        palm = Join(palm, Ellipsoid(p, new Vector3(-0.010f, -0.042f, 0.022f), new Vector3(0.013f, 0.028f, 0.015f)), 0.012f);
        palm = Join(palm, Ellipsoid(p, new Vector3(-0.008f, -0.047f, -0.022f), new Vector3(0.011f, 0.030f, 0.012f)), 0.012f);
        var d = palm - padding * 0.5f;
        var digits = 1f;
        foreach (var (joints, radius) in Fingers)
        {
            var finger = Join(Limb(p, joints[0], joints[1], radius * 1.06f, radius), Limb(p, joints[1], joints[2], radius, radius * 0.94f), 0.003f);
            finger = Join(finger, Limb(p, joints[2], joints[3], radius * 0.94f, radius * 0.88f), 0.003f);
            digits = MathF.Min(digits, finger - padding * 0.45f);
        }
        d = Join(d, digits, 0.010f);
        var thumb = Join(Limb(p, Thumb[0], Thumb[1], 0.0150f, 0.0115f), Limb(p, Thumb[1], Thumb[2], 0.0112f, 0.0100f), 0.006f);
        return Join(d, thumb - padding * 0.5f, 0.012f);
    }
}

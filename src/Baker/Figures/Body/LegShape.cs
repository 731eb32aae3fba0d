/*
 * Models the right leg as a distance field and turns the stretch round the knee into a mesh part.
 * Distance takes a world place into the frames of thigh and calf, measures it in each and blends
 * the two results, so the shape follows the stance. Solid describes the whole leg, while Make
 * meshes only Bare.
 */
using static Ostrelle.Baker.Shape;

namespace Ostrelle.Baker;

/// <summary>The right leg from the hip to the ankle; the foot is always in a shoe.</summary>
internal sealed class LegShape(Stance stance)
{
    /// <summary>
    /// Rig.Shares passes the weight from thigh to calf at the same 0.435, so both numbers must
    /// change together.
    /// </summary>
    private const float ThighLength = 0.435f;
    private const float CalfLength = 0.42f;

    public Solid Solid => new(Distance, new Vector3(-0.06f, 0.0f, -0.17f), new Vector3(0.28f, 1.0f, 0.17f));

    /// <summary>The knee with what shorts and sock may uncover.</summary>
    public Solid Bare => Solid with
    {
        Distance = p => MathF.Max(Distance(p), MathF.Abs(stance.Calf.ToLocal(p).Y - 0.055f) - 0.145f),
    };

    public float Distance(Vector3 world) => Join(Thigh(stance.Thigh.ToLocal(world)), Calf(stance.Calf.ToLocal(world)), 0.02f);

    public Part Make(int triangles)
    {
        // The cut at 0.055 ± 0.145 leaves what lies from 0.09 below the calf's origin to 0.20
        // above it.
        var bare = Bare;
        var surface = MeshReducer.Reduce(SurfaceMesher.Wrap(bare, 0.005f), triangles);
        return new Part(surface, p => bare.Normal(p), Unwrap);
    }

    private Vector2 Unwrap(Vector3 p, Vector3 middle)
    {
        var (q, m) = (stance.Calf.ToLocal(p), stance.Calf.ToLocal(middle));
        // The distance grows downward: the upper edge gives 0.3 - 0.20 = 0.10 and the lower one
        // 0.39, within the 0.7 at which SkinLayout.Limb clamps.
        return SkinLayout.Limb(new Vector2(q.X, q.Z), new Vector2(m.X, m.Z), 0.3f - q.Y, isArm: false);
    }

    public static float Thigh(Vector3 p)
    {
        // Ends with the radius 0.046 with which Calf begins, so the knee shows no step.
        var d = Limb(p, new Vector3(0, 0, -0.004f), new Vector3(0, -ThighLength, 0), 0.072f, 0.046f);
        d = Join(d, Ellipsoid(p, new Vector3(0.010f, -0.170f, 0.016f), new Vector3(0.064f, 0.190f, 0.064f)), 0.03f);
        d = Join(d, Ellipsoid(p, new Vector3(-0.006f, -0.190f, -0.020f), new Vector3(0.060f, 0.170f, 0.058f)), 0.03f);
        d = Join(d, Ellipsoid(p, new Vector3(-0.028f, -0.352f, 0.022f), new Vector3(0.024f, 0.048f, 0.024f)), 0.024f);
        return Join(d, Ellipsoid(p, new Vector3(0.030f, -0.325f, 0.022f), new Vector3(0.022f, 0.062f, 0.026f)), 0.024f);
    }

    public static float Calf(Vector3 p)
    {
        var d = Limb(p, Vector3.Zero, new Vector3(0, -CalfLength, -0.021f), 0.046f, 0.032f);
        d = Join(d, Ellipsoid(p, new Vector3(0, -0.002f, 0.030f), new Vector3(0.026f, 0.032f, 0.022f)), 0.016f);
        d = Join(d, Ellipsoid(p, new Vector3(0, -0.060f, 0.026f), new Vector3(0.016f, 0.022f, 0.016f)), 0.02f);
        // Of the two bulges behind, this one reaches lower: to -0.223, the next to -0.200.
        d = Join(d, Ellipsoid(p, new Vector3(-0.018f, -0.125f, -0.024f), new Vector3(0.034f, 0.098f, 0.038f)), 0.022f);
        d = Join(d, Ellipsoid(p, new Vector3(0.020f, -0.115f, -0.022f), new Vector3(0.032f, 0.085f, 0.035f)), 0.022f);
        return Join(d, Ellipsoid(p, new Vector3(0.010f, -0.150f, 0.014f), new Vector3(0.032f, 0.130f, 0.030f)), 0.02f);
    }
}

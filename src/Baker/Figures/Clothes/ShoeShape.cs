/*
 * Describes the right shoe as a distance, below 0 inside, and makes a textured part from it. Make
 * wraps Solid, whose Distance joins upper and sole and, depending on the cut, a shaft and studs;
 * Solid then also gives the normals, and Unwrap the places in the texture. Distance and Unwrap
 * turn world points into the frame of the foot; the helpers expect points already in that frame.
 */
using static Ostrelle.Baker.Shape;

namespace Ostrelle.Baker;

/// <summary>The right shoe: by its cut a low football boot with studs, or something else.</summary>
internal sealed class ShoeShape(Stance stance, FootwearStyle cut)
{
    private const float Millimetre = 0.001f;

    private readonly SockShape sock = new(stance);

    /// <summary>
    /// The box has to hold whatever the cut adds: a shaft of 60 raises its top to 0.09 above the
    /// foot's origin.
    /// </summary>
    public Solid Solid => new(Distance,
        stance.Foot.Origin + new Vector3(-0.10f, -0.10f, -0.12f),
        stance.Foot.Origin + new Vector3(0.13f, 0.03f + MathF.Max(cut.Shaft, 20) * Millimetre, 0.21f + 0.08f * cut.Toe));

    public float Distance(Vector3 world)
    {
        var p = stance.Foot.ToLocal(world);
        var d = Join(Upper(p), Sole(p), 0.003f);
        // A layer 4.5 mm outside the sock, from 0.03 below the origin up to the shaft's height.
        // The sock does its own turning, so it gets the world point.
        if (cut.Shaft > 20) d = Join(d, MathF.Max(sock.Distance(world) - 0.0045f, MathF.Max(p.Y - cut.Shaft * Millimetre + 0.12f * MathF.Abs(p.X), -0.03f - p.Y)), 0.012f);
        return cut.Studs > 0 ? MathF.Min(d, Studs(p)) : d;
    }

    /// <summary>Without studs and sole edge: where colours change on the boot follows this.</summary>
    private float Upper(Vector3 p)
    {
        var d = Ellipsoid(p, new Vector3(0, -0.040f, -0.028f), new Vector3(0.034f, 0.046f, 0.042f));
        d = Join(d, Limb(p, new Vector3(0, -0.028f, 0.010f), new Vector3(0.006f, -0.052f, 0.110f), 0.038f, 0.026f), 0.02f);
        // Toe lengthens the cap forwards only: its back end stays at z = 0.059, and with Toe = 1
        // its tip is at 0.191.
        d = Join(d, Ellipsoid(p, new Vector3(0.006f, -0.082f + 0.026f * cut.Toe, 0.059f + 0.066f * cut.Toe), new Vector3(0.046f, 0.026f, 0.066f) * cut.Toe), 0.025f);
        d = Join(d, Limb(p, new Vector3(0, 0.020f, -0.010f), new Vector3(0, -0.03f, -0.008f), 0.036f, 0.040f), 0.02f);
        d = MathF.Max(d, -0.076f - p.Y);
        return Meet(d, p.Y - 0.018f - 0.10f * MathF.Max(0, -p.Z - 0.01f), 0.006f);
    }

    private float Sole(Vector3 p)
    {
        var outline = Ellipsoid(p with { Y = 0 }, new Vector3(0.005f, 0, 0.043f + 0.072f * cut.Toe), new Vector3(0.049f * cut.Toe, 1, 0.006f + 0.072f * cut.Toe));
        outline = Join(outline, Ellipsoid(p with { Y = 0 }, new Vector3(0, 0, -0.030f), new Vector3(0.037f, 1, 0.043f)), 0.045f);
        // The outline ignores height; this makes it a plate with rounded rims, from y = -0.0765 to
        // -0.0665.
        return new Vector2(MathF.Max(outline, 0), MathF.Max(MathF.Abs(p.Y + 0.0715f) - 0.0025f, 0)).Length() - 0.0025f;
    }

    private static float Studs(Vector3 p)
    {
        var d = 1f;
        foreach (var (x, z) in studs)
            d = MathF.Min(d, Limb(p, new Vector3(x, -0.072f, z), new Vector3(x, -0.0825f, z), 0.0068f, 0.0045f));
        return d;
    }

    public Part Make(int triangles)
    {
        var surface = MeshReducer.Reduce(SurfaceMesher.Wrap(Solid, 0.003f), triangles);
        return new Part(surface, p => Solid.Normal(p, 0.002f), Unwrap);
    }

    /// <summary>From heel to toe, and once round from the middle of the sole over the laces.</summary>
    private Vector2 Unwrap(Vector3 p, Vector3 middle)
    {
        var (q, m) = (stance.Foot.ToLocal(p), stance.Foot.ToLocal(middle));
        var round = Unwrapping.Turn(new Vector2(q.X, q.Y + 0.055f), new Vector2(m.X, m.Y + 0.055f));
        return new Vector2((q.Z + 0.08f) / 0.29f, 0.5f + round / MathF.Tau);
    }

    private static readonly (float X, float Z)[] studs =
        [(-0.018f, -0.050f), (0.020f, -0.050f), (-0.022f, -0.012f), (0.024f, -0.012f), (-0.026f, 0.085f), (0.036f, 0.080f), (-0.026f, 0.125f), (0.038f, 0.122f), (0.004f, 0.165f)];
}

using static Ostrelle.Baker.Shape;

namespace Ostrelle.Baker;

/// <summary>Loose shorts that end a hand above the knee, hollow from below.</summary>
internal sealed class ShortsShape(Stance stance)
{
    private const float Top = 1.02f;
    private const float Leg = 0.285f;
    private const float Thickness = 0.008f;

    /// <summary>Less than the thigh reaches in: whoever lifts his knee shows no hollow above it.</summary>
    private const float Opening = 0.026f;

    public Solid Solid => new(Distance, new Vector3(-0.26f, 0.60f, -0.2f), new Vector3(0.26f, Top + 0.03f, 0.2f));

    public float Distance(Vector3 world)
    {
        var p = Mirrored(world);
        var leg = stance.Thigh.ToLocal(p);
        var folds = Folds(world, p, leg);
        var seat = Seat(p);
        var tube = Tube(leg) - folds;
        var d = Join(seat - folds * 0.4f, Meet(tube, -Leg - leg.Y - 0.05f * leg.X, 0.003f), 0.035f);
        d = Cut(d, MathF.Max(tube + Thickness, leg.Y + Leg - Opening), 0.002f);
        return Meet(d, p.Y - Top, 0.004f);
    }

    private static float Seat(Vector3 p) => Ellipsoid(p, new Vector3(0, 0.955f, -0.008f), new Vector3(0.154f, 0.125f, 0.113f));

    /// <summary>It lies on the front of the thigh and hangs off its back: a lifted knee shows no hollow pipe round the leg.</summary>
    private static float Tube(Vector3 leg) => Join(LegShape.Thigh(leg) - 0.006f,
        Limb(leg, new Vector3(-0.002f, -0.02f, -0.004f), new Vector3(0.003f, -Leg - 0.06f, -0.012f), 0.081f, 0.078f), 0.01f);

    /// <summary>Whether a place lies on the inside of the cloth.</summary>
    public bool IsLining(Vector3 world)
    {
        var p = Mirrored(world);
        var leg = stance.Thigh.ToLocal(p);
        return Tube(leg) - Folds(world, p, leg) < -Thickness * 0.45f && leg.Y < -Leg + Opening + 0.01f;
    }

    public Part Make(int triangles)
    {
        var surface = MeshReducer.Reduce(SurfaceMesher.Wrap(Solid, 0.0035f), triangles, Care);
        surface = Seam.Cut(surface, static p => p.X, 0.006f);
        surface = Seam.Cut(surface, p => p.Z - stance.Thigh.Origin.Z, 0.006f);
        return new Part(surface, p => Solid.Normal(p, 0.003f), Unwrap) { Care = Care };
    }

    /// <summary>An edge with few triangles is jagged.</summary>
    private float Care(Vector3 world)
    {
        var leg = stance.Thigh.ToLocal(Mirrored(world));
        return MathF.Abs(leg.Y + Leg + 0.05f * leg.X) < 0.014f ? 12 : 1;
    }

    /// <summary>
    /// Each leg is one panel, sewn on the inside; the right one lies in the left half of the texture. The lining takes its colour from
    /// behind the stripes, which aren't seen from within.
    /// </summary>
    private Vector2 Unwrap(Vector3 p, Vector3 middle)
    {
        const float scale = 0.84f, axis = 0.095f;
        p = middle.X < 0 ? p with { X = -p.X } : p;
        var across = Unwrapping.Turn(new Vector2(p.Z, p.X - axis), new Vector2(middle.Z, MathF.Abs(middle.X) - axis)) * 0.088f * scale;
        if (IsLining(middle)) across = 0.15f + across * 0.2f;
        return new Vector2(middle.X > 0 ? 0.25f - across : 0.75f + across, 0.98f - (Top + 0.02f - p.Y) * scale * 2);
    }

    private static float Folds(Vector3 world, Vector3 p, Vector3 leg)
    {
        var angle = MathF.Atan2(leg.X, leg.Z);
        var side = MathF.Sign(world.X) * 3.3f;
        var flutes = Noise.At(new Vector3(MathF.Sin(angle) * 2.6f, MathF.Cos(angle) * 2.6f + side, leg.Y * 4), Fade(-0.05f, -0.28f, leg.Y) * 0.009f);
        var crotch = p - new Vector3(0.02f, 0.86f, 0);
        var fan = MathF.Atan2(crotch.Y, crotch.X);
        var pull = Noise.At(new Vector3(fan * 3.5f, new Vector2(crotch.X, crotch.Y).Length() * 6, side + (world.Z > 0 ? 2 : 8)),
            Fade(0.22f, 0.08f, crotch.Length()) * Fade(0.02f, 0.06f, crotch.Length()) * Fade(0.02f, 0.06f, MathF.Abs(world.Z)) * Fade(0, 0.03f, p.X) * 0.0045f);
        return flutes + pull;
    }
}

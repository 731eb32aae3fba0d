using static Ostrelle.Baker.Shape;

namespace Ostrelle.Baker;

/// <summary>The right sock, from the shoe to below the knee, with a shin guard under it and a rolled top.</summary>
internal sealed class SockShape(Stance stance)
{
    private const float Top = -0.062f;

    public Solid Solid => new(Distance, new Vector3(-0.02f, 0.02f, -0.14f), new Vector3(0.26f, 0.50f, 0.13f));

    public float Distance(Vector3 world)
    {
        var p = stance.Calf.ToLocal(world);
        var leg = LegShape.Calf(p) - 0.0035f;
        var guard = Ellipsoid(p, new Vector3(0.002f, -0.205f, 0.018f), new Vector3(0.034f, 0.125f, 0.034f));
        var d = Join(leg, guard, 0.016f);
        var wrinkles = Noise.At(new Vector3(p.X * 8, p.Y * 55 + p.Z * 12, p.Z * 8), Fade(-0.29f, -0.35f, p.Y) * 0.004f);
        d = Meet(d - wrinkles, p.Y - Top, 0.005f);
        var roll = new Vector2(MathF.Max(leg - 0.001f, 0), MathF.Max(MathF.Abs(p.Y - Top + 0.018f) - 0.015f, 0)).Length() - 0.0035f;
        return Join(d, roll, 0.003f);
    }

    public Part Make(int triangles)
    {
        var surface = MeshReducer.Reduce(SurfaceMesher.Wrap(Solid, 0.0035f), triangles);
        return new Part(surface, p => Solid.Normal(p, 0.002f), Unwrap);
    }

    /// <summary>Once round from the heel, and up from the foot to the rolled top.</summary>
    private Vector2 Unwrap(Vector3 p, Vector3 middle)
    {
        var (q, m) = (stance.Calf.ToLocal(p), stance.Calf.ToLocal(middle));
        return new Vector2(0.5f - Unwrapping.Turn(new Vector2(q.X, q.Z), new Vector2(m.X, m.Z)) / MathF.Tau, MathF.Min(1 + (q.Y - Top) / 0.42f, 0.99f));
    }
}

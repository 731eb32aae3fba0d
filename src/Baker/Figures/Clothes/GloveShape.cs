using static Ostrelle.Baker.Shape;

namespace Ostrelle.Baker;

/// <summary>The keeper's right glove: thick fingers, a broad palm and a strap round the wrist.</summary>
internal sealed class GloveShape(Stance stance)
{
    private const float Padding = 0.0085f;

    public Solid Solid => new(Distance, stance.Hand.Origin - new Vector3(0.10f, 0.24f, 0.14f), stance.Hand.Origin + new Vector3(0.20f, 0.10f, 0.14f));

    public Part Make(int triangles)
    {
        var surface = Seam.Cut(MeshReducer.Reduce(SurfaceMesher.Wrap(Solid, 0.003f), triangles), PalmSide, 0.003f);
        return new Part(surface, p => Solid.Normal(p, 0.002f), Unwrap);
    }

    private float Distance(Vector3 world)
    {
        var p = stance.Hand.ToLocal(world);
        var d = ArmShape.Hand(p, Padding);
        var cuff = Limb(p, new Vector3(0, 0.055f, 0), new Vector3(0, -0.02f, 0), 0.0345f, 0.031f);
        d = Join(d, MathF.Max(cuff, p.Y - 0.052f), 0.012f);
        var strap = new Vector2(MathF.Max(cuff - 0.001f, 0), MathF.Max(MathF.Abs(p.Y - 0.012f) - 0.010f, 0)).Length() - 0.003f;
        return Join(d, strap, 0.003f);
    }

    /// <summary>Below 0 on the palm's side; follows the bent fingers.</summary>
    private float PalmSide(Vector3 world)
    {
        var p = stance.Hand.ToLocal(world);
        return p.X + 0.48f * MathF.Max(0, -0.085f - p.Y) + 0.25f * MathF.Max(0, p.Z - 0.045f);
    }

    /// <summary>Palm and back lie side by side, fingers down.</summary>
    private Vector2 Unwrap(Vector3 p, Vector3 middle)
    {
        var q = stance.Hand.ToLocal(p);
        return new Vector2(PalmSide(middle) < 0 ? 0.25f + q.Z * 2.3f : 0.75f - q.Z * 2.3f, 0.75f + q.Y * 3.4f);
    }
}

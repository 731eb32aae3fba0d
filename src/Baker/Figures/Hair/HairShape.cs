using static Ostrelle.Baker.Shape;

namespace Ostrelle.Baker;

/// <summary>Hair as one solid on the scalp, with strands and curls in its surface. Places are those of the head bone.</summary>
internal sealed class HairShape(HairStyle style, HeadShape head)
{
    private const float Millimetre = 0.001f;

    /// <summary>With every strand, for the relief.</summary>
    public Solid Solid => WithDetail(1);

    /// <summary>What few triangles can show; the relief adds the rest.</summary>
    private Solid Coarse => WithDetail(0.25f);

    private Solid WithDetail(float detail) => new(p => Distance(head.ToLocal(p), detail) * HeadShape.Scale, head.ToWorld(new Vector3(-0.16f, -0.12f, -0.19f)), head.ToWorld(new Vector3(0.16f, 0.31f, 0.16f))) { Steepness = 6 };

    public Part Make(int triangles)
    {
        // What falls round the neck has a long outline.
        if (style.Length > 0) triangles += 500;
        var coarse = Coarse;
        var surface = SurfaceMesher.Wrap(coarse, 0.0028f);
        surface = MeshReducer.Reduce(surface, triangles, p => IsHidden(p) ? 0.02f : 1 + 5 * Fade(0.016f, 0.004f, MathF.Abs(HairLine.Above(head.ToLocal(p)))) * Fade(-0.02f, 0.03f, head.ToLocal(p).Z));
        return new Part(surface, p => coarse.Normal(p, 0.004f), (p, _) => Unwrap(head.ToLocal(p)));
    }

    /// <summary>Whether a place lies under the skin, or below a ball of hair.</summary>
    public bool IsHidden(Vector3 world) => head.Distance(world) < -0.003f || (style.Ball > 0 && head.ToLocal(world) is { Z: < 0 } p && HairLine.Above(p) < 0.004f);

    private float Distance(Vector3 p, float detail)
    {
        var scalp = HeadShape.Scalp(Mirrored(p));
        var above = HairLine.Above(p) + Fringe(p);
        var d = scalp - Thickness(p, above, detail);
        if (style.Ball > 0) d = Join(d, Ball(p, above, detail), 0.01f);
        d = MathF.Max(d, MathF.Max(-0.007f - scalp, -0.010f - above));
        if (style.Knot > 0) d = Join(d, Knot(p), 0.008f);
        if (style.Length > 0) d = Join(d, Fall(p, detail), 0.02f);
        return d;
    }

    private float Thickness(Vector3 p, float above, float detail)
    {
        var up = Fade(0.135f, 0.195f, p.Y);
        // What stands on the crown lies flat on the temples, or heads would look like mushrooms.
        var rise = style.Sides * (0.45f + 0.55f * Fade(0.05f, 0.13f, p.Y)) * (1 - up) + Maths.Lerp(style.Top, MathF.Min(style.Top, style.Sides + 5), Fade(0.030f, 0.072f, MathF.Abs(p.X))) * up;
        rise += style.Front * Bump(p, new Vector3(0, 0.205f, 0.062f), new Vector3(0.080f, 0.100f, 0.090f));
        // Close to the forehead hair goes up, not ahead.
        rise *= 1 - 0.5f * Fade(0.045f, 0.085f, p.Z) * Fade(0.215f, 0.180f, p.Y);
        if (style.Parting != 0) rise *= 1 - 0.5f * up * MathF.Exp(-MathF.Pow((p.X + style.Parting * Millimetre) / 0.005f, 2)) * Fade(-0.02f, 0.02f, p.Z);
        if (style.Crest > 0) rise = 1.5f + rise * Fade(style.Crest + 9, style.Crest - 9, MathF.Abs(p.X) / Millimetre) * Fade(0.05f, 0.15f, p.Y);
        rise += Texture(p, detail) * MathF.Min(1, rise / 5);
        if (style.Spikes > 0) rise += style.Spikes * up * MathF.Min(1, rise / 8) * Spike(p);
        // It rises from the hair line in a round slope, or more gently if the cut says so.
        var left = 1 - Math.Clamp((above / Millimetre + 2) / MathF.Max(style.Edge, rise * 0.9f), 0, 1);
        return (rise * (1 - MathF.Pow(left, 2.4f)) - 2.2f * MathF.Pow(left, 4)) * Millimetre;
    }

    /// <summary>How far hair hangs below the hair line, in pointed locks.</summary>
    private float Fringe(Vector3 p) => style.Fringe == 0 ? 0 : style.Fringe * Millimetre * Fade(0.03f, 0.07f, p.Z) * Fade(0.082f, 0.060f, MathF.Abs(p.X))
        * (0.5f + 0.9f * MathF.Abs(Noise.At(new Vector3(p.X * 75 + p.Y * 12, 3, 1))));

    /// <summary>
    /// Strands part at the middle of the forehead and run over the head to the nape, as lines of longitude do; those that
    /// end in a fringe come from the crown.
    /// </summary>
    private float Texture(Vector3 p, float detail)
    {
        var q = p - new Vector3(0, 0.12f, -0.01f);
        var (sin, cos) = MathF.SinCos(style.Fringe > 0 ? -1.1f : 0.42f + 0.65f * Fade(0.04f, -0.07f, p.Z));
        var along = -q.Y * sin - q.Z * cos;
        var aside = new Vector2(q.X, q.Y * cos - q.Z * sin);
        var round = Maths.Direction(aside) * 11 * style.Density;
        var drift = Noise.At(p * 26) * 0.9f;
        var strands = Strand(1, 14, 5) * 0.6f + Strand(2.7f, 20, 9) * 0.4f;
        // Between the locks light and shadow lie so wide apart that they are seen from afar.
        var locks = MathF.Abs(Strand(0.42f, 5, 3)) * 2 - 0.6f;
        var texture = (strands * detail + locks) * style.Strands * Fade(0, 0.03f, aside.Length());
        if (style.Curls == 0) return texture;
        // Locks break the outline, also from afar; the curls in them are seen from near.
        var place = p / (style.CurlSize * Millimetre) + new Vector3(drift * 0.15f);
        return texture + style.Curls * (Noise.Humps(place) * 2 - 1 + 0.6f * detail * (Noise.Humps(place * 2.3f) * 2 - 1));

        float Strand(float often, float bends, float seed) => Noise.At(new Vector3(round.X * often + drift, round.Y * often + seed, along * bends));
    }

    /// <summary>Pointed tufts that stand off the head: 1 at a tip, 0 between them.</summary>
    private static float Spike(Vector3 p) => 1 - MathF.Sqrt(1 - Noise.Humps(Maths.Direction(p - new Vector3(0, 0.09f, -0.02f)) * 5.2f));

    /// <summary>Open below for the neck.</summary>
    private float Ball(Vector3 p, float above, float detail)
    {
        var ball = Sphere(p, new Vector3(0, 0.165f, -0.022f), style.Ball * Millimetre) - Texture(p, detail) * Millimetre;
        var neck = Limb(p, new Vector3(0, 0.12f, -0.015f), new Vector3(0, -0.1f, -0.015f), 0.06f, 0.06f);
        return MathF.Max(Meet(ball, -above, 0.05f), -neck);
    }

    private float Knot(Vector3 p)
    {
        var centre = new Vector3(0, 0.250f, -0.045f);
        var turn = MathF.Atan2(p.X, p.Y - centre.Y);
        return Sphere(p, centre, style.Knot * Millimetre) - 0.0012f * MathF.Sin(turn * 7 + Vector3.Distance(p, centre) * 260);
    }

    /// <summary>Long hair lies round the neck, covers the ears and frames the cheeks.</summary>
    private float Fall(Vector3 p, float detail)
    {
        var round = MathF.Atan2(p.X, -p.Z);
        round += Noise.At(new Vector3(round * 1.4f, p.Y * 14, 5)) * 0.22f;
        // Round locks with narrow valleys between them; each ends in a tip of its own.
        var locks = MathF.Abs(MathF.Sin(round * 4 + 0.5f));
        var strands = Noise.At(new Vector3(round * 15, p.Y * 7, 7)) + 0.6f * Noise.At(new Vector3(round * 34, p.Y * 9, 4));
        var end = 0.050f - style.Length * Millimetre - locks * 0.018f;
        // The tips turn in to the neck.
        var narrow = 1 - 0.20f * Fade(0.075f, end - 0.01f, p.Y) - 0.34f * Fade(0.065f, 0.175f, p.Y);
        var d = Oval(p - new Vector3(0, 0, -0.010f), 0.094f * narrow, 0.095f * narrow) - MathF.Sqrt(locks + 0.02f) * 0.008f - strands * detail * 0.0030f;
        var front = p.Z + 0.016f - 0.055f * Fade(0.014f, 0.054f, MathF.Abs(p.X) / narrow) + Noise.At(new Vector3(MathF.Sign(p.X) * 3, p.Y * 20, 1)) * 0.006f;
        return MathF.Max(Meet(Meet(d, end - p.Y, 0.03f), front, 0.026f), p.Y - 0.175f);
    }

    /// <summary>Seen from above the crown and spread out to the neck: no seam anywhere.</summary>
    private static Vector2 Unwrap(Vector3 p)
    {
        var q = p - new Vector3(0, 0.125f, -0.01f);
        var side = new Vector2(q.X, q.Z);
        return new Vector2(0.5f) + Maths.Direction(side) * (MathF.Atan2(side.Length(), q.Y) / MathF.PI * 0.62f);
    }
}

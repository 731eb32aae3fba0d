using static Ostrelle.Baker.Shape;

namespace Ostrelle.Baker;

/// <summary>
/// Paints what a man's face adds to skin of any tone and hair of any colour: warm cheeks, lips, brows, lashes, beard and cut
/// hair. A colour of <see cref="Plain"/> leaves the tone as it is; where alpha falls to <see cref="HairAlpha"/> it does so with
/// the colour of his hair. Works on the shut mouth, in places of the head bone.
/// </summary>
internal sealed class SkinPainter(HeadShape head, Mesh body)
{
    private const float Plain = 0.6f;
    private const float HairAlpha = 0.25f;

    /// <summary>How dark lashes are beside other hair.</summary>
    private const float Lash = 0.25f;

    private readonly UvPainter painter = new(body, 1024, 1024);

    /// <summary>The tint of a place's skin, how bright the hair on it is, and how much of it that covers.</summary>
    private record struct Paint(Color Tint, float Hair, float Share)
    {
        public void Warm(Color by, float share) => Tint = Color.Lerp(Tint, new Color(Tint.R * by.R, Tint.G * by.G, Tint.B * by.B), share);

        public void Grow(float hair, float share)
        {
            if (share <= 0) return;
            Hair = Maths.Lerp(Hair, hair, share / (share + Share * (1 - share)));
            Share += share * (1 - Share);
        }

        /// <summary>Where no hair grows.</summary>
        public void Bare(Color tint, float share)
        {
            Warm(tint, share);
            Share *= 1 - share;
        }

        public readonly Color ToPixel() => (Color.Lerp(Tint, Color.White * Hair, Share) * Plain).WithAlpha(1 - (1 - HairAlpha) * Share);
    }

    private static readonly Color blush = new(1.03f, 0.80f, 0.76f), red = new(0.96f, 0.62f, 0.60f);

    public Texture Make(FaceLook look) => painter.Paint("Skin_" + look.Name, (Color.White * Plain).WithAlpha(1), place =>
    {
        var p = head.ToLocal(place.Point);
        return (p.Y > -0.17f && MathF.Abs(p.X) < 0.105f ? Face(look, p, Depth(place)) : Limb(place.Point)).ToPixel();
    });

    /// <summary>
    /// How deep a place lies in a crease of the face that its few triangles can't shade: from 0 to 1. What looks back has
    /// none: behind the ears they would be dark beside a bright neck.
    /// </summary>
    private float Depth(UvPainter.Place place)
    {
        const float reach = 0.009f;
        return Math.Clamp(1 - (head.Distance(place.Point + place.Normal * reach) - head.Distance(place.Point)) / reach, 0, 1) * Fade(-0.4f, 0, place.Normal.Z);
    }

    private static Paint Limb(Vector3 world) => new(Color.White * (1 + 0.02f * Noise.Rough(world * 18)), Lash, 0);

    private static Paint Face(FaceLook look, Vector3 p, float depth)
    {
        var m = Mirrored(p);
        var paint = new Paint(Color.White, Lash, 0);
        paint.Warm(blush, 0.55f * Bump(m, new Vector3(0.040f, 0.070f, 0.066f), new Vector3(0.030f, 0.024f, 0.05f)));
        paint.Warm(blush, 0.50f * Bump(m, new Vector3(0, 0.072f, 0.106f), new Vector3(0.018f, 0.016f, 0.03f)));
        paint.Warm(blush, 0.60f * Fade(0.074f, 0.084f, m.X) * Fade(0.135f, 0.12f, p.Y));
        // Round the ear, but not in it, the cheek has no creases. On a woman's small nose they would run into a smudge.
        var (fromEar, strength) = (Vector3.Distance(m, EarShape.Middle), 0.9f - 0.4f * look.Woman);
        paint.Warm(new Color(0.62f, 0.40f, 0.36f), depth * Fade(0.006f, 0.016f, MathF.Abs(m.Y - HeadShape.Mouth.Y)) * strength * MathF.Max(Fade(0.030f, 0.026f, fromEar), Fade(0.035f, 0.050f, fromEar)));
        if (look.Freckles > 0)
            paint.Warm(new Color(0.78f, 0.62f, 0.52f), look.Freckles * Fade(0.78f, 0.90f, Noise.Humps(p * 190)) * Bump(m, new Vector3(0.022f, 0.076f, 0.085f), new Vector3(0.040f, 0.020f, 0.06f)) * 1.6f);

        var strands = 1 + 0.10f * Noise.At(new Vector3(p.X * 420, p.Y * 130, 3));
        var lips = LipShare(m);
        var fullness = BeardLine.Fullness(look);
        var beard = look.Beard > 0 ? Thinned(BeardLine.Share(m, look), p, fullness) * (1 - lips) : 0;
        paint.Warm(new Color(0.66f, 0.60f, 0.58f), beard * Fade(0, 0.5f, look.Beard));
        paint.Grow(strands, beard * 0.94f * fullness);
        // Short hairs thin out over the forehead, below the edge of the haircut.
        var root = HairLine.Above(p) + 0.0035f * Noise.At(new Vector3(p.X * 520, p.Y * 60, p.Z * 520));
        paint.Grow(strands, 0.85f * Fade(-0.010f, 0.002f, root) * Fade(0.0035f, 0.0015f, HeadShape.Scalp(m)));
        paint.Warm(red, (m.Y < HeadShape.Mouth.Y ? 0.60f : 0.78f) * lips);
        MouthLine(ref paint, m);
        paint.Grow(0.55f * strands, Brow(look, m));
        Lashes(ref paint, m);
        return paint;
    }

    /// <summary>A beard ends in single hairs and not in a line; those of stubble are too short to be seen.</summary>
    private static float Thinned(float share, Vector3 p, float fullness) =>
        Math.Clamp(share + 1.6f * fullness * share * (1 - share) * Noise.At(new Vector3(p.X * 520, p.Y * 260, p.Z * 520)), 0, 1);

    /// <summary>The place seen from the middle of the shut mouth, whose corners have gone up a little.</summary>
    private static Vector3 FromMouth(Vector3 m) => m - FaceShapes.AtRest(m) - HeadShape.Mouth;

    private static float LipShare(Vector3 m)
    {
        var q = FromMouth(m);
        if (q.X > 0.028f || q.Z < -0.025f || MathF.Abs(q.Y) > 0.02f) return 0;
        var span = MathF.Max(0, 1 - q.X * q.X / (0.0255f * 0.0255f));
        var bow = 0.0013f * MathF.Exp(-MathF.Pow((q.X - 0.006f) / 0.004f, 2)) - 0.0006f * MathF.Exp(-MathF.Pow(q.X / 0.003f, 2));
        var edge = q.Y > 0 ? 0.0062f * MathF.Pow(span, 0.8f) + bow - q.Y : 0.0086f * MathF.Pow(span, 0.7f) + q.Y;
        return Fade(-0.0008f, 0.0014f, edge);
    }

    /// <summary>Where the lips meet, and all that lies behind them.</summary>
    private static void MouthLine(ref Paint paint, Vector3 m)
    {
        var q = FromMouth(m);
        if (q.X > 0.028f || q.Z < -0.037f || MathF.Abs(q.Y) > 0.002f) return;
        var isInside = q.Z < -0.004f - HeadShape.MouthCurve * q.X * q.X && MathF.Abs(q.Y) < 0.0012f;
        paint.Bare(new Color(0.46f, 0.26f, 0.32f), isInside ? 1 : 0.85f * Fade(0.0014f, 0.0003f, MathF.Abs(q.Y + 0.0002f)) * Fade(0.0275f, 0.023f, q.X));
    }

    /// <summary>One clear stroke, thick at the nose and pointed at the temple. Its inner end stays up: nobody frowns at rest.</summary>
    private static float Brow(FaceLook look, Vector3 m)
    {
        if (m.Z < 0.035f) return 0;
        var t = (m.X - 0.0110f) / 0.041f;
        var middle = 0.1280f + (0.0042f + 0.0030f * look.BrowArch) * MathF.Sin(Math.Clamp(t, 0, 1.1f) * 2.1f + 0.30f) + 0.004f * look.BrowLean * (t - 0.4f) + 0.0018f * Fade(0.6f, -0.05f, t);
        var half = (0.0040f - 0.0027f * Fade(0.35f, 1.05f, t)) * look.Brows * Fade(-0.10f, 0.08f, t);
        var hairs = 0.0005f * Noise.At(new Vector3(m.X * 500 + m.Y * 300, m.Y * 160, 0));
        return 0.95f * Fade(half + 0.0006f, half - 0.0008f, MathF.Abs(m.Y - middle) + hairs) * Fade(-0.07f, 0.0f, t) * Fade(1.08f, 1.0f, t);
    }

    /// <summary>A dark line on the upper lid that runs out at its corner, a faint one on the lower.</summary>
    private static void Lashes(ref Paint paint, Vector3 m)
    {
        var q = m - HeadShape.Eye;
        if (q.Z < 0 || q.Length() > 0.032f) return;
        var edge = HeadShape.Almond(q);
        var upper = Fade(-0.001f, 0.002f, q.Y - HeadShape.LidLean * q.X);
        paint.Warm(new Color(0.92f, 0.74f, 0.68f), 0.7f * Fade(0.0060f, 0.0015f, edge) * upper);
        paint.Grow(Lash, Fade(0.0010f + 0.0012f * upper, 0.0002f + 0.0010f * upper, edge) * (0.22f + 0.78f * upper));
    }
}

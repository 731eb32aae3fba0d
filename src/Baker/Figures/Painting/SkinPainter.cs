using static Ostrelle.Baker.Shape;

namespace Ostrelle.Baker;

/// <summary>
/// Paints a man's skin: warm cheeks, lips, brows, lashes, beard and the shade of cut hair on the scalp. Works on the
/// shut mouth, in places of the head bone.
/// </summary>
internal sealed class SkinPainter(HeadShape head, Mesh body)
{
    private readonly UvPainter painter = new(body, 1024, 1024);

    public Texture Paint(FaceLook look) => painter.Paint("Skin_" + look.Name, look.Skin, place =>
    {
        var p = head.ToLocal(place.Point);
        return p.Y > -0.17f && MathF.Abs(p.X) < 0.1f ? Face(look, p) : Limb(look, place.Point);
    });

    private static Color Limb(FaceLook look, Vector3 world) => Shaded(look.Skin, 1 + 0.025f * Noise.Rough(world * 22));

    private static Color Face(FaceLook look, Vector3 p)
    {
        var m = Mirrored(p);
        var warm = Mix(look.Skin, new Color(look.Skin.R * 1.0f, look.Skin.G * 0.78f, look.Skin.B * 0.74f), 1);
        var color = Shaded(look.Skin, 1 + 0.03f * Noise.Rough(p * 30));
        color = Mix(color, warm, 0.50f * Bump(m, new Vector3(0.043f, 0.070f, 0.066f), new Vector3(0.032f, 0.026f, 0.05f)));
        color = Mix(color, warm, 0.45f * Bump(m, new Vector3(0, 0.070f, 0.112f), new Vector3(0.018f, 0.016f, 0.03f)));
        color = Mix(color, warm, 0.55f * Fade(0.070f, 0.082f, m.X) * Fade(0.135f, 0.12f, p.Y));
        color = Mix(color, Shaded(look.Skin, 1.18f), 0.6f * Bump(m, new Vector3(0.031f, 0.089f, 0.088f), new Vector3(0.024f, 0.013f, 0.04f)));
        if (look.Freckles > 0)
            color = Mix(color, Shaded(warm, 0.72f), look.Freckles * Fade(0.25f, 0.45f, Noise.At(p * 420)) * Bump(m, new Vector3(0.025f, 0.075f, 0.09f), new Vector3(0.05f, 0.03f, 0.06f)) * 1.5f);

        color = Mix(color, Shaded(look.Hair, 0.9f + 0.25f * Noise.At(p * 900)), BeardShare(look, p, m));
        color = Lips(look, color, p, m);
        color = Mix(color, Shaded(look.Hair, 0.95f + 0.3f * Noise.At(new Vector3(p.X * 700, p.Y * 260, 3))), Brow(look, m));
        color = Lashes(color, m);
        return Mix(color, Mix(look.Hair, look.Skin, 0.25f), 0.62f * Fade(-0.004f, 0.010f, HairLine.Above(p)) * MathF.Max(Fade(0.0790f, 0.0755f, m.X), Fade(0.125f, 0.135f, p.Y)) * Fade(-0.9f, 0.5f, Noise.At(p * 1100)));
    }

    private static Color Lips(FaceLook look, Color color, Vector3 p, Vector3 m)
    {
        var q = m - HeadShape.Mouth;
        if (q.X > 0.026f || q.Z < -0.035f) return color;
        if (q.Z < -0.007f - 12 * q.X * q.X) return MathF.Abs(q.Y) < 0.004f ? new Color(0.30f, 0.09f, 0.08f) : color;
        var span = MathF.Max(0, 1 - q.X * q.X / (0.0245f * 0.0245f));
        var bow = 0.0013f * MathF.Exp(-MathF.Pow((q.X - 0.006f) / 0.004f, 2)) - 0.0006f * MathF.Exp(-MathF.Pow(q.X / 0.003f, 2));
        var edge = q.Y > 0 ? 0.0064f * MathF.Pow(span, 0.8f) + bow - q.Y : 0.0086f * MathF.Pow(span, 0.7f) + q.Y;
        var red = new Color(look.Skin.R * 0.90f, look.Skin.G * 0.62f, look.Skin.B * 0.62f);
        color = Mix(color, Shaded(red, 1 + 0.06f * Noise.At(new Vector3(p.X * 900, 0, 0)) + (q.Y < 0 ? 0.04f : -0.06f)), 0.8f * Fade(-0.0006f, 0.0010f, edge) * Fade(-0.025f, -0.018f, q.Z));
        return Mix(color, new Color(0.24f, 0.08f, 0.07f), 0.85f * Fade(0.0013f, 0.0003f, MathF.Abs(q.Y + 0.0002f)) * Fade(0.0255f, 0.022f, q.X));
    }

    private static float Brow(FaceLook look, Vector3 m)
    {
        if (m.Z < 0.04f) return 0;
        var t = (m.X - 0.0105f) / 0.040f;
        var arch = 0.1245f + 0.0050f * MathF.Sin(Math.Clamp(t, 0, 1) * 2.2f);
        var half = (0.0030f - 0.0017f * Fade(0.45f, 1, t)) * look.Brows;
        var hairs = 0.0007f * Noise.At(new Vector3(m.X * 900, m.Y * 200, 0));
        return 0.9f * Fade(half + 0.0008f, half - 0.0012f, MathF.Abs(m.Y - arch) + hairs) * Fade(-0.08f, 0.06f, t) * Fade(1.06f, 0.94f, t);
    }

    /// <summary>A dark line on the upper lid, a faint one on the lower.</summary>
    private static Color Lashes(Color color, Vector3 m)
    {
        var q = m - HeadShape.Eye;
        if (q.Z < 0 || q.Length() > 0.026f) return color;
        var edge = HeadShape.Almond(q);
        var upper = Fade(-0.001f, 0.002f, q.Y - 0.08f * q.X);
        var dark = Fade(0.0017f, 0.0004f, edge) * (0.18f + 0.75f * upper);
        return Mix(color, new Color(0.10f, 0.055f, 0.045f), dark);
    }

    private static float BeardShare(FaceLook look, Vector3 p, Vector3 m)
    {
        if (look.Beard <= 0) return 0;
        var cheek = 0.048f + 0.040f * Fade(0.062f, 0.015f, p.Z);
        var region = Fade(cheek + 0.008f, cheek - 0.006f, p.Y) * Fade(-0.045f, -0.015f, p.Y) * Fade(-0.03f, 0.0f, p.Z);
        var moustache = Fade(0.062f, 0.056f, p.Y) * Fade(0.032f, 0.026f, m.X) * Fade(0.05f, 0.07f, p.Z);
        var grain = Fade(-0.7f, 0.7f, Noise.At(p * 1000) + (look.Beard * 2.6f - 1.3f));
        return MathF.Max(region, moustache) * grain * MathF.Min(1, 0.28f + look.Beard * 0.7f);
    }

    private static Color Mix(Color a, Color b, float t) => Color.Lerp(a, b, t);

    private static Color Shaded(Color c, float by) => new(c.R * by, c.G * by, c.B * by);
}

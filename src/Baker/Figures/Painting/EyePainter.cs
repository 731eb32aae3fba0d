/*
 * Fills one square texture for a face, asking for a colour at the centre of each pixel. The lower
 * half holds the teeth, the upper right quarter the tongue and the upper left the eye. Only the
 * eye takes its colour from the look.
 */
using static Ostrelle.Baker.Shape;

namespace Ostrelle.Baker;

/// <summary>Paints eyeballs, seen from the front, teeth and tongue.</summary>
internal static class EyePainter
{
    private const int Size = 256;

    public static Texture Paint(FaceLook look)
    {
        var pixels = new byte[Size * Size * 4];
        for (var y = 0; y < Size; y++)
            for (var x = 0; x < Size; x++)
            {
                // Rows run down while v runs up, so row 0 gets v = 0.998.
                var uv = new Vector2((x + 0.5f) / Size, 1 - (y + 0.5f) / Size);
                // Dividing by 0.24 gives the eye a radius of 1, just inside its quarter, whose
                // half width is 0.25.
                var color = uv.Y < 0.5f ? Teeth(uv) : uv.X > 0.5f ? Tongue(uv) : Eye(look, (uv - new Vector2(0.25f, 0.75f)) / 0.24f);
                BitConverter.TryWriteBytes(pixels.AsSpan((y * Size + x) * 4), color.WithAlpha(1).ToRgba());
            }
        // SkinTemplate writes the same name into its table, so both must change together.
        return new Texture(Size, Size, pixels) { Name = "Eyes_" + look.Name };
    }

    private static Color Eye(FaceLook look, Vector2 p)
    {
        const float iris = 0.575f, pupil = 0.25f;
        var r = p.Length();
        var white = Color.Lerp(new Color(0.97f, 0.96f, 0.94f), new Color(0.86f, 0.70f, 0.66f), Fade(0.72f, 1.0f, MathF.Abs(p.X)));
        var rays = 1 + 0.18f * Noise.At(new Vector3(MathF.Atan2(p.Y, p.X) * 9, r * 6, 0));
        var ring = Color.Lerp(look.Eyes * 1.25f, look.Eyes * 0.45f, Fade(0.37f, iris, r)) * (rays * (p.Y < 0 ? 1.15f : 0.9f));
        // The order counts from here: iris covers white, pupil covers iris, and the glint lies
        // over both.
        var color = Color.Lerp(white, ring, Fade(iris + 0.02f, iris - 0.02f, r));
        color = Color.Lerp(color, new Color(0.02f, 0.015f, 0.015f), Fade(pupil + 0.025f, pupil - 0.02f, r));
        color = Color.Lerp(color, Color.White, Fade(0.115f, 0.075f, Vector2.Distance(p, new Vector2(-0.16f, 0.18f))));
        // The upper lid and its lashes throw a shade on the eye.
        return color * (1 - 0.42f * Fade(0.26f, 0.62f, p.Y));
    }

    private static Color Tongue(Vector2 uv) => new Color(0.80f, 0.36f, 0.37f) * (1 - 0.22f * Fade(0.012f, 0, MathF.Abs(uv.X - 0.75f)));

    private static Color Teeth(Vector2 uv)
    {
        // The sine is zero every π/22 ≈ 0.143 of u, which makes seven dark gaps across the
        // texture.
        var gap = MathF.Abs(MathF.Sin((uv.X - 0.5f) * 22));
        return new Color(0.95f, 0.93f, 0.88f) * (0.72f + 0.28f * Fade(0, 0.25f, gap));
    }
}

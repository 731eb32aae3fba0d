using static Ostrelle.Baker.Shape;

namespace Ostrelle.Baker;

/// <summary>Where a beard grows, in places of the head bone: along the jaw, over the chin and round the mouth.</summary>
internal static class BeardLine
{
    /// <summary>From 0 for stubble to 1 for hair that is seen singly.</summary>
    public static float Fullness(FaceLook look) => Fade(0.2f, 0.7f, look.Beard);

    /// <summary>From 0 outside to 1 inside. Takes a point of the right half.</summary>
    public static float Share(Vector3 m, FaceLook look)
    {
        if (m.Z < -0.01f || m.Y > 0.11f) return 0;
        var cheek = 0.038f + 0.056f * Fade(0.062f, 0.014f, m.Z);
        var throat = 0.026f - 0.040f * Fade(0.004f, 0.060f, m.Z);
        // Stubble thins out over the cheek, a beard is cut there.
        var edge = 0.025f - 0.016f * Fullness(look);
        var jaw = Fade(cheek + edge, cheek - edge, m.Y) * Fade(throat - 0.007f, throat + 0.010f, m.Y)
            * Fade(-0.004f, 0.014f, m.Z) * Fade(0.0690f, 0.0660f, m.X) * Fade(0.030f, 0.042f, m.Z + 2 * MathF.Max(0, m.Y + 0.002f));
        var q = m - HeadShape.Mouth;
        var moustache = Fade(0.0195f + edge / 4, 0.0195f - edge / 4, q.Y + 10 * q.X * q.X) * Fade(0.033f + edge, 0.033f - edge, q.X) * Fade(-0.012f, -0.004f, q.Y) * Fade(-0.045f, -0.030f, q.Z);
        return MathF.Max(jaw, moustache);
    }
}

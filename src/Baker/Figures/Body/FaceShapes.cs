using static Ostrelle.Baker.Shape;

namespace Ostrelle.Baker;

/// <summary>
/// How faces move and differ: for each blend shape, the way that a point of the modelled head goes from its place at
/// rest. Places are those of the head bone, with the mouth still open.
/// </summary>
internal static class FaceShapes
{
    public static readonly (string Name, Func<Vector3, Vector3> Move)[] All =
    [
        ("Smile", p => Smile(p, 1)),
        ("Joy", p => Smile(p, 1.35f) + HeadShape.MouthOpening(p) * 0.9f + Jaw(p) * 0.5f),
        ("Sad", Sad),
        ("Shout", p => HeadShape.MouthOpening(p) * 1.1f + Jaw(p) * 1.5f + Frown(p)),
        ("Blink", Blink),

        ("JawWide", p => Sideways(p, 0.013f, new Vector3(0.055f, 0.035f, 0.03f), new Vector3(0.05f, 0.055f, 0.07f))),
        ("CheeksFull", p => Sideways(p, 0.011f, new Vector3(0.052f, 0.058f, 0.045f), new Vector3(0.045f, 0.045f, 0.06f)) + new Vector3(0, 0, 0.003f) * Bump(Mirrored(p), new Vector3(0.04f, 0.06f, 0.06f), new Vector3(0.04f))),
        ("ChinLong", p => new Vector3(0, -0.014f, 0.005f) * Bump(p, new Vector3(0, 0.004f, 0.070f), new Vector3(0.045f, 0.036f, 0.055f))),
        ("NoseLong", p => new Vector3(0, -0.003f, 0.011f) * Bump(p, new Vector3(0, 0.074f, 0.113f), new Vector3(0.017f, 0.030f, 0.032f))),
        ("NoseWide", p => Sideways(p, 0.0065f, new Vector3(0.012f, 0.068f, 0.102f), new Vector3(0.014f, 0.018f, 0.026f))),
        ("BrowHeavy", p => new Vector3(0, -0.003f, 0.0075f) * Bump(Mirrored(p), new Vector3(0.026f, 0.124f, 0.088f), new Vector3(0.038f, 0.014f, 0.035f))),
        ("LipsFull", LipsFull),
    ];

    /// <summary>Even at rest the corners of his mouth look up a little.</summary>
    public static Vector3 AtRest(Vector3 p) => Smile(p, 0.22f);

    private static Vector3 Sideways(Vector3 p, float by, Vector3 centre, Vector3 radii) =>
        new(Side(p) * by * Bump(Mirrored(p), centre, radii), 0, 0);

    private static float Side(Vector3 p) => Math.Clamp(p.X / 0.006f, -1, 1);

    private static Vector3 Smile(Vector3 p, float strength)
    {
        var m = Mirrored(p);
        var corner = Bump(m, HeadShape.Mouth + new Vector3(0.026f, 0, -0.012f), new Vector3(0.024f, 0.024f, 0.035f));
        var cheek = Bump(m, new Vector3(0.043f, 0.066f, 0.066f), new Vector3(0.026f, 0.022f, 0.035f));
        var lid = Bump(m, HeadShape.Eye + new Vector3(0, -0.011f, 0.011f), new Vector3(0.017f, 0.008f, 0.02f));
        return new Vector3(Side(p) * (0.0050f * corner + 0.0015f * cheek), 0.0062f * corner + 0.0030f * cheek + 0.0020f * lid, -0.0035f * corner + 0.0025f * cheek) * strength;
    }

    private static Vector3 Sad(Vector3 p)
    {
        var m = Mirrored(p);
        var corner = Bump(m, HeadShape.Mouth + new Vector3(0.025f, 0, -0.010f), new Vector3(0.022f, 0.022f, 0.035f));
        var inner = Bump(m, new Vector3(0.013f, 0.124f, 0.092f), new Vector3(0.017f, 0.018f, 0.03f));
        var outer = Bump(m, new Vector3(0.045f, 0.124f, 0.070f), new Vector3(0.02f, 0.016f, 0.03f));
        return new Vector3(0, -0.0055f * corner + 0.0048f * inner - 0.0025f * outer, 0);
    }

    private static Vector3 Frown(Vector3 p) =>
        new Vector3(0, -0.004f, 0.001f) * Bump(Mirrored(p), new Vector3(0.013f, 0.124f, 0.092f), new Vector3(0.02f, 0.018f, 0.03f));

    /// <summary>The lower jaw drops with the lower lip; the open gap keeps the two lips apart.</summary>
    private static Vector3 Jaw(Vector3 p) =>
        new Vector3(0, -0.011f, -0.003f) * (Fade(0.047f, 0.033f, p.Y) * Fade(-0.050f, -0.005f, p.Y) * Fade(-0.01f, 0.05f, p.Z));

    private static Vector3 LipsFull(Vector3 p)
    {
        var q = p - HeadShape.Mouth;
        var near = Bump(q, Vector3.Zero, new Vector3(0.027f, 0.017f, 0.025f));
        return new Vector3(0, Math.Clamp(q.Y / 0.006f, -1, 1) * 0.0026f, 0.0045f) * near;
    }

    /// <summary>The upper lid comes down over the ball until it meets the lower one.</summary>
    private static Vector3 Blink(Vector3 p)
    {
        var q = Mirrored(p) - HeadShape.Eye;
        if (MathF.Abs(q.X) > 0.0165f || q.Z < 0) return Vector3.Zero;
        var lean = 0.08f * q.X;
        var (upper, lower) = (HeadShape.UpperLid(q.X) + lean, HeadShape.LowerLid(q.X) + lean);
        if (upper <= lower) return Vector3.Zero;
        var share = Fade((upper + lower) / 2 - 0.001f, upper - 0.0015f, q.Y) * Fade(upper + 0.015f, upper + 0.002f, q.Y);
        var y = q.Y - (upper - lower + 0.0006f) * share;
        const float ball = HeadShape.EyeRadius + 0.0016f;
        var front = MathF.Sqrt(MathF.Max(ball * ball - q.X * q.X - y * y, 0));
        var ahead = q.Length() > HeadShape.EyeRadius + 0.0008f ? MathF.Max(front - q.Z, 0) * share : 0;
        return new Vector3(0, y - q.Y, ahead);
    }
}

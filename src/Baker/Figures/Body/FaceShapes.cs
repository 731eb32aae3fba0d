using static Ostrelle.Baker.Shape;

namespace Ostrelle.Baker;

/// <summary>
/// How faces move: for each expression, the way that a point of the modelled head goes from its place at rest. Places
/// are those of the head bone, with the mouth still open.
/// </summary>
internal static class FaceShapes
{
    public static readonly (string Name, Func<Vector3, Vector3> Move)[] All =
    [
        ("Smile", p => Smile(p, 0.65f) + Brows(p, 0.0015f, 0.0045f)),
        ("Joy", p => Smile(p, 1.25f) + Squint(p) + Part(p, 0.90f, 1.8f) + Jaw(p) * 0.3f + Brows(p, 0.0045f, 0.0065f) + Lid(p, 0.12f)),
        ("Anger", Anger),
        ("Sad", Sad),
        ("Shout", p => Part(p, 1.2f, 1.6f) + Jaw(p) * 1.3f + Brows(p, -0.0045f, 0.001f)),
        ("Blink", p => Lid(p, 1) - Lid(p, LidAtRest)),
        ("LookUp", p => Lid(p, -0.12f)),
    ];

    /// <summary>How the eyeballs turn meanwhile, both the same way.</summary>
    public static readonly (string Name, Func<Vector3, Vector3> Move)[] Gaze =
    [
        ("Sad", p => Look(p, 0, 0.22f)),
        ("LookRight", p => Look(p, 0.38f, 0)),
        ("LookUp", p => Look(p, 0, -0.28f)),
    ];

    /// <summary>The teeth keep up with a wide mouth; in a shut one they end before its corners, where the lips are thin.</summary>
    public static readonly (string Name, Func<Vector3, Vector3> Move)[] Teeth =
    [
        ("Joy", p => new Vector3(p.X * 0.48f, -0.0030f + 24 * p.X * p.X, -0.0004f - 11 * p.X * p.X)),
        ("Shout", _ => new Vector3(0, 0.0015f, 0)),
    ];

    /// <summary>So does the tongue, with the jaw.</summary>
    public static readonly (string Name, Func<Vector3, Vector3> Move)[] Tongue =
    [
        ("Joy", _ => new Vector3(0, -0.0050f, 0.001f)),
        ("Shout", _ => new Vector3(0, -0.0095f, 0)),
    ];

    /// <summary>Wide open eyes would stare.</summary>
    private const float LidAtRest = 0.07f;

    /// <summary>Even at rest the corners of his mouth look up a little.</summary>
    public static Vector3 AtRest(Vector3 p) => Smile(p, 0.8f) + Lid(p, LidAtRest);

    private static float Side(Vector3 p) => Math.Clamp(p.X / 0.006f, -1, 1);

    private static Vector3 Smile(Vector3 p, float strength)
    {
        var m = Mirrored(p);
        var corner = Corner(m);
        var cheek = Bump(m, new Vector3(0.040f, 0.068f, 0.070f), new Vector3(0.026f, 0.022f, 0.035f));
        var lid = Bump(m, HeadShape.Eye + new Vector3(0, -0.012f, 0.015f), new Vector3(0.020f, 0.009f, 0.02f));
        return new Vector3(Side(p) * (0.0062f * corner + 0.0015f * cheek), 0.0075f * corner + 0.0035f * cheek + 0.0042f * lid, -0.0040f * corner + 0.0035f * cheek) * strength;
    }

    /// <summary>Lifts the lower lids, as cheeks do that laugh.</summary>
    private static Vector3 Squint(Vector3 p) =>
        new(0, 0.0035f * Bump(Mirrored(p), HeadShape.Eye + new Vector3(0, -0.011f, 0.015f), new Vector3(0.022f, 0.009f, 0.022f)), 0);

    private static float Corner(Vector3 m) => Bump(m, HeadShape.Mouth + new Vector3(0.027f, 0, -0.012f), new Vector3(0.025f, 0.025f, 0.035f));

    /// <summary>Lifts the inner and the outer ends of the brows. The lids stay where they are, unless the brows press on them.</summary>
    private static Vector3 Brows(Vector3 p, float inner, float outer)
    {
        var m = Mirrored(p);
        var lowest = inner > 0 ? 0.1165f : 0.109f;
        var there = Fade(0.040f, 0.060f, m.Z) * Fade(lowest, lowest + 0.0095f, m.Y) * Fade(0.165f, 0.136f, m.Y) * Fade(0.064f, 0.050f, m.X);
        return new Vector3(0, Maths.Lerp(inner, outer, Fade(0.008f, 0.046f, m.X)) * there, 0);
    }

    private static Vector3 Sad(Vector3 p) =>
        new Vector3(0, -0.0088f, 0) * Corner(Mirrored(p)) + Brows(p, 0.0115f, -0.0060f) + Lid(p, 0.21f);

    private static Vector3 Anger(Vector3 p)
    {
        var m = Mirrored(p);
        var pinch = Bump(m, new Vector3(0.014f, 0.124f, 0.088f), new Vector3(0.018f, 0.018f, 0.03f));
        return Brows(p, -0.0085f, 0.0030f) + new Vector3(-Side(p) * 0.0030f, 0, 0.0025f) * pinch + Lid(p, 0.15f)
            + new Vector3(Side(p) * 0.0015f, -0.0068f, 0) * Corner(m) + Part(p, 0.45f, 0.45f);
    }

    /// <summary>Opens the lips to a point at each corner of the mouth.</summary>
    private static Vector3 Part(Vector3 p, float up, float down)
    {
        var across = p.X / 0.0265f;
        return HeadShape.MouthOpening(p) * ((p.Y > HeadShape.Mouth.Y ? up : down) * MathF.Sqrt(MathF.Max(0, 1 - across * across)));
    }

    /// <summary>The lower jaw drops with the lower lip; the open gap keeps the two lips apart.</summary>
    private static Vector3 Jaw(Vector3 p) =>
        new Vector3(0, -0.011f, -0.003f) * (Fade(0.047f, 0.033f, p.Y) * Fade(-0.050f, -0.005f, p.Y) * Fade(-0.01f, 0.05f, p.Z));

    /// <summary>The upper lid comes down over the ball, at 1 until it meets the lower one.</summary>
    private static Vector3 Lid(Vector3 p, float by)
    {
        var q = Mirrored(p) - HeadShape.Eye;
        if (MathF.Abs(q.X) > HeadShape.EyeReach + 0.0005f || q.Z < 0) return Vector3.Zero;
        var lean = HeadShape.LidLean * q.X;
        var (upper, lower) = (HeadShape.UpperLid(q.X) + lean, HeadShape.LowerLid(q.X) + lean);
        if (upper <= lower) return Vector3.Zero;
        var share = Fade((upper + lower) / 2 - 0.001f, upper - 0.0015f, q.Y) * Fade(upper + 0.015f, upper + 0.002f, q.Y);
        var y = q.Y - (upper - lower + 0.0008f) * share * by;
        const float ball = HeadShape.EyeRadius + 0.0030f;
        var front = MathF.Sqrt(MathF.Max(ball * ball - q.X * q.X - y * y, 0));
        var ahead = q.Length() > HeadShape.EyeRadius + 0.0008f ? MathF.Max(front - q.Z, 0) * share : 0;
        return new Vector3(0, y - q.Y, ahead);
    }

    /// <param name="right">Radians to his right.</param>
    /// <param name="down">Radians down.</param>
    private static Vector3 Look(Vector3 p, float right, float down)
    {
        var q = p - HeadShape.Eye with { X = HeadShape.Eye.X * MathF.Sign(p.X) };
        return Vector3.Transform(q, Quaternion.CreateFromYawPitchRoll(right, down, 0)) - q;
    }
}

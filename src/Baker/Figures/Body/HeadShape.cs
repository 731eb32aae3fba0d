using static Ostrelle.Baker.Shape;

namespace Ostrelle.Baker;

/// <summary>
/// Head and neck. The mouth is modelled a little open and then closed, so that it can open again without tearing.
/// Places are those of the head bone: chin at 0, eyes at 0.105, crown at 0.23, face ahead.
/// </summary>
internal sealed class HeadShape(Stance stance)
{
    public static readonly Vector3 Eye = new(0.0340f, 0.1010f, 0.0615f);
    public const float EyeRadius = 0.0240f;

    /// <summary>Heads are a little large: faces read better from afar.</summary>
    public const float Scale = 1.10f;

    public static readonly Vector3 Mouth = new(0, 0.040f, 0.0935f);

    /// <summary>The open mouth is a slot with round ends.</summary>
    private const float MouthReach = 0.0205f;
    private const float MouthGap = 0.0052f;

    /// <summary>The lids follow two circles that meet at the corners of the eye.</summary>
    private static readonly (float Radius, float Centre) upperLid = Lid(0.0132f), lowerLid = Lid(0.0103f);

    public const float EyeReach = 0.0220f;

    private static (float, float) Lid(float height)
    {
        var radius = (EyeReach * EyeReach + height * height) / (2 * height);
        return (radius, radius - height);
    }

    public Solid Solid => new(Distance, stance.Head.Origin + new Vector3(-0.13f, -0.17f, -0.13f), stance.Head.Origin + new Vector3(0.13f, 0.26f, 0.15f));

    public float Distance(Vector3 world)
    {
        var p = Mirrored(ToLocal(world));
        return Join(Skull(p), Throat(p), 0.018f) * Scale;
    }

    /// <summary>The upper head without face and ears: what hair grows on.</summary>
    public static float Scalp(Vector3 p)
    {
        var d = Ellipsoid(p, new Vector3(0, 0.143f, -0.010f), new Vector3(0.0745f, 0.086f, 0.095f));
        d = Join(d, Ellipsoid(p, new Vector3(0, 0.163f, -0.012f), new Vector3(0.0715f, 0.066f, 0.088f)), 0.012f);
        return Join(d, Ellipsoid(p, new Vector3(0, 0.144f, 0.028f), new Vector3(0.064f, 0.062f, 0.063f)), 0.02f);
    }

    /// <summary>A broad brow above cheeks that taper to a small round chin.</summary>
    private static float Skull(Vector3 p)
    {
        var d = Join(Scalp(p), Ellipsoid(p, new Vector3(0, 0.088f, 0.026f), new Vector3(0.0655f, 0.062f, 0.058f)), 0.025f);
        d = Join(d, Ellipsoid(p, new Vector3(0, 0.048f, 0.054f), new Vector3(0.035f, 0.038f, 0.0385f)), 0.03f);
        d = Join(d, Limb(p, new Vector3(0.042f, 0.046f, 0.006f), new Vector3(0.010f, 0.010f, 0.064f), 0.015f, 0.015f), 0.035f);
        d = Join(d, Ellipsoid(p, new Vector3(0, 0.008f, 0.0765f), new Vector3(0.017f, 0.0145f, 0.0145f)), 0.022f);
        d = Join(d, Ellipsoid(p, new Vector3(0.038f, 0.070f, 0.055f), new Vector3(0.021f, 0.017f, 0.022f)), 0.03f);
        d = Join(d, Limb(p, new Vector3(0.012f, 0.1265f, 0.084f), new Vector3(0.044f, 0.1265f, 0.066f), 0.007f, 0.006f), 0.024f);
        d = Lids(p, d);
        d = Nose(p, d);
        d = Lips(p, d);
        return EarShape.Join(p, d);
    }

    /// <summary>Lids lie round the eyeball; an almond-shaped opening lets it show.</summary>
    private static float Lids(Vector3 p, float d)
    {
        var q = p - Eye;
        d = Cut(d, Ellipsoid(q, new Vector3(-0.001f, 0.004f, 0.032f), new Vector3(0.024f, 0.0180f, 0.0165f)), 0.016f);
        d = Join(d, q.Length() - EyeRadius - 0.0026f, 0.006f);
        return Cut(d, MathF.Max(Almond(q), 0.002f - q.Z), 0.0018f);
    }

    /// <summary>The distance to the opening of the eye, seen from the front; the place is that from the eye's middle.</summary>
    public static float Almond(Vector3 q)
    {
        var (x, y) = (q.X, q.Y - LidLean * q.X);
        return MathF.Max(new Vector2(x, y + upperLid.Centre).Length() - upperLid.Radius, new Vector2(x, y - lowerLid.Centre).Length() - lowerLid.Radius);
    }

    /// <summary>How much the outer corner of the eye stands higher than the inner one.</summary>
    public const float LidLean = 0.09f;

    /// <summary>How high the lids stand above the middle of the eye, so far to its side.</summary>
    public static float UpperLid(float x) => MathF.Sqrt(MathF.Max(upperLid.Radius * upperLid.Radius - x * x, 0)) - upperLid.Centre;

    public static float LowerLid(float x) => lowerLid.Centre - MathF.Sqrt(MathF.Max(lowerLid.Radius * lowerLid.Radius - x * x, 0));

    private static float Nose(Vector3 p, float d)
    {
        d = Join(d, Limb(p, new Vector3(0, 0.112f, 0.0815f), new Vector3(0, 0.076f, 0.1010f), 0.0060f, 0.0078f), 0.016f);
        d = Join(d, Ellipsoid(p, new Vector3(0, 0.0715f, 0.1045f), new Vector3(0.0105f, 0.0090f, 0.0095f)), 0.008f);
        d = Join(d, Ellipsoid(p, new Vector3(0.0115f, 0.0685f, 0.0950f), new Vector3(0.0062f, 0.0062f, 0.0080f)), 0.007f);
        return Cut(d, Ellipsoid(p, new Vector3(0.0066f, 0.0608f, 0.0990f), new Vector3(0.0036f, 0.0030f, 0.0048f)), 0.003f);
    }

    private static float Lips(Vector3 p, float d)
    {
        var q = p - Mouth;
        var bow = 0.0012f * Bump(q, new Vector3(0.006f, 0, 0), new Vector3(0.007f, 1, 1));
        q.Z += MouthCurve * q.X * q.X;
        var upper = Limb(q, new Vector3(0, 0.0090f + bow, 0.0025f), new Vector3(0.0225f, 0.0062f, 0.0010f), 0.0044f, 0.0026f);
        var lower = Limb(q, new Vector3(0, -0.0100f, 0.0015f), new Vector3(0.0210f, -0.0066f, 0.0005f), 0.0056f, 0.0028f);
        d = Join(d, MathF.Min(upper, lower), 0.009f);
        var slot = new Vector2(MathF.Max(q.X - MouthReach, 0), q.Y).Length() - MouthGap;
        return Cut(d, MathF.Max(slot, -0.024f - q.Z), 0.0018f);
    }

    /// <summary>Lips lie round the teeth: how far they fall back, times the squared distance from the middle.</summary>
    public const float MouthCurve = 13;

    public static float Throat(Vector3 p)
    {
        var d = Limb(p, new Vector3(0, -0.130f, -0.022f), new Vector3(0, 0.045f, -0.010f), 0.052f, 0.037f);
        d = Join(d, Limb(p, new Vector3(0.038f, 0.055f, -0.022f), new Vector3(0.012f, -0.115f, 0.022f), 0.008f, 0.010f), 0.016f);
        d = Join(d, Ellipsoid(p, new Vector3(0, -0.034f, 0.028f), new Vector3(0.007f, 0.011f, 0.007f)), 0.018f);
        d = Join(d, Limb(p, new Vector3(0.012f, 0.010f, -0.030f), new Vector3(0.038f, -0.160f, -0.028f), 0.018f, 0.018f), 0.04f);
        return MathF.Max(d, -0.15f - p.Y);
    }

    /// <param name="faces">Each of them becomes a blend shape of its own, beside the expressions that all share.</param>
    public Part Make(int triangles, IEnumerable<FaceLook> faces)
    {
        var surface = MeshReducer.Reduce(SurfaceMesher.Wrap(Solid, 0.002f), triangles, p => Care(ToLocal(p)));
        return new Part(surface.Moved(p => Solid.Settle(p, 2)), p => Solid.Normal(p), (p, middle) => Unwrap(ToLocal(p), ToLocal(middle)))
        {
            Settle = p =>
            {
                var shut = CloseMouth(p);
                return shut + FaceShapes.AtRest(ToLocal(shut)) * Scale;
            },
            Care = p => Care(ToLocal(p)),
            IsFace = true,
            Shapes = ShapesOf(FaceShapes.All, faces),
        };
    }

    /// <summary>What lies behind lips and lids has a place of its own, else it would be painted over the skin beside them.</summary>
    private static Vector2 Unwrap(Vector3 p, Vector3 middle)
    {
        if (IsInMouth(middle)) return SkinLayout.Hidden(p - Mouth, 0.06f);
        return IsBehindLids(middle) ? SkinLayout.Hidden(Mirrored(p) - Eye, 0.17f) : SkinLayout.Head(p, middle);
    }

    private static bool IsInMouth(Vector3 p)
    {
        var q = p - Mouth;
        return MathF.Abs(q.X) < MouthReach + MouthGap && MathF.Abs(q.Y) < MouthGap && q.Z < -0.004f - MouthCurve * q.X * q.X;
    }

    private static bool IsBehindLids(Vector3 p) => Vector3.Distance(Mirrored(p), Eye) < EyeRadius;

    /// <summary>The blend shapes of a part of the head: its own expressions, and the forms that all parts share.</summary>
    public IReadOnlyList<(string Name, Func<Vector3, Vector3> Move)> ShapesOf(IEnumerable<(string Name, Func<Vector3, Vector3> Move)> expressions, IEnumerable<FaceLook> faces)
    {
        return [.. expressions.Select(e => (e.Name, InWorld(e.Move))), .. faces.Select(face => (face.Name, InWorld(new FaceForm(face).Move)))];

        Func<Vector3, Vector3> InWorld(Func<Vector3, Vector3> move) => p => move(ToLocal(p)) * Scale;
    }

    /// <summary>Triangles belong into the face, most of all round eyes and mouth, and not under the hair.</summary>
    private static float Care(Vector3 p) => IsInMouth(p) || IsBehindLids(p) ? 0.4f :
        1 + 6 * Fade(0.045f, 0.075f, p.Z) * Fade(0, 0.02f, p.Y) * Fade(0.16f, 0.13f, p.Y) + 5 * Bump(Mirrored(p), EarShape.Middle, new Vector3(0.025f, 0.045f, 0.035f))
        + 14 * Bump(Mirrored(p), Eye + new Vector3(0, 0, 0.015f), new Vector3(0.027f)) + 12 * Bump(p, Mouth, new Vector3(0.042f, 0.02f, 0.04f));

    /// <summary>Brings the lips together.</summary>
    public Vector3 CloseMouth(Vector3 world) => world - MouthOpening(ToLocal(world)) * Scale;

    public Vector3 ToLocal(Vector3 world) => (world - stance.Head.Origin) / Scale;

    public Vector3 ToWorld(Vector3 local) => local * Scale + stance.Head.Origin;

    /// <summary>How far a point of the open mouth stands off from where it is when the mouth is shut.</summary>
    public static Vector3 MouthOpening(Vector3 p)
    {
        var q = p - Mouth;
        var beyond = MathF.Max(MathF.Abs(q.X) - MouthReach, 0);
        var gap = MathF.Sqrt(MathF.Max(MouthGap * MouthGap - beyond * beyond, 0)) * 0.99f;
        var near = Fade(0.026f, MouthGap, MathF.Abs(q.Y)) * Fade(-0.045f, -0.028f, q.Z);
        var side = Math.Clamp(q.Y / MathF.Max(gap, 0.0005f), -1, 1);
        return new Vector3(0, side * gap * near, 0);
    }
}

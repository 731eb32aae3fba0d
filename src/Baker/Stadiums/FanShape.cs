/*
 * Describes a supporter as a distance field: for a point in metres it tells how far the body is
 * and which part is nearest. CrowdImporter walks its rays by that distance and colours what they
 * hit by the part. Distance asks Skin, Shirt, Hair and Accent in turn, keeps the nearest, and only
 * then lets Trim and Face recolour the surface. The pose places the arms, and the words of the
 * look choose build, clothes and hair. The feet are near y = 0 and the face looks towards negative
 * z.
 */
namespace Ostrelle.Baker;

internal enum FanPart
{
    /// <summary>
    /// Hair also stands for trousers, eyes and mouth, which share its dark shade.
    /// </summary>
    Hair, Shirt, Accent, Skin,
}

/// <summary>Where a fan's hands and elbows are, for the right side; the left one mirrors it.</summary>
internal readonly record struct FanPose(Vector3 Elbow, Vector3 Hand, float Mouth = 0)
{
    /// <summary>In the order in which the crowd's shader counts them.</summary>
    public static readonly FanPose[] All =
    [
        new(new(0.27f, 1.10f, 0.03f), new(0.22f, 0.86f, -0.12f)),
        new(new(0.29f, 1.13f, -0.06f), new(0.17f, 1.26f, -0.27f), 0.3f),
        new(new(0.26f, 1.13f, -0.08f), new(0.035f, 1.27f, -0.29f), 0.3f),
        new(new(0.37f, 1.53f, -0.02f), new(0.44f, 1.80f, -0.05f), 1),
        new(new(0.28f, 1.62f, -0.02f), new(0.22f, 1.90f, -0.03f), 1),
        new(new(0.36f, 1.56f, -0.05f), new(0.125f, 1.66f, -0.10f), 0.6f),
        new(new(0.21f, 1.13f, -0.12f), new(0.045f, 1.40f, -0.25f)),
    ];
}

/// <summary>A supporter in the stands, seen from the front: stout and simple, to be read from far away.</summary>
/// <param name="look">Words from the crowd's file.</param>
internal sealed class FanShape(FanPose pose, IReadOnlySet<string> look)
{
    /// <summary>
    /// Skull, hair, cap and beanie hang on this point, but ears, nose, neck and the marks of the
    /// face have heights of their own and must be moved with it.
    /// </summary>
    private static readonly Vector3 head = new(0, 1.545f, -0.02f);

    /// <summary>
    /// Widens or narrows the trunk and the shoulders, not the heights. With both words, "slim"
    /// wins.
    /// </summary>
    private readonly float build = look.Contains("slim") ? 0.86f : look.Contains("stout") ? 1.14f : 1;

    /// <summary>The distance to the nearest part, and which it is.</summary>
    public float Distance(Vector3 p, out FanPart part)
    {
        // Skin comes first only to give a start to compare with.
        var near = Skin(p);
        part = FanPart.Skin;
        Take(Shirt(p), FanPart.Shirt, ref near, ref part);
        Take(Hair(p), FanPart.Hair, ref near, ref part);
        Take(Accent(p), FanPart.Accent, ref near, ref part);
        Take(MathF.Min(Shape.Limb(p, new(0.09f, 0.9f, 0), new(0.11f, 0.1f, 0), 0.11f, 0.08f), Shape.Limb(p, new(-0.09f, 0.9f, 0), new(-0.11f, 0.1f, 0), 0.11f, 0.08f)), FanPart.Hair, ref near, ref part);
        // Patterns change the part but not the distance, so they must wait until the nearest part
        // is settled.
        if (part == FanPart.Shirt && Trim(p)) part = FanPart.Accent;
        if (part == FanPart.Skin && Face(p)) part = FanPart.Hair;
        return near;
    }

    private static void Take(float distance, FanPart part, ref float nearest, ref FanPart which)
    {
        // On a tie the part asked earlier stays.
        if (distance < nearest) (nearest, which) = (distance, part);
    }

    private float Skin(Vector3 p)
    {
        // Paired things such as ears, arms and hands are measured from the mirrored point, so that
        // one description serves both sides; single ones use p.
        var q = Shape.Mirrored(p);
        var skin = Shape.Ellipsoid(p, head, new(0.108f, 0.135f, 0.118f));
        skin = Shape.Join(skin, Shape.Limb(p, new(0, 1.36f, 0.01f), new(0, 1.48f, 0), 0.058f, 0.055f), 0.03f);
        skin = MathF.Min(skin, Shape.Sphere(q, new(0.108f, 1.54f, 0), 0.026f));
        skin = MathF.Min(skin, Shape.Sphere(p, new(0, 1.53f, -0.14f), 0.022f));
        skin = MathF.Min(skin, Shape.Limb(q, Vector3.Lerp(pose.Elbow, pose.Hand, 0.1f), pose.Hand, 0.046f, 0.037f));
        // The hand is a ball 4.5 cm beyond the pose's Hand, along the forearm, so that point is
        // really the wrist. Elbow and Hand must differ to give a direction.
        return MathF.Min(skin, Shape.Sphere(q, pose.Hand + Maths.Direction(pose.Hand - pose.Elbow) * 0.045f, 0.058f));
    }

    private float Shirt(Vector3 p)
    {
        var q = Shape.Mirrored(p);
        var chest = Shape.Ellipsoid(p, new(0, 1.19f, 0), new(0.20f * build, 0.24f, 0.135f * build));
        chest = Shape.Join(chest, Shape.Ellipsoid(p, new(0, 0.97f, 0), new(0.175f * build, 0.20f, 0.13f * build)), 0.08f);
        chest = Shape.Join(chest, Shape.Limb(q, new(0.05f, 1.34f, 0), new(0.175f * build, 1.31f, 0), 0.07f, 0.075f), 0.05f);
        // A shirt's sleeve runs 85% of the way to the elbow, in the first pose ending about 3 cm
        // short of it. A jacket's goes all the way.
        var sleeve = Vector3.Lerp(new(0.18f * build, 1.31f, 0), pose.Elbow, look.Contains("jacket") ? 1 : 0.85f);
        chest = Shape.Join(chest, Shape.Limb(q, new(0.18f * build, 1.31f, 0), sleeve, 0.078f, 0.068f), 0.04f);
        // The jacket's forearm is thicker than the bare one inside it and stops at 85%, leaving
        // the wrist and hand free.
        return look.Contains("jacket") ? MathF.Min(chest, Shape.Limb(q, pose.Elbow, Vector3.Lerp(pose.Elbow, pose.Hand, 0.85f), 0.064f, 0.052f)) : chest;
    }

    private float Hair(Vector3 p)
    {
        // The largest number never wins in Distance. As this returns first, "bald" overrules the
        // other words for hair.
        if (look.Contains("bald")) return float.MaxValue;
        // The second ellipsoid, in front of the head, is cut away to leave the face open.
        var cap = Shape.Cut(Shape.Ellipsoid(p, head + new Vector3(0, 0.022f, 0.012f), new(0.125f, 0.142f, 0.135f)),
            Shape.Ellipsoid(p, new(0, 1.49f, -0.16f), new(0.105f, 0.125f, 0.16f)), 0.01f);
        if (look.Contains("long")) cap = Shape.Join(cap, Shape.Ellipsoid(p, new(0, 1.44f, 0.06f), new(0.135f, 0.19f, 0.085f)), 0.03f);
        if (look.Contains("bun")) cap = MathF.Min(cap, Shape.Sphere(p, new(0, 1.72f, 0.04f), 0.06f));
        // Curls are a bigger ball, so they need an opening of their own for the face.
        if (look.Contains("curls"))
            cap = MathF.Min(cap, Shape.Cut(Shape.Ellipsoid(p, new(0, 1.61f, 0.03f), new(0.175f, 0.155f, 0.16f)),
                Shape.Ellipsoid(p, new(0, 1.50f, -0.17f), new(0.11f, 0.12f, 0.17f)), 0.01f));
        return cap;
    }

    private float Accent(Vector3 p)
    {
        var accent = float.MaxValue;
        // The term 1.575 - y is negative above that height, so only the upper part of the
        // ellipsoid remains. The flat ellipsoid in front is the peak.
        if (look.Contains("cap"))
            accent = Shape.Join(Shape.Meet(Shape.Ellipsoid(p, head + new Vector3(0, 0.03f, 0.01f), new(0.130f, 0.135f, 0.138f)), 1.575f - p.Y, 0.01f),
                Shape.Ellipsoid(p, new(0, 1.585f, -0.15f), new(0.085f, 0.014f, 0.08f)), 0.01f);
        if (look.Contains("beanie"))
            accent = MathF.Min(accent, MathF.Min(Shape.Meet(Shape.Ellipsoid(p, head + new Vector3(0, 0.04f, 0.01f), new(0.132f, 0.155f, 0.14f)), 1.58f - p.Y, 0.02f), Shape.Sphere(p, new(0, 1.76f, 0), 0.042f)));
        if (!look.Contains("scarf")) return accent;
        // Stretched between the hands when they are up, else round the neck with hanging ends.
        if (pose.Mouth < 1)
            return MathF.Min(accent, MathF.Min(Shape.Ring(p, new(0, 1.395f, 0), 0.085f, 0.085f, 0.042f), Shape.Box(p, new(0.06f, 1.22f, -0.15f), new(0.045f, 0.17f, 0.02f), 0.015f)));
        // Only poses with a Mouth of 1 get here; the one with hands at 1.66 m and a Mouth of 0.6
        // keeps its scarf round the neck. The cloth is 5 cm higher at the hands than in the
        // middle. Hand.X must not be 0.
        var sag = p.X * p.X / (pose.Hand.X * pose.Hand.X) * 0.05f;
        // Bending the box makes distances come out too long, so they are shortened lest a ray step
        // through the cloth.
        return MathF.Min(accent, Shape.Box(p, new(0, pose.Hand.Y - 0.01f + sag, pose.Hand.Z - 0.045f), new(pose.Hand.X + 0.14f, 0.068f, 0.014f), 0.01f) * 0.8f);
    }

    /// <summary>
    /// The first word that fits decides, so a jacket's middle strip shows only without the other
    /// three. Hoops are 8.5 cm high: y = 1.20 falls in band 14 and is accent, y = 1.15 in band 13
    /// and is shirt. The limit on x keeps stripes and hoops off the sleeves.
    /// </summary>
    private bool Trim(Vector3 p) =>
        look.Contains("stripes") ? MathF.Abs(p.X) < 0.2f && p.Y < 1.35f && (int)MathF.Floor((p.X + 0.0275f) / 0.055f + 100) % 2 == 0
        : look.Contains("hoops") ? p.Y < 1.34f && (int)MathF.Floor(p.Y / 0.085f) % 2 == 0 && MathF.Abs(p.X) < 0.2f
        : look.Contains("sash") ? MathF.Abs(p.X * 0.9f - (p.Y - 1.17f)) < 0.05f
        : look.Contains("jacket") && MathF.Abs(p.X) < 0.045f;

    /// <summary>Eyes, brows and an open mouth.</summary>
    private bool Face(Vector3 p)
    {
        if (p.Z > -0.06f || p.Y < 1.42f) return false;
        var (x, y) = (MathF.Abs(p.X), p.Y);
        // One dark bar on each side serves as eye and brow, about three pixels by two in the
        // crowd's picture.
        if (x is > 0.024f and < 0.062f && y is > 1.547f and < 1.572f) return true;
        // Divided by its half axes, the mouth becomes a circle of radius 1. It grows from 2.6 by
        // 0.7 cm when shut to 3.4 by 2.5 cm when wide open.
        var mouth = new Vector2(p.X / (0.026f + 0.008f * pose.Mouth), (y - 1.472f) / (0.007f + 0.018f * pose.Mouth));
        return mouth.LengthSquared() < 1;
    }
}

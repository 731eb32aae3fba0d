using static Ostrelle.Baker.Shape;

namespace Ostrelle.Baker;

/// <summary>
/// What makes a woman of the modelled man, on the same bones: narrow sloping shoulders, slim arms, a waist and hips. It depends on
/// the place alone, so skin and the clothes over it keep their distance.
/// </summary>
internal sealed class WomanForm(Stance stance)
{
    /// <summary>How far a point of the modelled body moves.</summary>
    public Vector3 Move(Vector3 world)
    {
        var p = Mirrored(world);
        var onArm = Fade(-0.035f, 0.035f, TorsoShape.Armhole(p)) * Fade(1.62f, 1.56f, p.Y);
        var way = Vector3.Lerp(Trunk(p) + Leg(p), Arm(p), onArm);
        return way with { X = way.X * Math.Clamp(world.X / 0.006f, -1, 1) };
    }

    private static Vector3 Trunk(Vector3 p)
    {
        var shoulder = Fade(1.20f, 1.40f, p.Y) * Fade(1.60f, 1.55f, p.Y);
        var waist = Fade(0.95f, 1.12f, p.Y) * Fade(1.30f, 1.13f, p.Y);
        var hip = Fade(1.06f, 0.94f, p.Y) * Fade(0.70f, 0.88f, p.Y);
        var bust = Bump(p, new Vector3(0.070f, 1.285f, 0.105f), new Vector3(0.085f, 0.095f, 0.090f));
        return new Vector3(
            p.X * (0.045f * hip - 0.105f * shoulder - 0.13f * waist),
            -0.010f * shoulder * Fade(0.08f, 0.18f, p.X),
            (p.Z + 0.01f) * (0.03f * hip - 0.08f * shoulder - 0.11f * waist) + 0.024f * bust);
    }

    /// <summary>The upper arm begins further in, but leaves its sleeve where it was: it turns in there, and would come through.</summary>
    private Vector3 Arm(Vector3 p)
    {
        var q = stance.UpperArm.ToLocal(p);
        var start = Vector3.Transform(new Vector3(-0.020f * Fade(-0.17f, -0.03f, q.Y), 0, 0), stance.UpperArm.Turn);
        return start + Vector3.Lerp(Slimmer(stance.UpperArm, p), Slimmer(stance.Forearm, p), Fade(-0.26f, -0.32f, q.Y)) * 0.17f;
    }

    /// <summary>Knee and calf are slimmer; the foot is always in a shoe.</summary>
    private Vector3 Leg(Vector3 p) =>
        Vector3.Lerp(Slimmer(stance.Calf, p), Slimmer(stance.Thigh, p), Fade(0.46f, 0.56f, p.Y)) * (0.12f * Fade(0.80f, 0.62f, p.Y) * Fade(0.11f, 0.22f, p.Y));

    /// <summary>The way to the axis of a limb.</summary>
    private static Vector3 Slimmer(Frame limb, Vector3 p) => Vector3.Transform(-limb.ToLocal(p) with { Y = 0 }, limb.Turn);
}

using static Ostrelle.Baker.Shape;

namespace Ostrelle.Baker;

/// <summary>How the open hand closes. Places are those of the right hand's bone.</summary>
internal static class Fist
{
    /// <summary>Where the joints of the thumb lie then: across the fingers.</summary>
    private static readonly Vector3[] thumb = [ArmShape.Thumb[0], new(-0.028f, -0.060f, 0.038f), new(-0.042f, -0.076f, 0.006f)];

    /// <summary>By how many degrees each joint of a finger bends.</summary>
    private static readonly float[] bends = [70, 84, 45];

    /// <summary>Where a point of the open hand goes.</summary>
    public static Vector3 Close(Vector3 p)
    {
        var finger = ArmShape.Fingers.MinBy(f => Far(p, f.Joints)).Joints;
        if (Far(p, ArmShape.Thumb) - 0.003f < Far(p, finger)) return CloseThumb(p);
        var closed = p;
        for (var i = 2; i >= 0; i--)
            closed = Turn(closed, finger[i], Quaternion.CreateFromAxisAngle(Vector3.UnitZ, -bends[i] * MathF.PI / 180), Beyond(p, finger, i));
        // Bent fingers lie close together, and on the palm.
        var bent = Beyond(p, finger, 0);
        return closed with { X = closed.X * (1 - 0.20f * bent), Z = closed.Z * (1 - 0.16f * bent) };
    }

    private static Vector3 CloseThumb(Vector3 p)
    {
        var open = ArmShape.Thumb;
        var first = Between(open[1] - open[0], thumb[1] - thumb[0]);
        var second = Between(Vector3.Transform(open[2] - open[1], first), thumb[2] - thumb[1]);
        var tip = Turn(p, open[1], Quaternion.Conjugate(first) * second * first, Beyond(p, open, 1));
        return Turn(tip, open[0], first, Beyond(p, open, 0));
    }

    /// <summary>How far a point takes part in the bend of a joint: from 0 on the near side to 1 beyond it.</summary>
    private static float Beyond(Vector3 p, Vector3[] joints, int joint) =>
        Fade(-0.006f, 0.006f, Vector3.Dot(p - joints[joint], Maths.Direction(joints[joint + 1] - joints[joint])));

    private static Vector3 Turn(Vector3 p, Vector3 joint, Quaternion turn, float share) =>
        joint + Vector3.Transform(p - joint, Quaternion.Slerp(Quaternion.Identity, turn, share));

    private static Quaternion Between(Vector3 from, Vector3 to)
    {
        var (a, b) = (Maths.Direction(from), Maths.Direction(to));
        return Quaternion.Normalize(new Quaternion(Vector3.Cross(a, b), 1 + Vector3.Dot(a, b)));
    }

    private static float Far(Vector3 p, Vector3[] joints)
    {
        var least = float.MaxValue;
        for (var i = 1; i < joints.Length; i++) least = MathF.Min(least, Limb(p, joints[i - 1], joints[i], 0, 0));
        return least;
    }
}

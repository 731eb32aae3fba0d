namespace Ostrelle.Engine;

/// <summary>An arm or a leg: two bones and the joint at their end, bent so that this joint meets a point.</summary>
public readonly record struct Limb(Transform Upper, Transform Lower, Transform End)
{
    /// <summary>Turns both bones; the limb keeps the plane in which it is bent, a straight one bends about its x axis.</summary>
    public void Reach(Vector3 target)
    {
        var (root, joint) = (Upper.Position, Lower.Position);
        var (upper, lower) = ((joint - root).Length(), (End.Position - joint).Length());
        var distance = Math.Clamp((target - root).Length(), MathF.Abs(upper - lower) + 1e-4f, upper + lower - 1e-4f);
        Bend(joint - root, End.Position - joint, Angle(upper, lower, distance));
        Upper.Rotation = Maths.FromTo(End.Position - root, target - root) * Upper.Rotation;
    }

    /// <summary>The point itself, or where the stretched limb ends on the way to one that is too far.</summary>
    public Vector3 Within(Vector3 target)
    {
        var root = Upper.Position;
        var length = Vector3.Distance(root, Lower.Position) + Vector3.Distance(Lower.Position, End.Position);
        return root + (target - root) * Math.Min(1, length / Vector3.Distance(root, target));
    }

    /// <summary>How far the lower bone turns out of the upper one's line, for a distance between the ends.</summary>
    private static float Angle(float upper, float lower, float distance) =>
        180 - MathF.Acos(Math.Clamp((upper * upper + lower * lower - distance * distance) / (2 * upper * lower), -1, 1)) * Maths.RadiansToDegrees;

    private void Bend(Vector3 upper, Vector3 lower, float angle)
    {
        var axis = Vector3.Cross(upper, lower);
        axis = axis.Length() > 0.01f * upper.Length() * lower.Length() ? axis : Upper.Right;
        Lower.Rotation = Maths.AngleAxis(angle - Maths.Angle(upper, lower), axis) * Lower.Rotation;
    }
}

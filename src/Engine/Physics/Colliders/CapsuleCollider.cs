/*
 * Treats a capsule as a core segment with a radius around it. Place turns the local sizes into a
 * world centre, half core, radius and bounds, which Distance, Farthest and MakeShapes then read.
 * Across supplies a direction square to the axis where the geometry leaves the choice open.
 */
using Jitter2.Collision.Shapes;

namespace Ostrelle.Engine;

/// <summary>A capsule along one of the object's axes; the height counts the round ends.</summary>
public sealed class CapsuleCollider : Collider
{
    private float radius;
    private Vector3 halfCore;

    public Vector3 Center { get; set { field = value; ChangeShape(); } }

    public float Radius { get; set { field = value; ChangeShape(); } } = 0.5f;

    public float Height { get; set { field = value; ChangeShape(); } } = 2;

    public Vector3 Axis { get; set { field = value; ChangeShape(); } } = Vector3.UnitY;

    /// <summary>Turns the y axis into the capsule's own.</summary>
    internal override Quaternion ShapeRotation => Maths.LookRotation(Across, Transform.DirectionToWorld(Axis));

    private Vector3 Across
    {
        get
        {
            var axis = Transform.DirectionToWorld(Axis);
            // The helper axis must not be parallel to the capsule's, or the cross product would be
            // zero.
            return Maths.Direction(Vector3.Cross(axis, MathF.Abs(axis.X) < 0.7f ? Vector3.UnitX : Vector3.UnitZ));
        }
    }

    private protected override void Place(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        var along = Vector3.Dot(Vector3.Abs(Axis), scale);
        var across = (Vector3.One - Vector3.Abs(Axis)) * scale;
        radius = Radius * MathF.Max(across.X, MathF.Max(across.Y, across.Z));
        ShapePosition = position + Vector3.Transform(Center * scale, rotation);
        // Height 2, radius 0.5 and scale (2, 3, 1) along y give a radius of 1 and a half core of
        // 2. A height within the round ends leaves no core, hence a sphere.
        halfCore = Vector3.Transform(Axis, rotation) * MathF.Max(0, Height * along / 2 - radius);
        var reach = Vector3.Abs(halfCore) + new Vector3(radius);
        Min = ShapePosition - reach;
        Max = ShapePosition + reach;
    }

    internal override float Distance(Vector3 point, out Vector3 normal)
    {
        var way = point - ShapePosition;
        var core = halfCore.LengthSquared();
        // Clamping to -1..1 finds the nearest core point, ends included; a sphere's zero core
        // would divide by zero.
        if (core > 0) way -= halfCore * Math.Clamp(Vector3.Dot(way, halfCore) / core, -1, 1);
        var length = way.Length();
        // A point on the core has no way out of its own, so any direction square to the axis
        // serves.
        normal = length > 0 ? way / length : Across;
        return length - radius;
    }

    internal override Vector3 Farthest(Vector3 direction) =>
        ShapePosition + (Vector3.Dot(direction, halfCore) < 0 ? -halfCore : halfCore) + Maths.Direction(direction) * radius;

    internal override IEnumerable<RigidBodyShape> MakeShapes() => [new CapsuleShape(radius, halfCore.Length() * 2)];
}

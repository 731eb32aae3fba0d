/*
 * Keeps a ball's centre and radius in the world, worked out in Place, and answers distance and
 * support queries from these two alone. Setting Center or Radius only marks the shape as changed;
 * the placed values follow at the next Refresh.
 */
using Jitter2.Collision.Shapes;

namespace Ostrelle.Engine;

public sealed class SphereCollider : Collider
{
    public Vector3 Center { get; set { field = value; ChangeShape(); } }

    public float Radius { get; set { field = value; ChangeShape(); } } = 0.5f;

    public float WorldRadius => Radius * Largest(Transform.Scale);

    /// <summary>The radius at the last look at the transform.</summary>
    internal float PlacedRadius { get; private set; }

    internal override Quaternion ShapeRotation => Transform.Rotation;

    private protected override void Place(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        PlacedRadius = Radius * Largest(scale);
        ShapePosition = position + Vector3.Transform(Center * scale, rotation);
        Min = ShapePosition - new Vector3(PlacedRadius);
        Max = ShapePosition + new Vector3(PlacedRadius);
    }

    internal override float Distance(Vector3 point, out Vector3 normal)
    {
        var way = point - ShapePosition;
        var length = way.Length();
        // At the very centre there is no direction, so up is taken; the distance there is minus
        // the radius.
        normal = length > 0 ? way / length : Vector3.UnitY;
        return length - PlacedRadius;
    }

    internal override Vector3 Farthest(Vector3 direction) => ShapePosition + Maths.Direction(direction) * PlacedRadius;

    internal override IEnumerable<RigidBodyShape> MakeShapes() => [new SphereShape(PlacedRadius)];

    /// <summary>
    /// A ball stays a ball under uneven scale: radius 0.5 at scale (1, 3, 2) becomes 1.5.
    /// </summary>
    private static float Largest(Vector3 scale) => MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z));
}

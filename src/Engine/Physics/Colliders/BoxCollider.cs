/*
 * Answers distance and support queries for a turned box. Place stores the half extents, centre and
 * turn in world terms, with upright bounds around them; Distance, Farthest and MakeShapes work
 * from these stored values. Both queries go into the box's own axes, decide there by component,
 * and turn the result back.
 */
using Jitter2.Collision.Shapes;

namespace Ostrelle.Engine;

public class BoxCollider : Collider
{
    private Vector3 half;
    private Quaternion turn = Quaternion.Identity;

    public Vector3 Center { get; set { field = value; ChangeShape(); } }

    public virtual Vector3 Size { get; set { field = value; ChangeShape(); } } = Vector3.One;

    internal override Quaternion ShapeRotation => turn;

    private protected override void Place(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        half = Vector3.Abs(Size * scale) / 2;
        ShapePosition = position + Vector3.Transform(Center * scale, rotation);
        turn = rotation;
        // Sums the turned half edges: a cube with halves of 1, turned 45 degrees about z, reaches
        // 1.41 in x and y.
        var reach = Vector3.Abs(Vector3.Transform(new Vector3(half.X, 0, 0), rotation))
            + Vector3.Abs(Vector3.Transform(new Vector3(0, half.Y, 0), rotation))
            + Vector3.Abs(Vector3.Transform(new Vector3(0, 0, half.Z), rotation));
        Min = ShapePosition - reach;
        Max = ShapePosition + reach;
    }

    internal override float Distance(Vector3 point, out Vector3 normal)
    {
        var local = Vector3.Transform(point - ShapePosition, Quaternion.Conjugate(turn));
        var beyond = Vector3.Abs(local) - half;
        var outside = Vector3.Max(beyond, Vector3.Zero);
        var distance = outside.Length();
        if (distance > 0) outside /= distance;
        else
        {
            // Inside, the largest component belongs to the nearest face: halves of 1 and local
            // (0.5, 0, 0) give -0.5 and the x face.
            distance = MathF.Max(beyond.X, MathF.Max(beyond.Y, beyond.Z));
            outside = distance == beyond.X ? Vector3.UnitX : distance == beyond.Y ? Vector3.UnitY : Vector3.UnitZ;
        }
        normal = Vector3.Transform(Vector3.CopySign(outside, local), turn);
        return distance;
    }

    internal override Vector3 Farthest(Vector3 direction) =>
        ShapePosition + Vector3.Transform(
            Vector3.CopySign(half, Vector3.Transform(direction, Quaternion.Conjugate(turn))), turn);

    internal override IEnumerable<RigidBodyShape> MakeShapes() => [new BoxShape(half * 2)];
}

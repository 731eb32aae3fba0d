using Jitter2.Collision;
using Jitter2.LinearMath;

namespace Ostrelle.Engine;

/// <summary>The way of a sphere: from a point along a unit vector.</summary>
internal readonly record struct SpherePath(Vector3 From, Vector3 Direction, float Length, float Radius);

/// <summary>A convex shape by its distance to points.</summary>
internal interface IConvex
{
    float Distance(Vector3 point, out Vector3 normal);
}

/// <summary>What can be asked of every convex shape alike.</summary>
internal static class Convex
{
    /// <summary>Closer than this counts as touching.</summary>
    public const float Skin = 1e-4f;

    private const int MostRounds = 32;

    /// <summary>
    /// Along a line, the distance to a convex shape is a convex function: a tangent never overshoots its root, and
    /// once the distance grows it grows for good. So a few tangent steps find the touch or show that there is none.
    /// </summary>
    public static bool Sweep<T>(T shape, in SpherePath path, out float distance, out Vector3 normal) where T : IConvex
    {
        distance = 0;
        for (var round = 0; ; round++)
        {
            var gap = shape.Distance(path.From + path.Direction * distance, out normal) - path.Radius;
            if (gap <= Skin) return true;
            var closing = -Vector3.Dot(path.Direction, normal);
            if (closing <= 0 || round == MostRounds) return false;
            distance += gap / closing;
            if (distance > path.Length) return false;
        }
    }

    public static bool Overlap<TA, TB>(in TA a, in TB b) where TA : ISupportMappable where TB : ISupportMappable =>
        NarrowPhase.Overlap(a, b, JQuaternion.Identity, JVector.Zero);
}

/// <summary>A collider's outline in world coordinates, as the rigid-body library reads it.</summary>
internal readonly struct ColliderHull(Collider collider) : ISupportMappable
{
    public void SupportMap(in JVector direction, out JVector result) => result = collider.Farthest(direction);

    public void GetCenter(out JVector point) => point = collider.ShapePosition;
}

/*
 * Bakes a mesh's triangles into world coordinates whenever the base class finds a new pose, and
 * answers queries by asking the triangles one after another. Place fills the list and the box on
 * which Distance, Farthest, Overlaps and Sweep rest, so Refresh has to run before them. MakeShapes
 * goes back to the mesh itself and hands the rigid-body library triangles that are scaled but
 * neither turned nor moved; RigidWorld adds the pose.
 */
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Ostrelle.Engine;

/// <summary>The surface of a mesh: thin, and solid from both sides. For things that seldom move.</summary>
public sealed class MeshCollider : Collider
{
    private Triangle[] triangles = [];
    private Vector3 scale;

    public Mesh? Mesh { get; set { field = value; ChangeShape(); } }

    internal override Quaternion ShapeRotation => Transform.Rotation;

    private protected override void Place(Vector3 position, Quaternion rotation, Vector3 newScale)
    {
        (ShapePosition, scale) = (position, newScale);
        // Costs a pass over the whole mesh after a move, but spares the queries from transforming
        // points.
        triangles = [.. Corners().Select(t => new Triangle(InWorld(t.A), InWorld(t.B), InWorld(t.C)))];
        // Both corners start from the object's position, so the box holds that point too, and
        // without triangles it shrinks to it.
        Min = triangles.Aggregate(position, static (m, t) => Vector3.Min(m, t.Min));
        Max = triangles.Aggregate(position, static (m, t) => Vector3.Max(m, t.Max));

        Vector3 InWorld(Vector3 v) => position + Vector3.Transform(v * newScale, rotation);
    }

    internal override float Distance(Vector3 point, out Vector3 normal)
    {
        // Without triangles this stays the result, so nothing counts as near. A thin surface has
        // no inside: the distance doesn't fall below zero.
        var nearest = float.MaxValue;
        normal = Vector3.UnitY;
        foreach (var triangle in triangles)
        {
            var distance = triangle.Distance(point, out var n);
            if (distance < nearest) (nearest, normal) = (distance, n);
        }
        return nearest;
    }

    internal override Vector3 Farthest(Vector3 direction)
    {
        var farthest = ShapePosition;
        foreach (var triangle in triangles)
        {
            triangle.SupportMap(direction, out var corner);
            if (Vector3.Dot((Vector3)corner - farthest, direction) > 0) farthest = corner;
        }
        return farthest;
    }

    internal override bool Overlaps<T>(in T shape)
    {
        foreach (var triangle in triangles)
            if (Convex.Overlap(triangle, shape)) return true;
        return false;
    }

    internal override bool Sweep(in SpherePath path, out float distance, out Vector3 normal)
    {
        distance = float.MaxValue;
        normal = default;
        // The box around the sphere's whole way spares the tangent steps on triangles out of
        // reach: from (0, 5, 0) down by 10 with radius 0.5 it spans (-0.5, -5.5, -0.5) to (0.5,
        // 5.5, 0.5).
        var end = path.From + path.Direction * path.Length;
        var min = Vector3.Min(path.From, end) - new Vector3(path.Radius);
        var max = Vector3.Max(path.From, end) + new Vector3(path.Radius);
        foreach (var triangle in triangles)
            if (Boxes.Meet(min, max, triangle.Min, triangle.Max)
                && Convex.Sweep(triangle, path, out var d, out var n) && d < distance)
                (distance, normal) = (d, n);
        return distance < float.MaxValue;
    }

    internal override IEnumerable<RigidBodyShape> MakeShapes()
    {
        var mesh = new TriangleMesh(Corners().Select(t => new JTriangle(t.A * scale, t.B * scale, t.C * scale)), true);
        return TriangleShape.CreateAllShapes(mesh);
    }

    private IEnumerable<(Vector3 A, Vector3 B, Vector3 C)> Corners()
    {
        if (!Mesh) yield break;
        // Indexes left over after the last full three are dropped: 7 of them make two triangles.
        foreach (var part in Mesh.Triangles)
            for (var i = 0; i + 2 < part.Length; i += 3)
                yield return (Mesh.Vertices[part[i]], Mesh.Vertices[part[i + 1]], Mesh.Vertices[part[i + 2]]);
    }

    private readonly struct Triangle(Vector3 a, Vector3 b, Vector3 c) : IConvex, ISupportMappable
    {
        public Vector3 Min { get; } = Vector3.Min(a, Vector3.Min(b, c));

        public Vector3 Max { get; } = Vector3.Max(a, Vector3.Max(b, c));

        public float Distance(Vector3 point, out Vector3 normal)
        {
            // Not of unit length; the division by its squared length makes up for that. A triangle
            // without area gives zero here, so IsOver fails and the edges answer without a
            // division by zero.
            var face = Vector3.Cross(b - a, c - a);
            var nearest = IsOver(point, face)
                ? point - face * (Vector3.Dot(point - a, face) / face.LengthSquared())
                : Nearest(point, OnEdge(point, a, b), Nearest(point, OnEdge(point, b, c), OnEdge(point, c, a)));
            // Leads to the point from whichever side it is on, which makes both sides solid.
            // Corners (0, 0, 0), (1, 0, 0), (0, 0, 1) and point (0.2, 3, 0.2) give distance 3 and
            // a normal straight up.
            var way = point - nearest;
            var distance = way.Length();
            normal = distance > 0 ? way / distance : Maths.Direction(face);
            return distance;
        }

        public void SupportMap(in JVector direction, out JVector result)
        {
            Vector3 way = direction;
            var (alongA, alongB, alongC) = (Vector3.Dot(a, way), Vector3.Dot(b, way), Vector3.Dot(c, way));
            result = alongA > alongB ? alongA > alongC ? a : c : alongB > alongC ? b : c;
        }

        public void GetCenter(out JVector point) => point = (a + b + c) / 3;

        private bool IsOver(Vector3 p, Vector3 face) =>
            Vector3.Dot(Vector3.Cross(b - a, p - a), face) > 0
            && Vector3.Dot(Vector3.Cross(c - b, p - b), face) > 0
            && Vector3.Dot(Vector3.Cross(a - c, p - c), face) > 0;

        private static Vector3 OnEdge(Vector3 p, Vector3 from, Vector3 to)
        {
            var edge = to - from;
            var length = edge.LengthSquared();
            // The clamp holds points beyond an end at that end: 1.5 lengths along becomes 1. An
            // edge without length would divide by zero.
            return length > 0 ? from + edge * Math.Clamp(Vector3.Dot(p - from, edge) / length, 0, 1) : from;
        }

        private static Vector3 Nearest(Vector3 p, Vector3 a, Vector3 b) =>
            Vector3.DistanceSquared(p, a) < Vector3.DistanceSquared(p, b) ? a : b;
    }
}

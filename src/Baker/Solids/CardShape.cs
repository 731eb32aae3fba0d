/*
 * Builds a closed slab round one outline, which GetRim gives as a ring of 28 points. Make fans
 * that ring into a front and a back face, then runs a strip of quads along it. Faces and strip
 * share no vertices, so the light breaks sharply at the edge.
 */
namespace Ostrelle.Baker;

/// <summary>A board with round corners. The picture lies on its front, towards negative z, and on its back; the rim has the colour of its edge.</summary>
internal static class CardShape
{
    private const int CornerSteps = 6;
    private const float Corner = 0.07f;

    public static Mesh Make(float width, float height, float depth)
    {
        var rim = GetRim(width, height);
        var (vertices, normals, uvs, triangles) = (new List<Vector3>(), new List<Vector3>(), new List<Vector2>(), new List<int>());
        foreach (var side in new[] { -1, 1 })
        {
            var first = vertices.Count;
            foreach (var point in rim) Add(point, side, Vector3.UnitZ * side);
            // The fan from the first point needs a convex outline. The back is wound the other
            // way, so that it too is clockwise as seen from outside.
            for (var i = 1; i < rim.Length - 1; i++) triangles.AddRange(side < 0 ? [first, first + i, first + i + 1] : [first, first + i + 1, first + i]);
        }
        for (var i = 0; i < rim.Length; i++)
        {
            var (here, next, first) = (rim[i], rim[(i + 1) % rim.Length], vertices.Count);
            // The step to the next point, turned outwards: along the top, where x grows, this is
            // (0, 1). Equal neighbours have no direction, so width and height must be above zero.
            var away = Vector3.Normalize(new Vector3(here.Y - next.Y, next.X - here.X, 0));
            Add(here, -1, away);
            Add(next, -1, away);
            Add(next, 1, away);
            Add(here, 1, away);
            triangles.AddRange([first, first + 2, first + 1, first, first + 3, first + 2]);
        }
        return new Mesh { Vertices = [.. vertices], Normals = [.. normals], Uvs = [.. uvs], Triangles = [[.. triangles]] };

        void Add(Vector2 point, int side, Vector3 normal)
        {
            vertices.Add(new Vector3(point, side * depth / 2));
            normals.Add(normal);
            // On the back x is turned round, so that the picture isn't mirrored: the edge at
            // positive x gets 1 in front and 0 behind.
            uvs.Add(new Vector2(0.5f - side * point.X / width, 0.5f + point.Y / height));
        }
    }

    /// <summary>Clockwise as seen from the front.</summary>
    private static Vector2[] GetRim(float width, float height)
    {
        var radius = MathF.Min(width, height) * Corner;
        var inner = new Vector2(width / 2 - radius, height / 2 - radius);
        return [.. from corner in Enumerable.Range(0, 4)
                   let middle = inner * corner switch { 0 => new(1, 1), 1 => new(1, -1), 2 => new(-1, -1), _ => new Vector2(-1, 1) }
                   from step in Enumerable.Range(0, CornerSteps + 1)
                   let angle = (corner + step / (float)CornerSteps) * MathF.PI / 2
                   select middle + new Vector2(MathF.Sin(angle), MathF.Cos(angle)) * radius];
    }
}

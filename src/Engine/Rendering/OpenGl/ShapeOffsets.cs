namespace Ostrelle.Engine;

/// <summary>
/// What blend shapes add to a mesh, one shape after the other: for each vertex the way of its place, then the change of
/// its normal. Without that a head of another shape would keep the shading of the modelled one.
/// </summary>
internal static class ShapeOffsets
{
    public static Vector4[] Of(Mesh mesh)
    {
        var corners = mesh.Triangles.SelectMany(static part => part).ToArray();
        var points = NumberPoints(mesh.Vertices);
        var rest = Normals(mesh.Vertices, null, corners, points);
        var offsets = new Vector4[mesh.Shapes.Length * mesh.Vertices.Length * 2];
        Parallel.For(0, mesh.Shapes.Length, shape =>
        {
            var ways = mesh.Shapes[shape].Offsets;
            var normals = Normals(mesh.Vertices, ways, corners, points);
            for (var i = 0; i < ways.Length; i++)
            {
                var at = (shape * ways.Length + i) * 2;
                offsets[at] = new Vector4(ways[i], 0);
                offsets[at + 1] = new Vector4(normals[points[i]] - rest[points[i]], 0);
            }
        });
        return offsets;
    }

    /// <summary>Vertices along a seam share a point.</summary>
    private static int[] NumberPoints(Vector3[] vertices)
    {
        var known = new Dictionary<Vector3, int>(vertices.Length);
        var numbers = new int[vertices.Length];
        for (var i = 0; i < vertices.Length; i++)
            if (!known.TryGetValue(vertices[i], out numbers[i])) known[vertices[i]] = numbers[i] = known.Count;
        return numbers;
    }

    private static Vector3[] Normals(Vector3[] vertices, Vector3[]? ways, int[] corners, int[] points)
    {
        var sums = new Vector3[vertices.Length];
        for (var t = 0; t < corners.Length; t += 3)
        {
            var a = Place(corners[t]);
            var cross = Vector3.Cross(Place(corners[t + 1]) - a, Place(corners[t + 2]) - a);
            for (var k = 0; k < 3; k++) sums[points[corners[t + k]]] += cross;
        }
        for (var i = 0; i < sums.Length; i++) sums[i] = Maths.Direction(sums[i]);
        return sums;

        Vector3 Place(int i) => ways is null ? vertices[i] : vertices[i] + ways[i];
    }
}

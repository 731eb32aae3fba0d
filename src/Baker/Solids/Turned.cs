using System.Globalization;

namespace Ostrelle.Baker;

/// <summary>What a lathe makes of a profile. The texture goes once round it, and up it by its height.</summary>
internal static class Turned
{
    private const int Sides = 20;

    public static Mesh Make(Vector2[] profile)
    {
        var (vertices, normals, uvs, triangles) = (new List<Vector3>(), new List<Vector3>(), new List<Vector2>(), new List<int>());
        var height = profile.Max(static p => p.Y);
        // Each stretch has rings of its own, so that its edges stay sharp.
        foreach (var (low, high) in profile.Zip(profile[1..]))
        {
            var first = vertices.Count;
            var slope = Vector2.Normalize(new Vector2(high.Y - low.Y, low.X - high.X));
            for (var i = 0; i <= Sides; i++)
            {
                var (sin, cos) = MathF.SinCos(MathF.Tau * i / Sides);
                foreach (var point in (Vector2[])[low, high])
                {
                    vertices.Add(new Vector3(cos * point.X, point.Y, sin * point.X));
                    normals.Add(new Vector3(cos * slope.X, slope.Y, sin * slope.X));
                    uvs.Add(new Vector2((float)i / Sides, point.Y / height));
                }
            }
            for (var i = first; i < first + 2 * Sides; i += 2) triangles.AddRange([i, i + 1, i + 2, i + 2, i + 1, i + 3]);
        }
        return new Mesh { Vertices = [.. vertices], Normals = [.. normals], Uvs = [.. uvs], Triangles = [[.. triangles]] };
    }

    /// <summary>Reads "0 0, 0.04 0, 0.04 0.2": radius and height of each point, from the foot up. None when it can't be read.</summary>
    public static Vector2[]? ReadProfile(string text)
    {
        var points = new List<Vector2>();
        foreach (var pair in text.Split(','))
            if (pair.Split(' ', StringSplitOptions.RemoveEmptyEntries) is [var radius, var height]
                && float.TryParse(radius, CultureInfo.InvariantCulture, out var x) && float.TryParse(height, CultureInfo.InvariantCulture, out var y))
                points.Add(new Vector2(x, y));
            else return null;
        return points.Count > 1 ? [.. points] : null;
    }
}

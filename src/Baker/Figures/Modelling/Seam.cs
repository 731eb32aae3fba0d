/*
 * Splits the triangles of a surface along the zero line of a function, so that the recorded values
 * of no triangle's corners differ in sign. Cut first values every point, then passes each triangle
 * to Divide, which asks Between for new points where an edge changes sign. All of them work on the
 * same lists: points and sides must grow together, since one index serves both.
 */
namespace Ostrelle.Baker;

/// <summary>Cuts triangles where a function of the place is zero, so that patterns meet in a clean line.</summary>
internal static class Seam
{
    /// <summary>Points next to the line move onto it; other triangles that it crosses are divided.</summary>
    public static Surface Cut(Surface surface, Func<Vector3, float> side, float snap)
    {
        var points = surface.Points.ToList();
        var sides = new List<float>(points.Count);
        for (var i = 0; i < points.Count; i++)
        {
            var s = side(points[i]);
            // The limit is held against the function's value, which is a length only where its
            // slope is 1. The point counts as on the line from here on, even if OntoLine leaves it
            // in place.
            if (MathF.Abs(s) < snap)
            {
                points[i] = OntoLine(points[i], s, side);
                s = 0;
            }
            sides.Add(s);
        }
        var cuts = new Dictionary<(int, int), int>();
        var triangles = new List<int>(surface.Triangles.Length);
        for (var t = 0; t < surface.Triangles.Length; t += 3) Divide(surface.Triangles[t], surface.Triangles[t + 1], surface.Triangles[t + 2]);
        return new Surface([.. points], [.. triangles]);

        void Divide(int a, int b, int c)
        {
            // Turning the corners keeps the winding. At most two edges can change sign; where one
            // does, c lies on the line and two triangles are enough.
            for (var turn = 0; turn < 3; turn++, (a, b, c) = (b, c, a))
            {
                if (sides[a] * sides[b] >= 0) continue;
                var m = Between(a, b);
                if (sides[b] * sides[c] < 0)
                {
                    var n = Between(b, c);
                    triangles.AddRange([m, b, n, a, m, n, a, n, c]);
                }
                else if (sides[c] * sides[a] < 0)
                {
                    var n = Between(c, a);
                    triangles.AddRange([a, m, n, m, b, c, m, c, n]);
                }
                else triangles.AddRange([a, m, c, m, b, c]);
                return;
            }
            triangles.AddRange([a, b, c]);
        }

        int Between(int a, int b)
        {
            // Both triangles at an edge get the same key and so share one new point, which leaves
            // no gap.
            var key = (Math.Min(a, b), Math.Max(a, b));
            if (cuts.TryGetValue(key, out var known)) return known;
            // Values of 0.003 and -0.001 give 0.003 / 0.004: three quarters of the way to b.
            points.Add(Vector3.Lerp(points[a], points[b], sides[a] / (sides[a] - sides[b])));
            sides.Add(0);
            return cuts[key] = points.Count - 1;
        }
    }

    private static Vector3 OntoLine(Vector3 p, float value, Func<Vector3, float> side)
    {
        const float h = 0.0005f;
        var slope = new Vector3(
            side(p + new Vector3(h, 0, 0)) - value, side(p + new Vector3(0, h, 0)) - value, side(p + new Vector3(0, 0, h)) - value) / h;
        // One Newton step along the slope. Where the slope is 0.1 or less, the division would
        // throw the point far off, so it stays.
        return slope.LengthSquared() > 0.01f ? p - slope * (value / slope.LengthSquared()) : p;
    }
}

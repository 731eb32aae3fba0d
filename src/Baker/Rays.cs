namespace Ostrelle.Baker;

/// <summary>Tells whether anything stands in a ray's way: the triangles of a scene in a tree of boxes.</summary>
internal sealed class Rays
{
    private const int LeafSize = 4;

    private readonly Vector3[] corners;
    private readonly List<Node> nodes = [];

    public Rays(params ReadOnlySpan<Clay> things)
    {
        var all = new List<Vector3>();
        foreach (var thing in things)
            foreach (var corner in thing.Faces) all.Add(thing.Points[corner]);
        var order = Enumerable.Range(0, all.Count / 3).ToArray();
        Build(all, order, 0, order.Length);
        corners = [.. order.SelectMany(t => all.GetRange(t * 3, 3))];
    }

    public bool IsBlocked(Vector3 from, Vector3 way, float distance)
    {
        Span<int> open = stackalloc int[64];
        var count = nodes.Count > 0 ? 1 : 0;
        var inverse = Vector3.One / way;
        while (count > 0)
        {
            var node = nodes[open[--count]];
            var (near, far) = ((node.Min - from) * inverse, (node.Max - from) * inverse);
            var (low, high) = (Vector3.Min(near, far), Vector3.Max(near, far));
            if (MathF.Max(low.X, MathF.Max(low.Y, low.Z)) > MathF.Min(MathF.Min(high.X, high.Y), MathF.Min(high.Z, distance)) || MathF.Min(high.X, MathF.Min(high.Y, high.Z)) < 0) continue;
            if (node.Count == 0)
            {
                (open[count], open[count + 1]) = (node.First, node.First + node.Skip);
                count += 2;
            }
            else
                for (var t = node.First; t < node.First + node.Count; t++)
                    if (Hits(t * 3, from, way, distance)) return true;
        }
        return false;
    }

    /// <summary>Which part of the ways off a surface is free, by how much each of them faces it.</summary>
    public float FreePart(ReadOnlySpan<Vector3> ways, Vector3 from, Vector3 normal, float distance)
    {
        var (free, all) = (0f, 0f);
        foreach (var way in ways)
        {
            var towards = Vector3.Dot(normal, way);
            if (towards <= 0.02f) continue;
            all += towards;
            if (!IsBlocked(from, way, distance)) free += towards;
        }
        return all > 0 ? free / all : 0;
    }

    private bool Hits(int t, Vector3 from, Vector3 way, float distance)
    {
        var (a, b, c) = (corners[t], corners[t + 1] - corners[t], corners[t + 2] - corners[t]);
        var p = Vector3.Cross(way, c);
        var area = Vector3.Dot(b, p);
        if (MathF.Abs(area) < 1e-8f) return false;
        var s = (from - a) / area;
        var u = Vector3.Dot(s, p);
        if (u is < 0 or > 1) return false;
        var q = Vector3.Cross(s, b);
        var v = Vector3.Dot(way, q);
        return v >= 0 && u + v <= 1 && Vector3.Dot(c, q) is var away && away > 0.02f && away < distance;
    }

    /// <summary>The children of a node follow it: the first one at once, the second one behind all that lies below the first.</summary>
    private int Build(List<Vector3> all, int[] order, int first, int end)
    {
        var place = nodes.Count;
        if (end <= first) return place;
        var (min, max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        for (var i = first; i < end; i++)
            for (var k = 0; k < 3; k++) (min, max) = (Vector3.Min(min, all[order[i] * 3 + k]), Vector3.Max(max, all[order[i] * 3 + k]));
        nodes.Add(new Node(min, max, first, end - first, 0));
        if (end - first <= LeafSize) return place;
        var size = max - min;
        var axis = size.X > size.Y && size.X > size.Z ? 0 : size.Y > size.Z ? 1 : 2;
        Array.Sort(order, first, end - first, Comparer<int>.Create((a, b) => Sum(a).CompareTo(Sum(b))));
        var middle = (first + end) / 2;
        Build(all, order, first, middle);
        var second = Build(all, order, middle, end);
        nodes[place] = new Node(min, max, place + 1, 0, second - place - 1);
        return place;

        float Sum(int t) => all[t * 3][axis] + all[t * 3 + 1][axis] + all[t * 3 + 2][axis];
    }

    /// <param name="First">Its first triangle, or its first child where it has no triangles of its own.</param>
    /// <param name="Skip">From the first child to the second one.</param>
    private readonly record struct Node(Vector3 Min, Vector3 Max, int First, int Count, int Skip);
}

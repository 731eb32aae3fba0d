namespace Ostrelle.Baker;

/// <summary>
/// Brings triangles down to a number: the edge that matters least goes first. What it costs is the distance from the
/// planes that met there, times the care that the place asks for, and a little for its length, so that triangles stay
/// well shaped and bend well. A surface that is being modelled gets new points; a finished mesh keeps its vertices, so
/// that coarser triangles can share them, and its edges join at one of their ends.
/// </summary>
internal sealed class MeshReducer
{
    /// <summary>Holds open hems and the seams of the texture in place.</summary>
    private const float BorderWeight = 15;

    /// <summary>Keeps what lies in folds and on the inside of a hem from spreading: it would be dark spots.</summary>
    private const double LightWeight = 0.0006;

    /// <summary>With less than that a finished mesh of several pieces loses some of them, and cloth its shape.</summary>
    private const int FewestTriangles = 300;

    private readonly Vector3[] points;
    private readonly int[] triangles;

    /// <summary>The mesh's vertices at the corners of the triangles: several share a point along a seam. None for a surface.</summary>
    private readonly int[]? vertices;

    /// <summary>What a point keeps of its light: the normal, and twice its brightness. None for a surface.</summary>
    private readonly Vector4[]? lights;

    private readonly Quadric[] quadrics;
    private readonly List<int>[] faces;
    private readonly int[] versions;
    private readonly Func<Vector3, float> care;
    private readonly PriorityQueue<(int Stays, int Goes, int VersionOfStays, int VersionOfGoes, Vector3 To), double> queue = new();
    private readonly List<int> neighbours = new(16);
    private readonly List<(int From, int To)> moves = new(4);
    private int[] marks, firstMarks;
    private int mark;
    private int left;

    private MeshReducer(Vector3[] points, int[] triangles, int[]? vertices, Vector4[]? lights, Func<Vector3, float> care)
    {
        (this.points, this.triangles, this.vertices, this.lights, this.care) = (points, triangles, vertices, lights, care);
        quadrics = new Quadric[points.Length];
        versions = new int[points.Length];
        marks = new int[points.Length];
        firstMarks = new int[points.Length];
        faces = new List<int>[points.Length];
        for (var i = 0; i < points.Length; i++) faces[i] = new List<int>(8);
        left = triangles.Length / 3;
        for (var t = 0; t < left; t++)
        {
            var cross = CrossOf(t);
            var plane = Quadric.Plane(cross, points[triangles[t * 3]], cross.Length() / 2);
            for (var k = 0; k < 3; k++)
            {
                var point = triangles[t * 3 + k];
                quadrics[point] += plane;
                faces[point].Add(t);
            }
        }
    }

    public static Surface Reduce(Surface surface, int target, Func<Vector3, float>? care = null)
    {
        var reducer = new MeshReducer([.. surface.Points], [.. surface.Triangles], null, null, care ?? (static _ => 1));
        reducer.OfferAll();
        reducer.Run(target);
        return reducer.ToSurface();
    }

    /// <param name="shares">How much of the triangles each level keeps, from finer to coarser, as long as enough are left.</param>
    /// <returns>The triangles of each level, by material.</returns>
    public static int[][][] Reduce(Mesh mesh, Func<Vector3, float>? care, params ReadOnlySpan<float> shares)
    {
        var known = new Dictionary<Vector3, int>();
        var lights = new List<Vector4>();
        foreach (var (vertex, normal, color) in mesh.Vertices.Zip(mesh.Normals, mesh.Colors))
            if (known.TryAdd(vertex, known.Count)) lights.Add(new Vector4(normal, 2 * color.G));
        int[] vertices = [.. mesh.Triangles.SelectMany(static t => t)];
        var reducer = new MeshReducer([.. known.Keys], [.. vertices.Select(v => known[mesh.Vertices[v]])], vertices, [.. lights], care ?? (static _ => 1));
        reducer.HoldBorders([.. mesh.Triangles.SelectMany(static (t, part) => Enumerable.Repeat(part, t.Length / 3))]);
        reducer.OfferAll();
        var levels = new List<int[][]>();
        foreach (var share in shares)
        {
            var target = (int)(vertices.Length / 3 * share);
            if (target <= FewestTriangles) break;
            reducer.Run(target);
            levels.Add(reducer.ToTriangles(mesh));
        }
        return [.. levels];
    }

    private void Run(int target)
    {
        while (left > target && queue.TryDequeue(out var edge, out _))
            if (versions[edge.Stays] == edge.VersionOfStays && versions[edge.Goes] == edge.VersionOfGoes && CanJoin(edge.Stays, edge.Goes, edge.To))
                Join(edge.Stays, edge.Goes, edge.To);
    }

    private Vector3 CrossOf(int t)
    {
        var a = points[triangles[t * 3]];
        return Vector3.Cross(points[triangles[t * 3 + 1]] - a, points[triangles[t * 3 + 2]] - a);
    }

    /// <summary>Stands a wall on each edge where the mesh ends, its texture has a seam or two materials meet.</summary>
    private void HoldBorders(int[] parts)
    {
        var edges = new Dictionary<(int, int), (int Count, int Triangle, bool IsSeam, (int, int) Vertices)>();
        for (var i = 0; i < triangles.Length; i++)
        {
            var (t, next) = (i / 3, i / 3 * 3 + (i + 1) % 3);
            var isAhead = triangles[i] < triangles[next];
            var key = isAhead ? (triangles[i], triangles[next]) : (triangles[next], triangles[i]);
            var own = isAhead ? (vertices![i], vertices[next]) : (vertices![next], vertices[i]);
            edges[key] = edges.TryGetValue(key, out var edge)
                ? (edge.Count + 1, t, edge.IsSeam || edge.Vertices != own || parts[edge.Triangle] != parts[t], own)
                : (1, t, false, own);
        }
        foreach (var ((from, to), edge) in edges)
        {
            if (edge.Count == 2 && !edge.IsSeam) continue;
            var way = points[to] - points[from];
            var wall = Quadric.Plane(Vector3.Cross(way, CrossOf(edge.Triangle)), points[from], way.LengthSquared() * BorderWeight);
            quadrics[from] += wall;
            quadrics[to] += wall;
        }
    }

    private void OfferAll()
    {
        for (var t = 0; t < left; t++)
            for (var k = 0; k < 3; k++)
            {
                var (a, b) = (triangles[t * 3 + k], triangles[t * 3 + (k + 1) % 3]);
                if (a < b || vertices is not null) Offer(a, b);
            }
    }

    private void Offer(int a, int b)
    {
        var sum = quadrics[a] + quadrics[b];
        var middle = (points[a] + points[b]) / 2;
        var length = Vector3.DistanceSquared(points[a], points[b]);
        var change = lights is null ? 0 : LightWeight * Vector4.DistanceSquared(lights[a], lights[b]);
        if (vertices is null) Add(a, b, sum.Lowest(middle, length));
        else
        {
            Add(a, b, points[a]);
            Add(b, a, points[b]);
        }

        void Add(int stays, int goes, Vector3 to) =>
            queue.Enqueue((stays, goes, versions[stays], versions[goes], to), (sum.At(to) + length * (0.0025 * length + change)) * care(middle));
    }

    /// <summary>The two ends may share the neighbours along their edge only, and no triangle round them may turn over.</summary>
    private bool CanJoin(int stays, int goes, Vector3 to)
    {
        FindNeighbours(stays);
        var round = mark;
        FindNeighbours(goes);
        var shared = 0;
        foreach (var n in neighbours)
            if (firstMarks[n] == round) shared++;
        foreach (var t in faces[goes])
            if (CornerOf(t, stays) >= 0) shared--;
        return shared == 0 && Holds(stays, goes, to) && Holds(goes, stays, to) && (vertices is null || FindMoves(stays, goes));
    }

    private bool Holds(int moved, int other, Vector3 to)
    {
        foreach (var t in faces[moved])
        {
            var (i, j, k) = (triangles[t * 3], triangles[t * 3 + 1], triangles[t * 3 + 2]);
            if (i == other || j == other || k == other) continue;
            var before = CrossOf(t);
            var (pi, pj, pk) = (i == moved ? to : points[i], j == moved ? to : points[j], k == moved ? to : points[k]);
            var after = Vector3.Cross(pj - pi, pk - pi);
            if (Vector3.Dot(before, after) < 0.3f * before.Length() * after.Length()) return false;
        }
        return true;
    }

    /// <summary>Each vertex at the point that goes needs one to move to on its own side of a seam.</summary>
    private bool FindMoves(int stays, int goes)
    {
        moves.Clear();
        foreach (var t in faces[goes])
            if (CornerOf(t, stays) is >= 0 and var end) moves.Add((vertices![CornerOf(t, goes)], vertices[end]));
        foreach (var t in faces[goes])
            if (MoveOf(vertices![CornerOf(t, goes)]) < 0) return false;
        return true;
    }

    private int MoveOf(int vertex)
    {
        foreach (var (from, to) in moves)
            if (from == vertex) return to;
        return -1;
    }

    /// <summary>Where in the list of corners a triangle has a point; below 0 when it has not.</summary>
    private int CornerOf(int triangle, int point)
    {
        var i = triangles.AsSpan(triangle * 3, 3).IndexOf(point);
        return i < 0 ? i : triangle * 3 + i;
    }

    /// <summary>Fills the list of neighbours; the marks of the round before stay readable.</summary>
    private void FindNeighbours(int point)
    {
        mark++;
        (marks, firstMarks) = (firstMarks, marks);
        neighbours.Clear();
        foreach (var t in faces[point])
            for (var k = 0; k < 3; k++)
            {
                var n = triangles[t * 3 + k];
                if (n == point || marks[n] == mark) continue;
                marks[n] = mark;
                neighbours.Add(n);
            }
    }

    private void Join(int stays, int goes, Vector3 to)
    {
        points[stays] = to;
        quadrics[stays] += quadrics[goes];
        versions[goes]++;
        foreach (var t in faces[goes])
        {
            var corners = triangles.AsSpan(t * 3, 3);
            if (corners.Contains(stays))
            {
                foreach (var corner in corners)
                    if (corner != goes) faces[corner].Remove(t);
                corners.Fill(-1);
                left--;
            }
            else
            {
                var corner = CornerOf(t, goes);
                triangles[corner] = stays;
                if (vertices is not null) vertices[corner] = MoveOf(vertices[corner]);
                faces[stays].Add(t);
            }
        }
        faces[goes].Clear();
        versions[stays]++;
        FindNeighbours(stays);
        foreach (var n in neighbours) Offer(stays, n);
    }

    private Surface ToSurface()
    {
        var numbers = new int[points.Length];
        Array.Fill(numbers, -1);
        var (keptPoints, keptTriangles) = (new List<Vector3>(), new List<int>(left * 3));
        foreach (var point in triangles)
        {
            if (point < 0) continue;
            if (numbers[point] < 0)
            {
                numbers[point] = keptPoints.Count;
                keptPoints.Add(points[point]);
            }
            keptTriangles.Add(numbers[point]);
        }
        return new Surface([.. keptPoints], [.. keptTriangles]);
    }

    /// <summary>What is left of each material's triangles, as vertices of the mesh.</summary>
    private int[][] ToTriangles(Mesh mesh)
    {
        var first = 0;
        return [.. mesh.Triangles.Select(part =>
        {
            var range = Enumerable.Range(first, part.Length);
            first += part.Length;
            return range.Where(i => triangles[i] >= 0).Select(i => vertices![i]).ToArray();
        })];
    }
}

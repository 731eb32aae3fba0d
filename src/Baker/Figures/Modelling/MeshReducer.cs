namespace Ostrelle.Baker;

/// <summary>
/// Finds coarser triangles over the vertices of a mesh, for figures that are small in the picture. Edges collapse
/// onto one of their ends, the least visible first: the error is the distance to the planes that met in the vertex.
/// </summary>
internal sealed class MeshReducer
{
    /// <summary>Holds open hems and the seams of the texture in place.</summary>
    private const double BorderWeight = 30;

    private readonly Mesh mesh;
    private readonly int[] places;
    private readonly List<int[]> corners = [];
    private readonly List<int> parts = [];
    private readonly List<int>[] around;
    private readonly Quadric[] errors;
    private readonly int[] versions;
    private readonly PriorityQueue<(int From, int To, int Versions), double> queue = new();
    private int alive;

    private MeshReducer(Mesh mesh)
    {
        this.mesh = mesh;
        var known = new Dictionary<Vector3, int>();
        places = new int[mesh.Vertices.Length];
        for (var i = 0; i < places.Length; i++)
            places[i] = known.TryGetValue(mesh.Vertices[i], out var place) ? place : known[mesh.Vertices[i]] = i;
        around = new List<int>[places.Length];
        errors = new Quadric[places.Length];
        versions = new int[places.Length];
        for (var part = 0; part < mesh.Triangles.Length; part++)
            foreach (var triangle in mesh.Triangles[part].Chunk(3))
            {
                foreach (var corner in triangle) (around[places[corner]] ??= []).Add(corners.Count);
                corners.Add(triangle);
                parts.Add(part);
            }
        alive = corners.Count;
        Weigh();
        for (var i = 0; i < around.Length; i++)
            if (around[i] is not null) Offer(i);
    }

    /// <param name="shares">How much of the triangles each level keeps, from finer to coarser.</param>
    public static int[][][] Reduce(Mesh mesh, params ReadOnlySpan<float> shares)
    {
        var reducer = new MeshReducer(mesh);
        var levels = new int[shares.Length][][];
        for (var i = 0; i < shares.Length; i++)
        {
            reducer.CollapseTo((int)(mesh.Triangles.Sum(t => t.Length / 3) * shares[i]));
            levels[i] = reducer.Triangles();
        }
        return levels;
    }

    private int[][] Triangles()
    {
        var lists = new List<int>[mesh.Triangles.Length];
        for (var i = 0; i < lists.Length; i++) lists[i] = [];
        for (var t = 0; t < corners.Count; t++)
            if (corners[t].Length > 0) lists[parts[t]].AddRange(corners[t]);
        return [.. lists.Select(l => l.ToArray())];
    }

    private void Weigh()
    {
        var edges = new Dictionary<(int, int), (int Count, int Triangle, bool IsSeam, (int, int) Corners)>();
        for (var t = 0; t < corners.Count; t++)
        {
            var c = corners[t];
            var (a, b, d) = (mesh.Vertices[c[0]], mesh.Vertices[c[1]], mesh.Vertices[c[2]]);
            var cross = Vector3.Cross(b - a, d - a);
            var plane = Quadric.Plane(Maths.Direction(cross), a, cross.Length());
            foreach (var corner in c) errors[places[corner]] += plane;
            for (var k = 0; k < 3; k++)
            {
                var (from, to) = (c[k], c[(k + 1) % 3]);
                var key = places[from] < places[to] ? (places[from], places[to]) : (places[to], places[from]);
                var own = places[from] < places[to] ? (from, to) : (to, from);
                edges[key] = edges.TryGetValue(key, out var edge)
                    ? (edge.Count + 1, t, edge.IsSeam || edge.Corners != own || parts[edge.Triangle] != parts[t], own)
                    : (1, t, false, own);
            }
        }
        foreach (var ((from, to), edge) in edges)
        {
            if (edge.Count == 2 && !edge.IsSeam) continue;
            var c = corners[edge.Triangle];
            var normal = Vector3.Cross(mesh.Vertices[c[1]] - mesh.Vertices[c[0]], mesh.Vertices[c[2]] - mesh.Vertices[c[0]]);
            var way = mesh.Vertices[to] - mesh.Vertices[from];
            var wall = Quadric.Plane(Maths.Direction(Vector3.Cross(way, normal)), mesh.Vertices[from], way.LengthSquared() * BorderWeight);
            errors[from] += wall;
            errors[to] += wall;
        }
    }

    private void CollapseTo(int target)
    {
        while (alive > target && queue.TryDequeue(out var edge, out _))
        {
            if (edge.Versions != versions[edge.From] + versions[edge.To] || !CanCollapse(edge.From, edge.To, out var moves)) continue;
            Collapse(edge.From, edge.To, moves);
        }
    }

    /// <summary>Puts the collapses of a place onto each of its neighbours into the queue.</summary>
    private void Offer(int from)
    {
        foreach (var t in around[from])
            foreach (var corner in corners[t])
                if (places[corner] is var to && to != from)
                    queue.Enqueue((from, to, versions[from] + versions[to]), (errors[from] + errors[to]).At(mesh.Vertices[to]));
    }

    /// <summary>Each vertex of a place needs one to move to on its own side of a seam, and no triangle may turn over.</summary>
    private bool CanCollapse(int from, int to, out Dictionary<int, int> moves)
    {
        moves = [];
        foreach (var t in around[from])
        {
            var c = corners[t];
            if (Array.Find(c, i => places[i] == to) is var end && places[end] == to && c.Contains(end))
                moves[Array.Find(c, i => places[i] == from)] = end;
        }
        foreach (var t in around[from])
        {
            var c = corners[t];
            var own = Array.Find(c, i => places[i] == from);
            if (!moves.ContainsKey(own)) return false;
            if (Array.Exists(c, i => places[i] == to)) continue;
            var (a, b, d) = (mesh.Vertices[c[0]], mesh.Vertices[c[1]], mesh.Vertices[c[2]]);
            var before = Vector3.Cross(b - a, d - a);
            var moved = mesh.Vertices[to];
            if (c[0] == own) a = moved;
            else if (c[1] == own) b = moved;
            else d = moved;
            var after = Vector3.Cross(b - a, d - a);
            if (Vector3.Dot(before, after) <= 0.3f * before.Length() * after.Length()) return false;
        }
        return true;
    }

    private void Collapse(int from, int to, Dictionary<int, int> moves)
    {
        foreach (var t in around[from])
        {
            var c = corners[t];
            if (Array.Exists(c, i => places[i] == to))
            {
                foreach (var corner in c)
                    if (places[corner] != from) around[places[corner]].Remove(t);
                corners[t] = [];
                alive--;
                continue;
            }
            corners[t] = [.. c.Select(i => places[i] == from ? moves[i] : i)];
            around[to].Add(t);
        }
        around[from].Clear();
        errors[to] += errors[from];
        versions[from]++;
        versions[to]++;
        Offer(to);
        foreach (var neighbour in around[to].SelectMany(t => corners[t]).Select(i => places[i]).Distinct())
            if (neighbour != to) Offer(neighbour);
    }

    /// <summary>The sum of squared distances to some planes, for any point.</summary>
    private readonly record struct Quadric(double XX, double XY, double XZ, double YY, double YZ, double ZZ, double X, double Y, double Z, double One)
    {
        public static Quadric Plane(Vector3 n, Vector3 point, double weight)
        {
            double d = -Vector3.Dot(n, point);
            return new(n.X * n.X * weight, n.X * n.Y * weight, n.X * n.Z * weight, n.Y * n.Y * weight, n.Y * n.Z * weight, n.Z * n.Z * weight,
                n.X * d * weight, n.Y * d * weight, n.Z * d * weight, d * d * weight);
        }

        public double At(Vector3 p) =>
            XX * p.X * p.X + YY * p.Y * p.Y + ZZ * p.Z * p.Z + One
            + 2 * (XY * p.X * p.Y + XZ * p.X * p.Z + YZ * p.Y * p.Z + X * p.X + Y * p.Y + Z * p.Z);

        public static Quadric operator +(Quadric a, Quadric b) =>
            new(a.XX + b.XX, a.XY + b.XY, a.XZ + b.XZ, a.YY + b.YY, a.YZ + b.YZ, a.ZZ + b.ZZ, a.X + b.X, a.Y + b.Y, a.Z + b.Z, a.One + b.One);
    }
}

/*
 * Thins out a triangle surface by drawing the two ends of an edge together into one point,
 * cheapest edge first. Reduce copies the surface into a Simplifier, Run offers all edges to a
 * queue and joins them until the target is met or the queue is empty, and Result packs what is
 * left. Queue entries are never taken out when they go stale; the versions of their ends tell.
 * Join must therefore raise the versions before it offers the edges round the joined point again.
 */
namespace Ostrelle.Baker;

/// <summary>
/// Brings a closed surface down to a number of triangles: the edge that matters least goes first. What it costs is
/// the distance from the planes that met there, times the care that the place asks for, and a little for its length,
/// so that triangles stay well shaped and bend well.
/// </summary>
internal sealed class Simplifier
{
    private readonly Vector3[] points;
    private readonly Quadric[] quadrics;
    private readonly List<int>[] faces;
    private readonly int[] triangles;
    /// <summary>
    /// Goes up whenever a join moves or removes the point, which makes each queued edge that names
    /// an older version void.
    /// </summary>
    private readonly int[] versions;
    private readonly Func<Vector3, float> care;
    private readonly PriorityQueue<(int A, int B, int VersionA, int VersionB, Vector3 To), double> queue = new();
    private readonly List<int> neighbours = new(16);
    /// <summary>
    /// A point is marked in a round if its entry equals that round's number. As the number only
    /// grows, the arrays need no clearing.
    /// </summary>
    private int[] marks, firstMarks;
    private int mark;
    private int left;

    private Simplifier(Surface surface, Func<Vector3, float> care)
    {
        this.care = care;
        // Copies, since joining overwrites both arrays in place.
        points = (Vector3[])surface.Points.Clone();
        triangles = (int[])surface.Triangles.Clone();
        quadrics = new Quadric[points.Length];
        versions = new int[points.Length];
        marks = new int[points.Length];
        firstMarks = new int[points.Length];
        faces = new List<int>[points.Length];
        for (var i = 0; i < points.Length; i++) faces[i] = new List<int>(8);
        left = triangles.Length / 3;
        for (var t = 0; t < left; t++)
        {
            var plane = Quadric.Of(points[triangles[t * 3]], points[triangles[t * 3 + 1]], points[triangles[t * 3 + 2]]);
            for (var k = 0; k < 3; k++)
            {
                var v = triangles[t * 3 + k];
                quadrics[v] += plane;
                faces[v].Add(t);
            }
        }
    }

    public static Surface Reduce(Surface surface, int target, Func<Vector3, float>? care = null)
    {
        var simplifier = new Simplifier(surface, care ?? (static _ => 1));
        simplifier.Run(target);
        return simplifier.Result();
    }

    private void Run(int target)
    {
        for (var t = 0; t < left; t++)
            for (var k = 0; k < 3; k++)
            {
                var (a, b) = (triangles[t * 3 + k], triangles[t * 3 + (k + 1) % 3]);
                // Neighbouring triangles run along a shared edge in opposite directions, so on a
                // closed surface this offers each edge once.
                if (a < b) Offer(a, b);
            }
        // A join on a closed surface takes away two triangles, so the result can end one below the
        // target: 100 left and a target of 99 give 98. An edge that CanJoin turns down is dropped,
        // and comes back only if a later join keeps one of its ends.
        while (left > target && queue.TryDequeue(out var edge, out _))
            if (versions[edge.A] == edge.VersionA && versions[edge.B] == edge.VersionB && CanJoin(edge.A, edge.B, edge.To))
                Join(edge.A, edge.B, edge.To);
    }

    private void Offer(int a, int b)
    {
        var sum = quadrics[a] + quadrics[b];
        var middle = (points[a] + points[b]) / 2;
        var length = Vector3.DistanceSquared(points[a], points[b]);
        var to = sum.Lowest(middle, length);
        // The length is squared already, so squaring it again gives the same unit as an area times
        // a squared distance. An edge of 0.02 adds 0.0025 * 0.0004 * 0.0004 = 4e-10, which decides
        // the order on flat ground, where the planes cost next to nothing.
        var cost = (sum.At(to) + 0.0025 * length * length) * care(middle);
        queue.Enqueue((a, b, versions[a], versions[b], to), cost);
    }

    /// <summary>The two ends may share two neighbours only, and no triangle round them may turn over.</summary>
    private bool CanJoin(int a, int b, Vector3 to)
    {
        FindNeighbours(a);
        // The second search swaps the arrays, so the marks for a are then in firstMarks, under
        // this number.
        var round = mark;
        FindNeighbours(b);
        var shared = 0;
        foreach (var n in neighbours)
            if (firstMarks[n] == round) shared++;
        // With any other count, the join would pinch the surface or leave triangles lying on each
        // other.
        return shared == 2 && Holds(a, b, to) && Holds(b, a, to);
    }

    private bool Holds(int moved, int other, Vector3 to)
    {
        foreach (var t in faces[moved])
        {
            var (i, j, k) = (triangles[t * 3], triangles[t * 3 + 1], triangles[t * 3 + 2]);
            // Triangles with both ends vanish in the join, so their direction does not matter.
            if (i == other || j == other || k == other) continue;
            var before = Vector3.Cross(points[j] - points[i], points[k] - points[i]);
            var (pi, pj, pk) = (i == moved ? to : points[i], j == moved ? to : points[j], k == moved ? to : points[k]);
            var after = Vector3.Cross(pj - pi, pk - pi);
            // Compares the cosine of the turn with 0.3 without dividing by lengths: a triangle may
            // tilt by up to about 72 degrees.
            if (Vector3.Dot(before, after) < 0.3f * before.Length() * after.Length()) return false;
        }
        return true;
    }

    /// <summary>Fills the list of neighbours; the marks of the round before stay readable.</summary>
    private void FindNeighbours(int v)
    {
        mark++;
        (marks, firstMarks) = (firstMarks, marks);
        neighbours.Clear();
        foreach (var t in faces[v])
            for (var k = 0; k < 3; k++)
            {
                var n = triangles[t * 3 + k];
                if (n == v || marks[n] == mark) continue;
                marks[n] = mark;
                neighbours.Add(n);
            }
    }

    /// <summary>
    /// Keeps a, moved to its new place, and dissolves b into it. The planes of both add up, so the
    /// point still answers for all the surface it has replaced.
    /// </summary>
    private void Join(int a, int b, Vector3 to)
    {
        points[a] = to;
        quadrics[a] += quadrics[b];
        versions[b]++;
        foreach (var t in faces[b])
        {
            var corners = triangles.AsSpan(t * 3, 3);
            if (corners.Contains(a))
            {
                foreach (var corner in corners)
                    if (corner != b) faces[corner].Remove(t);
                // Result skips triangles with negative corners, so the numbers of the others stay
                // valid.
                corners.Fill(-1);
                left--;
            }
            else
            {
                corners[corners.IndexOf(b)] = a;
                faces[a].Add(t);
            }
        }
        faces[b].Clear();
        versions[a]++;
        FindNeighbours(a);
        foreach (var n in neighbours) Offer(a, n);
    }

    private Surface Result()
    {
        var numbers = new int[points.Length];
        Array.Fill(numbers, -1);
        var (keptPoints, keptTriangles) = (new List<Vector3>(), new List<int>(left * 3));
        // Points are numbered in the order in which triangles first use them; those that no
        // triangle uses fall away.
        foreach (var v in triangles)
        {
            if (v < 0) continue;
            if (numbers[v] < 0)
            {
                numbers[v] = keptPoints.Count;
                keptPoints.Add(points[v]);
            }
            keptTriangles.Add(numbers[v]);
        }
        return new Surface([.. keptPoints], [.. keptTriangles]);
    }

    /// <summary>The sum of squared distances to planes, weighted by the area that each stands for.</summary>
    private readonly record struct Quadric(
        double XX, double XY, double XZ, double XW, double YY, double YZ, double YW, double ZZ, double ZW, double WW)
    {
        public static Quadric Of(Vector3 a, Vector3 b, Vector3 c)
        {
            // The length of the cross product is twice the area, hence the half in the weight. A
            // triangle without area has no direction and adds nothing.
            var cross = Vector3.Cross(b - a, c - a);
            var area = cross.Length();
            if (area < 1e-12f) return default;
            var n = cross / area;
            double x = n.X, y = n.Y, z = n.Z, w = -Vector3.Dot(n, a), s = area / 2;
            return new Quadric(s * x * x, s * x * y, s * x * z, s * x * w, s * y * y, s * y * z, s * y * w, s * z * z, s * z * w, s * w * w);
        }

        public static Quadric operator +(Quadric a, Quadric b) => new(
            a.XX + b.XX, a.XY + b.XY, a.XZ + b.XZ, a.XW + b.XW, a.YY + b.YY, a.YZ + b.YZ, a.YW + b.YW, a.ZZ + b.ZZ, a.ZW + b.ZW, a.WW + b.WW);

        public double At(Vector3 p)
        {
            double x = p.X, y = p.Y, z = p.Z;
            // Rounding can bring a sum near zero slightly below it.
            return Math.Max(0, XX * x * x + 2 * XY * x * y + 2 * XZ * x * z + 2 * XW * x
                + YY * y * y + 2 * YZ * y * z + 2 * YW * y + ZZ * z * z + 2 * ZW * z + WW);
        }

        /// <summary>The place of least cost near the middle of an edge; on flat ground the middle itself.</summary>
        public Vector3 Lowest(Vector3 middle, float reach)
        {
            // A weak pull towards the middle, 0.2 percent of the total weight. Without it, flat
            // ground leaves two directions open and the equations have no single answer; with it,
            // the point stays at the middle along those.
            var soft = (XX + YY + ZZ) * 0.002;
            double a = XX + soft, d = YY + soft, f = ZZ + soft;
            double x = soft * middle.X - XW, y = soft * middle.Y - YW, z = soft * middle.Z - ZW;
            // Solves the three equations by Cramer's rule. The determinant shrinks with the cube
            // of the weight, so very small areas fall back to the middle.
            var det = a * (d * f - YZ * YZ) - XY * (XY * f - YZ * XZ) + XZ * (XY * YZ - d * XZ);
            if (Math.Abs(det) < 1e-30) return middle;
            var p = new Vector3(
                (float)((x * (d * f - YZ * YZ) - XY * (y * f - YZ * z) + XZ * (y * YZ - d * z)) / det),
                (float)((a * (y * f - z * YZ) - x * (XY * f - YZ * XZ) + XZ * (XY * z - y * XZ)) / det),
                (float)((a * (d * z - YZ * y) - XY * (XY * z - y * XZ) + x * (XY * YZ - d * XZ)) / det));
            // The reach is a squared length: for an edge of 0.01 the point may lie up to about
            // 0.014 from the middle. Nearly parallel planes can meet much farther away.
            return Vector3.DistanceSquared(p, middle) < reach * 2 ? p : middle;
        }
    }
}

/*
 * Gathers coloured shapes as triangles and turns them into one lit mesh. The shape methods append
 * vertices through Add and index triples to faces, so the points, normals and colors lists run in
 * step and a vertex is known by its index in them. Shapes only append, which keeps earlier indices
 * valid, and they can come in any order. ToMesh is the last step: it welds equal vertices, asks
 * the caller's function for the light of those that don't shine, and leaves the gathered lists as
 * they were.
 */
namespace Ostrelle.Baker;

/// <summary>
/// What toy houses and trees are made of: coloured faces that get their light later. The camera sees all from one side and
/// from above, so backs and undersides are left away.
/// </summary>
internal sealed class Clay
{
    /// <summary>
    /// Unit directions and index triples, made once and shared by all lumps, which only read them.
    /// </summary>
    private static readonly (Vector3[] Points, int[] Faces) ball = MakeBall();

    private readonly List<Vector3> points = [];
    private readonly List<Vector3> normals = [];
    private readonly List<Color> colors = [];
    /// <summary>
    /// Three indices into points for each triangle, clockwise from the front.
    /// </summary>
    private readonly List<int> faces = [];

    /// <summary>Vertices that shine by themselves, such as lit windows.</summary>
    private readonly HashSet<int> shining = [];

    /// <summary>
    /// The vertices before welding, so corners shared by neighbouring pieces appear several times
    /// here.
    /// </summary>
    public IReadOnlyList<Vector3> Points => points;

    public IReadOnlyList<int> Faces => faces;

    public bool IsEmpty => faces.Count == 0;

    /// <summary>Corners clockwise as seen from the front.</summary>
    public void Face(Color color, bool shines, params ReadOnlySpan<Vector3> corners)
    {
        var normal = Maths.Direction(Vector3.Cross(corners[1] - corners[0], corners[2] - corners[0]));
        var first = points.Count;
        foreach (var corner in corners) Add(corner, normal, color, shines);
        // A fan around the first corner: four corners give the triangles 0, 1, 2 and 0, 2, 3.
        for (var i = 2; i < corners.Length; i++) faces.AddRange([first, first + i - 1, first + i]);
    }

    /// <summary>A box that stands on its foot, turned about its middle.</summary>
    public void Box(Vector3 foot, Vector3 size, float turn, Color color, bool shines = false)
    {
        var (x, z) = Axes(turn);
        // Half the width and depth but the whole height, because foot is the middle of the
        // underside.
        var (right, up, ahead) = (x * (size.X / 2), Vector3.UnitY * size.Y, z * (size.Z / 2));
        // The sides at -ahead, +right and -right, then the top. The side at +ahead stays open and
        // turns with the box, so a turn of 180 degrees brings the opening to where the front was.
        Face(color, shines, foot - right - ahead, foot - right - ahead + up, foot + right - ahead + up, foot + right - ahead);
        Face(color, shines, foot + right - ahead, foot + right - ahead + up, foot + right + ahead + up, foot + right + ahead);
        Face(color, shines, foot - right + ahead, foot - right + ahead + up, foot - right - ahead + up, foot - right - ahead);
        Face(color, shines, foot - right - ahead + up, foot - right + ahead + up, foot + right + ahead + up, foot + right - ahead + up);
    }

    /// <summary>Round, and as wide above as it is told; 0 makes a cone.</summary>
    public void Drum(Vector3 foot, float radius, float upper, float height, int sides, Color color, bool shines = false, Color? lid = null)
    {
        var first = points.Count;
        // Tilts the normals up when the drum narrows: radius 1, upper 0 and height 1 give slope 1,
        // a normal 45 degrees above level. The lower limit on height keeps a flat drum from
        // dividing by zero.
        var slope = (radius - upper) / MathF.Max(height, 0.01f);
        // Runs to sides inclusive, so the last pair of vertices falls on the first and no index
        // has to wrap round.
        for (var i = 0; i <= sides; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / sides);
            var away = new Vector3(cos, 0, sin);
            var normal = Maths.Direction(away + Vector3.UnitY * slope);
            Add(foot + away * radius, normal, color, shines);
            Add(foot + away * upper + Vector3.UnitY * height, normal, color, shines);
            // Each step adds a lower vertex, then an upper one, so lower ones have even offsets:
            // step 1 joins 0, 1, 3 and 0, 3, 2.
            if (i > 0) faces.AddRange([first + i * 2 - 2, first + i * 2 - 1, first + i * 2 + 1, first + i * 2 - 2, first + i * 2 + 1, first + i * 2]);
        }
        if (upper <= 0.01f) return;
        // The lid needs vertices of its own, since its normals point straight up and its colour
        // may differ.
        var middle = Add(foot + Vector3.UnitY * height, Vector3.UnitY, lid ?? color, shines);
        for (var i = 0; i <= sides; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / sides);
            var rim = Add(foot + new Vector3(cos * upper, height, sin * upper), Vector3.UnitY, lid ?? color, shines);
            // The rim vertices follow one another, so rim - 1 is the previous one; at step 0 it
            // would be the middle.
            if (i > 0) faces.AddRange([middle, rim, rim - 1]);
        }
    }

    /// <summary>A soft lump: crowns of trees, hills, clouds.</summary>
    public void Lump(Vector3 middle, Vector3 radii, Color color, float seed, float roughness = 0.12f, bool shines = false)
    {
        var first = points.Count;
        foreach (var direction in ball.Points)
        {
            // The seed shifts the place where the noise is read, so lumps of the same size can
            // differ in shape.
            var size = 1 + roughness * Noise.At(direction * 1.7f + new Vector3(seed * 7.1f));
            // Dividing by the radii gives the normal of a smooth ellipsoid, so no radius may be
            // zero. The bumps move the points but not the normals.
            Add(middle + direction * radii * size, Maths.Direction(direction / radii), color, shines);
        }
        foreach (var corner in ball.Faces) faces.Add(first + corner);
    }

    /// <summary>A moulded thing, turned about its foot.</summary>
    public void Thing(Mesh mesh, Vector3 foot, float turn)
    {
        var (x, z) = Axes(turn);
        var first = points.Count;
        // Points are turned and moved, normals only turned. Only the first triangle list of the
        // mesh is taken, and nothing in it shines.
        for (var i = 0; i < mesh.Vertices.Length; i++) Add(foot + Turned(mesh.Vertices[i]), Turned(mesh.Normals[i]), mesh.Colors[i], false);
        foreach (var corner in mesh.Triangles[0]) faces.Add(first + corner);

        Vector3 Turned(Vector3 v) => x * v.X + Vector3.UnitY * v.Y + z * v.Z;
    }

    /// <summary>
    /// Where the X and Z axes point after a turn in degrees about the vertical: 90 gives X = (0, 0,
    /// -1) and Z = (1, 0, 0).
    /// </summary>
    public static (Vector3 X, Vector3 Z) Axes(float turn)
    {
        var (sin, cos) = MathF.SinCos(turn * Maths.DegreesToRadians);
        return (new Vector3(cos, 0, -sin), new Vector3(sin, 0, cos));
    }

    public Mesh ToMesh(string name, Func<Vector3, Vector3, Color, Color> light)
    {
        var (kept, places) = Weld();
        var lit = new Color[kept.Count];
        // The light function runs on several threads at once, so it must bear that, and nothing
        // may be added meanwhile. Each pass writes only its own slot.
        Parallel.For(0, lit.Length, i => lit[i] = shining.Contains(kept[i]) ? colors[kept[i]] : light(points[kept[i]], normals[kept[i]], colors[kept[i]]));
        return new Mesh
        {
            Name = name, Vertices = [.. kept.Select(i => points[i])], Normals = [.. kept.Select(i => normals[i])], Colors = lit,
            Triangles = [[.. faces.Select(i => places[i])]],
        };
    }

    /// <summary>Pieces that lie side by side share their corners: a wall has a third of them then.</summary>
    /// <returns>The vertices that stay, and for each old one its place among them.</returns>
    private (List<int> Kept, int[] Places) Weld()
    {
        const int fineness = 5_000;
        var known = new Dictionary<(Vector3 Point, Vector3 Normal, Color Color, bool Shines), int>();
        var (kept, places) = (new List<int>(), new int[points.Count]);
        for (var i = 0; i < places.Length; i++)
        {
            // Points that round to the same 1/5000 of a unit count as one. Normal, colour and
            // shine belong to the key too, so hard edges, colour borders and lit windows stay
            // sharp.
            var vertex = (Vector3.Round(points[i] * fineness), Vector3.Round(normals[i] * fineness), colors[i], shining.Contains(i));
            if (!known.TryGetValue(vertex, out places[i]))
            {
                // The first of equal vertices stays, with its unrounded values. If vertex 3 equals
                // vertex 0 among five, kept is 0, 1, 2, 4 and places is 0, 1, 2, 0, 3.
                known[vertex] = places[i] = kept.Count;
                kept.Add(i);
            }
        }
        return (kept, places);
    }

    private int Add(Vector3 point, Vector3 normal, Color color, bool shines)
    {
        // Must come before the point is added, while the count is still the new vertex's index.
        if (shines) shining.Add(points.Count);
        points.Add(point);
        normals.Add(normal);
        colors.Add(color);
        return points.Count - 1;
    }

    /// <summary>An icosahedron, each face cut into four.</summary>
    private static (Vector3[], int[]) MakeBall()
    {
        const float g = 1.618034f;
        List<Vector3> points = [new(-1, g, 0), new(1, g, 0), new(-1, -g, 0), new(1, -g, 0), new(0, -1, g), new(0, 1, g), new(0, -1, -g), new(0, 1, -g), new(g, 0, -1), new(g, 0, 1), new(-g, 0, -1), new(-g, 0, 1)];
        int[] coarse =
        [
            0, 11, 5, 0, 5, 1, 0, 1, 7, 0, 7, 10, 0, 10, 11, 1, 5, 9, 5, 11, 4, 11, 10, 2, 10, 7, 6, 7, 1, 8,
            3, 9, 4, 3, 4, 2, 3, 2, 6, 3, 6, 8, 3, 8, 9, 4, 9, 5, 2, 4, 11, 6, 2, 10, 8, 6, 7, 9, 8, 1,
        ];
        // Neighbouring triangles share an edge, so its middle is made once: 12 corners and 30
        // edges give 42 points.
        var halves = new Dictionary<(int, int), int>();
        var fine = new List<int>();
        for (var i = 0; i < coarse.Length; i += 3)
        {
            var (a, b, c) = (coarse[i], coarse[i + 1], coarse[i + 2]);
            var (ab, bc, ca) = (Half(a, b), Half(b, c), Half(c, a));
            // Three corner triangles and the middle one, all turning the same way as the coarse
            // face. The first face 0, 11, 5 gets the middles 12, 13 and 14.
            fine.AddRange([a, ab, ca, b, bc, ab, c, ca, bc, ab, bc, ca]);
        }
        return ([.. points.Select(Vector3.Normalize)], [.. fine]);

        int Half(int a, int b)
        {
            // Neighbours run along an edge in opposite directions; sorting the ends lets both find
            // the same middle.
            var key = (Math.Min(a, b), Math.Max(a, b));
            if (halves.TryGetValue(key, out var known)) return known;
            points.Add(Vector3.Normalize(Vector3.Normalize(points[a]) + Vector3.Normalize(points[b])) * points[0].Length());
            return halves[key] = points.Count - 1;
        }
    }
}

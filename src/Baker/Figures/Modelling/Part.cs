namespace Ostrelle.Baker;

/// <summary>
/// A piece of a figure on its way from a surface to a mesh: its normals, its place in the texture, its shade.
/// <paramref name="Unwrap"/> gets a point and the middle of its triangle, which says on which side of a seam it lies.
/// </summary>
internal sealed record Part(Surface Surface, Func<Vector3, Vector3> Normal, Func<Vector3, Vector3, Vector2> Unwrap, int Material = 0)
{
    /// <summary>Moves points after all else has been worked out where they were modelled: shuts the mouth.</summary>
    public Func<Vector3, Vector3>? Settle { get; init; }

    /// <summary>Whether the parts round it darken it.</summary>
    public bool IsShaded { get; init; } = true;

    /// <summary>What lies inside of sleeves and hems, in the dark.</summary>
    public Func<Vector3, bool>? IsLining { get; init; }

    /// <summary>Whether it covers the upper arm.</summary>
    public bool IsSleeved { get; init; }

    /// <summary>Where coarser triangles should keep more of it: above 1.</summary>
    public Func<Vector3, float>? Care { get; init; }

    public bool IsFace { get; init; }

    /// <summary>Blend shapes: how far a modelled point moves from where it has settled. Several of one name add up.</summary>
    public IReadOnlyList<(string Name, Func<Vector3, Vector3> Move)> Shapes { get; init; } = [];

    public Part Mirrored(Func<Vector2, Vector2>? uv = null) => this with
    {
        Surface = Surface.Mirrored(),
        Normal = p => Flip(Normal(Flip(p))),
        Unwrap = (p, middle) => uv is null ? Unwrap(Flip(p), Flip(middle)) : uv(Unwrap(Flip(p), Flip(middle))),
    };

    private static Vector3 Flip(Vector3 v) => v with { X = -v.X };
}

/// <summary>Joins parts into one skinned mesh.</summary>
internal sealed class PartAssembler(Rig rig, Shade shade)
{
    /// <summary>Shadows on skin are warm, those on cloth grey.</summary>
    public Mesh Assemble(string name, Color shadow, params IReadOnlyList<Part> parts)
    {
        var vertices = new List<(Vector3 Point, Vector2 Uv, Part Part)>();
        var triangles = new List<int>[parts.Max(p => p.Material) + 1];
        for (var i = 0; i < triangles.Length; i++) triangles[i] = [];
        foreach (var part in parts) Add(part, vertices, triangles[part.Material]);

        var (normals, colors) = (new Vector3[vertices.Count], new Color[vertices.Count]);
        Parallel.For(0, vertices.Count, i =>
        {
            var (point, _, part) = vertices[i];
            normals[i] = part.Normal(point);
            colors[i] = part.IsLining?.Invoke(point) == true ? (shadow * 0.6f).WithAlpha(1) : part.IsShaded ? Color.Lerp(shadow, Color.White, shade.At(point, normals[i]) * 1.12f) : Color.White;
        });
        var mesh = new Mesh
        {
            Name = name,
            Vertices = [.. vertices.Select(v => v.Part.Settle is { } settle ? settle(v.Point) : v.Point)],
            Uvs = [.. vertices.Select(v => v.Uv)],
            Normals = normals,
            Colors = colors,
            Triangles = [.. triangles.Select(t => t.ToArray())],
            HasFace = parts.Any(p => p.IsFace),
        };
        mesh.Shapes = [.. parts.SelectMany(p => p.Shapes.Select(s => s.Name)).Distinct().Select(shape =>
            new BlendShape(shape, [.. vertices.Select(v => v.Part.Shapes.Where(s => s.Name == shape).Aggregate(Vector3.Zero, (way, s) => way + s.Move(v.Point)))]))];
        rig.Bind(mesh, parts.Any(p => p.IsSleeved));
        mesh.Coarser = MeshReducer.Reduce(mesh, parts.Select(p => p.Care).FirstOrDefault(care => care is not null), 0.33f, 0.11f);
        return mesh;
    }

    private static void Add(Part part, List<(Vector3, Vector2, Part)> vertices, List<int> triangles)
    {
        var (points, corners) = (part.Surface.Points, part.Surface.Triangles);
        var known = new Dictionary<(int, Vector2), int>();
        for (var t = 0; t < corners.Length; t += 3)
        {
            var middle = (points[corners[t]] + points[corners[t + 1]] + points[corners[t + 2]]) / 3;
            for (var k = 0; k < 3; k++)
            {
                var corner = corners[t + k];
                var uv = part.Unwrap(points[corner], middle);
                var key = (corner, new Vector2(MathF.Round(uv.X * 2048), MathF.Round(uv.Y * 2048)));
                if (!known.TryGetValue(key, out var number))
                {
                    known[key] = number = vertices.Count;
                    vertices.Add((points[corner], uv, part));
                }
                triangles.Add(number);
            }
        }
    }
}

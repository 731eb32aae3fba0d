namespace Ostrelle.Baker;

/// <summary>Collects flat faces into a mesh. Corners run clockwise as seen from the front.</summary>
internal sealed class Builder
{
    private readonly List<Vector3> vertices = [];
    private readonly List<Vector3> normals = [];
    private readonly List<Vector2> uvs = [];
    private readonly List<Color> colors = [];
    private readonly List<int> triangles = [];

    public int Count => vertices.Count;

    public bool IsEmpty => Count == 0;

    public int Add(Vector3 position, Vector3 normal, Vector2 uv, Color color)
    {
        vertices.Add(position);
        normals.Add(normal);
        uvs.Add(uv);
        colors.Add(color);
        return vertices.Count - 1;
    }

    public void Triangle(int a, int b, int c) => triangles.AddRange([a, b, c]);

    /// <summary>Gives a corner another colour than its neighbours.</summary>
    public void Paint(int corner, Color color) => colors[corner] = color;

    /// <param name="uvs">The part of the texture, lower left corner first.</param>
    /// <returns>The first of its four corners.</returns>
    public int Quad(Vector3 lowerLeft, Vector3 upperLeft, Vector3 upperRight, Vector3 lowerRight, Color color, Rect? uvs = null)
    {
        var normal = Maths.Direction(Vector3.Cross(upperRight - lowerLeft, lowerRight - upperLeft));
        var part = uvs ?? new Rect(0, 0, 1, 1);
        var first = Add(lowerLeft, normal, new Vector2(part.X, part.Y), color);
        Add(upperLeft, normal, new Vector2(part.X, part.Y + part.Height), color);
        Add(upperRight, normal, new Vector2(part.X + part.Width, part.Y + part.Height), color);
        Add(lowerRight, normal, new Vector2(part.X + part.Width, part.Y), color);
        triangles.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
        return first;
    }

    /// <summary>A box along three axes of any length, without its underside.</summary>
    public void Box(Vector3 middle, Vector3 right, Vector3 up, Vector3 ahead, Color color, bool hasFloor = false)
    {
        (right, up, ahead) = (right / 2, up / 2, ahead / 2);
        Side(-ahead, right, up);
        Side(ahead, -right, up);
        Side(right, ahead, up);
        Side(-right, -ahead, up);
        Side(up, right, ahead);
        if (hasFloor) Side(-up, right, -ahead);

        void Side(Vector3 front, Vector3 x, Vector3 y) =>
            Quad(middle + front - x - y, middle + front - x + y, middle + front + x + y, middle + front + x - y, color);
    }

    /// <summary>A box with narrow strips for edges: they turn the light, while its faces stay flat.</summary>
    /// <param name="foot">The colour of its lower corners, if it is another one.</param>
    public void Block(Vector3 middle, Vector3 half, float edge, Color color, Color? foot = null)
    {
        Vector3[] axes = [Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ];
        var first = vertices.Count;
        // Each of the eight corners has a vertex for each of its three faces.
        for (var corner = 0; corner < 8; corner++)
        {
            var sides = new Vector3((corner & 1) * 2 - 1, (corner & 2) - 1, (corner & 4) / 2 - 1);
            foreach (var axis in axes) Add(middle + sides * (half - new Vector3(edge) + axis * edge), sides * axis, default, sides.Y < 0 && foot is { } low ? low : color);
            Outwards(At(corner, 0), At(corner, 1), At(corner, 2));
        }
        for (var axis = 0; axis < 3; axis++)
        {
            var (along, next, other) = (1 << axis, (axis + 1) % 3, (axis + 2) % 3);
            foreach (var corner in (int[])[0, 1 << next, 1 << other, 1 << next | 1 << other])
                Strip(At(corner, next), At(corner | along, next), At(corner | along, other), At(corner, other));
            foreach (var corner in (int[])[0, along])
                Strip(At(corner, axis), At(corner | 1 << next, axis), At(corner | 1 << next | 1 << other, axis), At(corner | 1 << other, axis));
        }

        int At(int corner, int axis) => first + corner * 3 + axis;

        void Strip(int a, int b, int c, int d)
        {
            Outwards(a, b, c);
            Outwards(a, c, d);
        }
    }

    /// <summary>A triangle that is seen from where its normals point.</summary>
    public void Outwards(int a, int b, int c)
    {
        var front = Vector3.Cross(vertices[b] - vertices[a], vertices[c] - vertices[a]);
        if (Vector3.Dot(front, normals[a] + normals[b] + normals[c]) < 0) (b, c) = (c, b);
        Triangle(a, b, c);
    }

    /// <summary>A round bar from one point to another.</summary>
    public void Tube(Vector3 from, Vector3 to, float radius, int sides, Color color)
    {
        var turn = Maths.LookRotation(to - from, MathF.Abs(Maths.Direction(to - from).Y) > 0.9f ? Vector3.UnitX : Vector3.UnitY);
        var first = vertices.Count;
        for (var i = 0; i <= sides; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / sides);
            var normal = Vector3.Transform(new Vector3(cos, sin, 0), turn);
            Add(from + normal * radius, normal, new Vector2((float)i / sides, 0), color);
            Add(to + normal * radius, normal, new Vector2((float)i / sides, 1), color);
        }
        for (var i = 0; i < sides; i++)
        {
            var a = first + i * 2;
            triangles.AddRange([a, a + 2, a + 3, a, a + 3, a + 1]);
        }
    }

    /// <summary>A lump with soft light.</summary>
    /// <param name="uv">One place of the texture for all of it.</param>
    public void Ball(Vector3 middle, Vector3 radii, int sides, int rings, Color color, Vector2 uv = default)
    {
        var first = vertices.Count;
        for (var ring = 0; ring <= rings; ring++)
            for (var i = 0; i <= sides; i++)
            {
                var (sin, cos) = MathF.SinCos(MathF.Tau * i / sides);
                var (wide, high) = MathF.SinCos(MathF.PI * ring / rings);
                var place = new Vector3(cos * wide, high, sin * wide);
                Add(middle + place * radii, Maths.Direction(place / radii), uv, color);
            }
        for (var ring = 0; ring < rings; ring++)
            for (var i = 0; i < sides; i++)
            {
                var a = first + ring * (sides + 1) + i;
                var b = a + sides + 1;
                triangles.AddRange([a, a + 1, b + 1, a, b + 1, b]);
            }
    }

    /// <summary>It stands on a round foot and ends in a point.</summary>
    /// <param name="other">The colour of every second side.</param>
    public void Cone(Vector3 foot, float radius, float height, int sides, Color color, Color? other = null)
    {
        for (var i = 0; i < sides; i++)
        {
            var (a, b) = (Rim(i), Rim(i + 1));
            var (normal, paint) = (Maths.Direction(a + b + Vector3.UnitY * (2 * radius / height)), i % 2 > 0 && other is { } second ? second : color);
            Triangle(Add(foot + a * radius, normal, default, paint), Add(foot + Vector3.UnitY * height, normal, default, paint), Add(foot + b * radius, normal, default, paint));
        }

        Vector3 Rim(int i)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / sides);
            return new Vector3(cos, 0, sin);
        }
    }

    public Mesh ToMesh(string name) => new()
    {
        Name = name, Vertices = [.. vertices], Normals = [.. normals], Uvs = [.. uvs], Colors = [.. colors], Triangles = [[.. triangles]],
    };
}

namespace Ostrelle.Baker;

/// <summary>
/// Paints a texture by asking for the colour of each place on the mesh that it will cover. Patterns run on across
/// seams by themselves that way.
/// </summary>
internal sealed class UvPainter
{
    private const int Margin = 8;

    private readonly Mesh mesh;
    private readonly int width, height;
    private readonly int[] owner;
    private readonly int[] triangles;

    /// <summary>Where panels lie over each other in the texture, the triangles that are <paramref name="hidden"/> give way.</summary>
    public UvPainter(Mesh mesh, int width, int height, int material = 0, Func<Vector3, bool>? hidden = null)
    {
        this.mesh = mesh;
        this.width = width;
        this.height = height;
        triangles = mesh.Triangles[material];
        owner = new int[width * height];
        Array.Fill(owner, -1);
        for (var t = 0; t < triangles.Length; t += 3)
            if (hidden is null || !hidden(Middle(t))) Cover(t);
    }

    private Vector3 Middle(int t) =>
        (mesh.Vertices[triangles[t]] + mesh.Vertices[triangles[t + 1]] + mesh.Vertices[triangles[t + 2]]) / 3;

    /// <summary>A place on the mesh: the point, its smooth normal and the directions in which u and v grow.</summary>
    public readonly record struct Place(Vector3 Point, Vector3 Normal, Vector3 AlongU, Vector3 AlongV);

    /// <summary>Where no triangle lies the texture keeps the colour of the ground. Nothing is ever quite clear.</summary>
    public Texture Paint(string name, Color ground, Func<Place, Color> colorOf)
    {
        var pixels = new byte[width * height * 4];
        Parallel.For(0, height, y =>
        {
            for (var x = 0; x < width; x++)
                if (owner[y * width + x] is >= 0 and var t) Write(pixels, y * width + x, colorOf(At(t, x, y)));
        });
        Spread(pixels);
        for (var i = 0; i < width * height; i++)
            if (pixels[i * 4 + 3] == 0) Write(pixels, i, ground);
        return new Texture(width, height, pixels) { Name = name };
    }

    private static void Write(byte[] pixels, int at, Color color) =>
        BitConverter.TryWriteBytes(pixels.AsSpan(at * 4), color.WithAlpha(MathF.Max(color.A, 1 / 255f)).ToRgba());

    private (Vector2 A, Vector2 B, Vector2 C) Corners(int t)
    {
        return (Pixel(0), Pixel(1), Pixel(2));

        Vector2 Pixel(int k)
        {
            var uv = mesh.Uvs[triangles[t + k]];
            return new Vector2(uv.X * width, (1 - uv.Y) * height);
        }
    }

    private void Cover(int t)
    {
        var (a, b, c) = Corners(t);
        var (min, max) = (Vector2.Min(a, Vector2.Min(b, c)), Vector2.Max(a, Vector2.Max(b, c)));
        for (var y = (int)MathF.Floor(min.Y); y <= max.Y; y++)
            for (var x = (int)MathF.Floor(min.X); x <= max.X; x++)
                if (Shares(a, b, c, new Vector2(x + 0.5f, y + 0.5f)) is { X: >= -0.001f, Y: >= -0.001f, Z: >= -0.001f } && y >= 0 && y < height)
                    owner[y * width + (x % width + width) % width] = t;
    }

    private Place At(int t, int x, int y)
    {
        var (a, b, c) = Corners(t);
        // Triangles on the seam reach over the texture's edge, where their pixels wrapped round.
        var place = new Vector2(x + 0.5f, y + 0.5f);
        var middle = (a.X + b.X + c.X) / 3;
        if (place.X - middle > width / 2f) place.X -= width;
        else if (middle - place.X > width / 2f) place.X += width;
        var s = Vector3.Clamp(Shares(a, b, c, place), Vector3.Zero, Vector3.One);
        var (i, j, k) = (triangles[t], triangles[t + 1], triangles[t + 2]);
        var (p, q) = (mesh.Vertices[j] - mesh.Vertices[i], mesh.Vertices[k] - mesh.Vertices[i]);
        var (u, v) = (mesh.Uvs[j] - mesh.Uvs[i], mesh.Uvs[k] - mesh.Uvs[i]);
        var sign = MathF.Sign(u.X * v.Y - v.X * u.Y);
        return new Place(
            mesh.Vertices[i] * s.X + mesh.Vertices[j] * s.Y + mesh.Vertices[k] * s.Z,
            Maths.Direction(mesh.Normals[i] * s.X + mesh.Normals[j] * s.Y + mesh.Normals[k] * s.Z),
            Maths.Direction((p * v.Y - q * u.Y) * sign), Maths.Direction((q * u.X - p * v.X) * sign));
    }

    /// <summary>The shares of the three corners in a point; negative outside.</summary>
    private static Vector3 Shares(Vector2 a, Vector2 b, Vector2 c, Vector2 p)
    {
        var area = Cross(b - a, c - a);
        if (MathF.Abs(area) < 1e-9f) return new Vector3(-1);
        var (s, t) = (Cross(p - a, c - a) / area, Cross(b - a, p - a) / area);
        return new Vector3(1 - s - t, s, t);

        static float Cross(Vector2 v, Vector2 w) => v.X * w.Y - v.Y * w.X;
    }

    /// <summary>Lets colours run over the edges of the panels, so that filtering meets no bare texture.</summary>
    private void Spread(byte[] pixels)
    {
        Span<int> ways = [-1, 1, -width, width];
        for (var round = 0; round < Margin; round++)
        {
            var source = (byte[])pixels.Clone();
            for (var i = width; i < width * (height - 1); i++)
            {
                if (source[i * 4 + 3] != 0) continue;
                foreach (var way in ways)
                    if (source[(i + way) * 4 + 3] != 0)
                    {
                        source.AsSpan((i + way) * 4, 4).CopyTo(pixels.AsSpan(i * 4));
                        break;
                    }
            }
        }
    }
}

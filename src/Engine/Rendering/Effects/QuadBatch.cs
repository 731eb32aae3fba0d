namespace Ostrelle.Engine;

/// <summary>
/// The quads that one camera gets made anew each frame: particles, trails, flares. Their corners stand in the world,
/// in the order lower left, upper left, upper right, lower right.
/// </summary>
internal sealed class QuadBatch
{
    private MeshVertex[] vertices = new MeshVertex[1024];
    private int count;

    public ReadOnlySpan<MeshVertex> Vertices => vertices.AsSpan(0, count);

    public int QuadCount => count / 4;

    public Vector3 Eye { get; private set; }

    public Vector3 Right { get; private set; }

    public Vector3 Up { get; private set; }

    public void Begin(Transform camera)
    {
        count = 0;
        (Eye, Right, Up) = (camera.Position, camera.Right, camera.Up);
    }

    public Span<MeshVertex> Add(int quads)
    {
        var first = count;
        count += quads * 4;
        if (count > vertices.Length) Array.Resize(ref vertices, Math.Max(count, vertices.Length * 2));
        return vertices.AsSpan(first, quads * 4);
    }

    /// <summary>Adds a quad by its middle and half its sides.</summary>
    /// <param name="traits">Two numbers for the shader: the age from 0 to 1 and one that differs from quad to quad.</param>
    public void Add(Vector3 middle, Vector3 right, Vector3 up, Rect part, Vector2 traits, uint color)
    {
        var corners = Add(1);
        corners[0].Position = middle - right - up;
        corners[1].Position = middle - right + up;
        corners[2].Position = middle + right + up;
        corners[3].Position = middle + right - up;
        corners[0].Uv = new Vector2(part.X, part.Y);
        corners[1].Uv = new Vector2(part.X, part.Y + part.Height);
        corners[2].Uv = new Vector2(part.X + part.Width, part.Y + part.Height);
        corners[3].Uv = new Vector2(part.X + part.Width, part.Y);
        for (var i = 0; i < 4; i++) (corners[i].Normal, corners[i].Color) = (new Vector3(traits, 0), color);
    }
}

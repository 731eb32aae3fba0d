namespace Ostrelle.Engine;

/// <summary>
/// Flat pictures and letters in the plane of an object, drawn in the order in which they were added: the whole
/// surface of a panel of widgets. It stands in the world like a mesh, so moving, scaling or fading the object costs nothing;
/// only a change of the contents calls for <see cref="Clear"/> and adding them again.
/// </summary>
public sealed class Canvas : Component
{
    private CanvasVertex[] vertices = [];
    private readonly List<CanvasRun> runs = [];
    private CanvasClip clip = CanvasClip.None;

    /// <summary>
    /// The place among the canvases and renderers that one camera sees, smaller ones first. Of the same order,
    /// canvases come first and 3D objects stand before them.
    /// </summary>
    public int DrawOrder { get; set; }

    /// <summary>The only camera that shows the canvas; without one, all that see its layer do.</summary>
    public Camera? Viewer { get; set; }

    /// <summary>Multiplies all colours.</summary>
    public Color Tint { get; set; } = Color.White;

    /// <summary>What the canvas fades with, along with the 3D things of its order.</summary>
    internal CanvasLayer? Layer { get; set; }

    /// <summary>Nobody sees what the cameras before this one's show.</summary>
    internal bool HidesWorld { get; set; }

    /// <summary>How far all that is drawn before the canvas is out of focus, 0 to 1.</summary>
    internal float Softness { get; set; }

    internal ReadOnlySpan<CanvasVertex> Vertices => vertices.AsSpan(0, VertexCount);

    internal int VertexCount { get; private set; }

    internal IReadOnlyList<CanvasRun> Runs => runs;

    internal int Version { get; private set; }

    /// <summary>What the drawing code keeps for this canvas.</summary>
    internal object? Gpu { get; set; }

    public void Clear()
    {
        VertexCount = 0;
        runs.Clear();
        clip = CanvasClip.None;
        Version++;
    }

    /// <summary>What is added from now on shows only inside this area, and fades over the given widths at its edges.</summary>
    public void ClipTo(Rect area, Border fade = default) => ClipTo(new CanvasClip(area, fade));

    internal void ClipTo(in CanvasClip window) => clip = window;

    public void StopClipping() => clip = CanvasClip.None;

    /// <summary>
    /// Adds quads of one texture and gives their corners to be filled in, four a quad: lower left, upper left,
    /// upper right, lower right. Fill them in before adding more. Neighbours with the same texture are drawn in one go.
    /// </summary>
    public Span<CanvasVertex> AddQuads(Texture texture, int count = 1)
    {
        var first = VertexCount;
        VertexCount += count * 4;
        if (VertexCount > vertices.Length) Array.Resize(ref vertices, Math.Max(VertexCount, Math.Max(64, vertices.Length * 2)));
        if (runs.Count > 0 && runs[^1] is var last && ReferenceEquals(last.Texture, texture) && last.Clip == clip)
            runs[^1] = last with { QuadCount = last.QuadCount + count };
        else
        {
            // All of a screen's pictures are made ready side by side.
            texture.Prepare(isWhole: true);
            runs.Add(new CanvasRun(texture, clip, first / 4, count));
        }
        Version++;
        return vertices.AsSpan(first, count * 4);
    }

    /// <summary>Adds an upright picture.</summary>
    /// <param name="part">The part of the texture, from 0 to 1 from its lower left corner.</param>
    public void AddPicture(Texture texture, Rect area, Rect part, Color color, CanvasStyle style = default)
    {
        var corners = AddQuads(texture);
        var packed = color.ToRgba();
        var (right, top) = (area.X + area.Width, area.Y + area.Height);
        var (partRight, partTop) = (part.X + part.Width, part.Y + part.Height);
        corners[0] = new CanvasVertex(new Vector2(area.X, area.Y), new Vector2(part.X, part.Y), packed, style);
        corners[1] = new CanvasVertex(new Vector2(area.X, top), new Vector2(part.X, partTop), packed, style);
        corners[2] = new CanvasVertex(new Vector2(right, top), new Vector2(partRight, partTop), packed, style);
        corners[3] = new CanvasVertex(new Vector2(right, area.Y), new Vector2(partRight, part.Y), packed, style);
    }

    protected override void OnSwitchedOn() => RenderWorld.Canvases.Add(this);

    protected override void OnSwitchedOff() => RenderWorld.Canvases.Remove(this);
}

/// <summary>A stretch of quads that share their texture and clip area.</summary>
internal readonly record struct CanvasRun(Texture Texture, CanvasClip Clip, int FirstQuad, int QuadCount)
{
    /// <summary>Whether it shows nothing but pictures as they are: no letters from distances, no light, no clipped edge.</summary>
    public bool IsFlat(ReadOnlySpan<CanvasVertex> vertices)
    {
        var corners = vertices.Slice(FirstQuad * 4, QuadCount * 4);
        for (var i = 0; i < corners.Length; i++)
            if (!corners[i].IsPlain || corners[i].Alpha != corners[i & ~3].Alpha || !Clip.ShowsWhole(corners[i].Position)) return false;
        return true;
    }

    /// <summary>The area of its largest quad.</summary>
    public float LargestArea(ReadOnlySpan<CanvasVertex> vertices)
    {
        var corners = vertices.Slice(FirstQuad * 4, QuadCount * 4);
        var largest = 0f;
        for (var i = 0; i < corners.Length; i += 4)
        {
            var size = Vector2.Abs(corners[i + 2].Position - corners[i].Position);
            largest = MathF.Max(largest, size.X * size.Y);
        }
        return largest;
    }

    /// <summary>Whether the texture begins anew within a quad.</summary>
    public bool IsRepeated(ReadOnlySpan<CanvasVertex> vertices)
    {
        foreach (ref readonly var corner in vertices.Slice(FirstQuad * 4, QuadCount * 4))
            if (corner.Uv != Vector2.Clamp(corner.Uv, Vector2.Zero, Vector2.One)) return true;
        return false;
    }

    /// <summary>How many of the texture's pixels lie closest along one unit of the canvas.</summary>
    public float MostPixels(ReadOnlySpan<CanvasVertex> vertices)
    {
        var corners = vertices.Slice(FirstQuad * 4, QuadCount * 4);
        var most = 0f;
        for (var i = 0; i < corners.Length; i += 4)
        {
            var pixels = Vector2.Abs(corners[i + 2].Uv - corners[i].Uv) * new Vector2(Texture.Width, Texture.Height);
            var size = Vector2.Abs(corners[i + 2].Position - corners[i].Position);
            // What has no width isn't seen.
            if (size.X > 0 && size.Y > 0) most = MathF.Max(most, MathF.Max(pixels.X / size.X, pixels.Y / size.Y));
        }
        return most;
    }
}

internal readonly record struct CanvasClip(Rect Area, Border Fade)
{
    public static readonly CanvasClip None = new(new Rect(-1e9f, -1e9f, 2e9f, 2e9f), default);

    /// <summary>Whether the place lies inside, and not on a soft edge.</summary>
    public bool ShowsWhole(Vector2 place) =>
        place.X >= Area.X + Fade.Left && place.X <= Area.Right - Fade.Right && place.Y >= Area.Y + Fade.Bottom && place.Y <= Area.Top - Fade.Top;
}

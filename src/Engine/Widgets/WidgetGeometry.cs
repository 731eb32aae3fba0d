using System.Runtime.InteropServices;

namespace Ostrelle.Engine;

/// <summary>
/// What a widget draws, as rectangles in its own space, kept until the widget changes. Parts of textures are
/// given from the texture's upper left corner, 0 to 1.
/// </summary>
public sealed class WidgetGeometry
{
    private readonly List<Run> runs = [];
    private CanvasVertex[] vertices = [];
    private int count;

    internal ReadOnlySpan<Run> Runs => CollectionsMarshal.AsSpan(runs);

    internal ReadOnlySpan<CanvasVertex> VerticesOf(Run run) => vertices.AsSpan(run.First, run.Count);

    /// <summary>Whether the corners already lie on whole pixels relative to each other, as those of a text do.</summary>
    internal bool MovesAsOne { get; set; }

    internal CanvasStyle Style { get; set; }

    public void Clear()
    {
        runs.Clear();
        count = 0;
    }

    /// <summary>Adds an upright rectangle; see <see cref="AddPlain"/> for one without a picture.</summary>
    public void Add(Texture texture, Vector2 min, Vector2 max, Rect part, Color color)
    {
        var packed = color.ToRgba();
        Add(texture,
            Corner(min, new Vector2(part.X, part.Top), packed),
            Corner(new Vector2(max.X, min.Y), new Vector2(part.Right, part.Top), packed),
            Corner(max, new Vector2(part.Right, part.Y), packed),
            Corner(new Vector2(min.X, max.Y), new Vector2(part.X, part.Y), packed));
    }

    /// <param name="place">On the texture, from its upper left corner.</param>
    public static CanvasVertex Corner(Vector2 position, Vector2 place, uint color) =>
        new(position, new Vector2(place.X, 1 - place.Y), color, default);

    /// <summary>Adds an upright rectangle of one colour.</summary>
    public void AddPlain(Vector2 min, Vector2 max, Color color) => Add(GlyphAtlas.Page, min, max, GlyphAtlas.White, color);

    /// <summary>Adds any four corners in their order round the shape.</summary>
    public void Add(Texture texture, CanvasVertex a, CanvasVertex b, CanvasVertex c, CanvasVertex d)
    {
        if (count + 4 > vertices.Length) Array.Resize(ref vertices, Math.Max(16, vertices.Length * 2));
        if (runs.Count == 0 || !ReferenceEquals(runs[^1].Texture, texture)) runs.Add(new Run(texture, count, 0));
        vertices[count++] = a;
        vertices[count++] = b;
        vertices[count++] = c;
        vertices[count++] = d;
        CollectionsMarshal.AsSpan(runs)[^1].Count += 4;
    }

    internal record struct Run(Texture Texture, int First, int Count);
}

using System.Runtime.InteropServices;

namespace Ostrelle.Engine;

/// <summary>
/// Puts all widgets of a root onto canvases: one, and a further one above each place where 3D objects stand between the
/// widgets. They stay as they are while nothing changes.
/// </summary>
internal sealed class WidgetPainter(SceneObject root, Camera camera)
{
    /// <summary>How many batches back a rectangle may join one of its own texture.</summary>
    private const int Reach = 24;

    /// <summary>A glyph page that fills up on the way makes all texts begin again, on a larger one.</summary>
    private const int MostAttempts = 4;

    private readonly List<OpenBatch> open = [];
    private readonly List<Part> parts = [];
    private readonly List<Canvas> canvases = [];
    private bool hidesWorld;

    /// <summary>
    /// Draws everything anew. A widget joins an earlier batch of its texture if nothing drawn since lies under it, so
    /// that a list of a hundred rows takes as many draw calls as one row.
    /// </summary>
    public void Paint(IReadOnlyList<WidgetNode> nodes, in WidgetView view)
    {
        for (var attempt = 0; attempt < MostAttempts; attempt++)
        {
            var generation = GlyphAtlas.Generation;
            open.Clear();
            parts.Clear();
            hidesWorld = false;
            for (var i = 0; i < nodes.Count; i++) Add(nodes[i], view);
            if (generation == GlyphAtlas.Generation) break;
        }
        Write(view);
    }

    private void Add(in WidgetNode node, in WidgetView view)
    {
        if (node.OpensPanel) node.Panel!.Prepare(view);
        if (node.Widget is not { } widget) return;
        var (isSeen, clip, layer) = node.Panel ? (node.Panel.IsSeen, node.Panel.DrawnClip, node.Panel.Layer) : (true, null, null);
        var area = node.Area;
        var box = view.BoxOf(area);
        widget.MarkLaidOut();
        if (clip is { } window && !window.Area.Meets(box)) return;
        if (widget is ModelWidget model)
        {
            open.Add(new OpenBatch(null, clip, layer, model, box));
            return;
        }
        if (!isSeen || widget.Alpha <= 0.002f) return;
        if (widget.Softens) open.Add(new OpenBatch(null, null, null, null, view.Picture, softness: CanvasLayer.Share(layer)));
        var pose = Pose(widget, area, view, out var isStill);
        var geometry = widget.GeometryAt(DetailOf(widget, area, view, isStill));
        widget.DrawnVersion = area.Version;
        hidesWorld |= widget.HidesWorld && widget.Alpha >= 1 && clip is null && layer is null && box.Cut(view.Picture) == view.Picture;
        foreach (var run in geometry.Runs) AddRun(geometry, run, pose, clip, layer, isStill && pose.IsUpright);
    }

    private static WidgetPose Pose(Widget widget, WidgetTransform area, in WidgetView view, out bool isStill)
    {
        isStill = widget.DrawnVersion == area.Version || (widget.DrawnVersion < 0 && area.Scale == Vector3.One);
        if (!isStill) WidgetSystem.MarkMoved();
        return new WidgetPose(view.ToPixels(area.Position),
            view.Direction(area.DirectionToWorld(new Vector3(area.Scale.X, 0, 0))),
            view.Direction(area.DirectionToWorld(new Vector3(0, area.Scale.Y, 0))));
    }

    /// <summary>
    /// Pixels for a unit of the widget. While it moves the last value holds, or each step of a zoom would draw its letters
    /// anew; a widget that is new and zooms in is drawn for its full size from the start.
    /// </summary>
    private static float DetailOf(Widget widget, WidgetTransform area, in WidgetView view, bool isStill)
    {
        var scale = Math.Max(MathF.Abs(area.Scale.X), MathF.Abs(area.Scale.Y));
        return isStill && scale > 0 ? view.PixelsPerUnit * scale
            : widget.DrawnVersion < 0 ? view.PixelsPerUnit
            : widget.DrawnPixelsPerUnit;
    }

    private void AddRun(WidgetGeometry geometry, WidgetGeometry.Run run, in WidgetPose pose, CanvasClip? clip, CanvasLayer? layer, bool snaps)
    {
        var bounds = pose.BoxOf(geometry.VerticesOf(run));
        var batches = CollectionsMarshal.AsSpan(open);
        var chosen = -1;
        for (var i = batches.Length - 1; i >= 0 && i >= batches.Length - Reach; i--)
        {
            ref var batch = ref batches[i];
            if (!ReferenceEquals(batch.Layer, layer)) break;
            if (batch.Model is null && ReferenceEquals(batch.Texture, run.Texture) && batch.Clip == clip)
            {
                chosen = i;
                break;
            }
            if (batch.Bounds.Meets(bounds)) break;
        }
        if (chosen < 0)
        {
            chosen = open.Count;
            open.Add(new OpenBatch(run.Texture, clip, layer, null, bounds));
        }
        ref var target = ref CollectionsMarshal.AsSpan(open)[chosen];
        target.Bounds = target.Bounds.Including(bounds);
        parts.Add(new Part(chosen, parts.Count, geometry, run, pose, snaps));
    }

    /// <summary>Puts the parts of each batch side by side.</summary>
    private void Write(in WidgetView view)
    {
        parts.Sort(static (a, b) => a.Batch != b.Batch ? a.Batch.CompareTo(b.Batch) : a.Sequence.CompareTo(b.Sequence));
        var (order, next) = (0, 0);
        var canvas = CanvasAt(0, null);
        canvas.HidesWorld = hidesWorld;
        for (var i = 0; i < open.Count; i++)
        {
            if (open[i].Softness > 0)
            {
                canvas = CanvasAt(++order, null);
                canvas.Softness = open[i].Softness;
                continue;
            }
            if (!ReferenceEquals(canvas.Layer, open[i].Layer)) canvas = CanvasAt(++order, open[i].Layer);
            // 3D things may reach beyond their place.
            Widen(open[i].Layer, open[i].Model is null ? open[i].Bounds : view.Picture, view.Picture);
            if (open[i].Model is { } model)
            {
                (model.Place, model.Viewer) = (order, camera);
                model.Window = open[i].Clip is { } window ? ShareOf(window.Area, view.Picture) : null;
                canvas = CanvasAt(++order, canvas.Layer);
                continue;
            }
            if (open[i].Clip is { } clip) canvas.ClipTo(view.ToUnits(clip));
            else canvas.StopClipping();
            for (; next < parts.Count && parts[next].Batch == i; next++)
                parts[next].WriteTo(canvas.AddQuads(parts[next].Run.Texture, parts[next].Run.Count / 4), view);
        }
        for (var i = order + 1; i < canvases.Count; i++) CanvasAt(i, null);
    }

    /// <summary>Makes room in a layer, and those that it is a part of, for what lies at a place of the picture.</summary>
    private static void Widen(CanvasLayer? layer, Rect bounds, Rect picture)
    {
        var area = ShareOf(bounds, picture);
        for (; layer is not null; layer = layer.Outer) layer.Area = layer.Area == default ? area : layer.Area.Including(area);
    }

    private static Rect ShareOf(Rect bounds, Rect picture) =>
        new(bounds.X / picture.Width, bounds.Y / picture.Height, bounds.Width / picture.Width, bounds.Height / picture.Height);

    private Canvas CanvasAt(int order, CanvasLayer? layer)
    {
        if (order == canvases.Count)
        {
            var canvas = root.Add<Canvas>();
            (canvas.DrawOrder, canvas.Viewer) = (order, camera);
            canvases.Add(canvas);
        }
        canvases[order].Clear();
        (canvases[order].Layer, canvases[order].Softness) = (layer, 0);
        return canvases[order];
    }

    private struct OpenBatch(Texture? texture, CanvasClip? clip, CanvasLayer? layer, ModelWidget? model, Rect bounds, float softness = 0)
    {
        public readonly Texture? Texture = texture;
        public readonly CanvasClip? Clip = clip;
        public readonly CanvasLayer? Layer = layer;
        public readonly ModelWidget? Model = model;

        /// <summary>Above 0 it stands for no pictures, but for <see cref="Widget.Softens"/>.</summary>
        public readonly float Softness = softness;
        public Rect Bounds = bounds;
    }

    private readonly record struct Part(int Batch, int Sequence, WidgetGeometry Geometry, WidgetGeometry.Run Run, WidgetPose Pose, bool Snaps)
    {
        /// <summary>A widget at rest lies on whole pixels: a picture with each of its edges, a text as one.</summary>
        public void WriteTo(Span<CanvasVertex> target, in WidgetView view)
        {
            var source = Geometry.VerticesOf(Run);
            var pose = Snaps && Geometry.MovesAsOne ? Pose with { Middle = Round(Pose.Middle) } : Pose;
            var snapsEdges = Snaps && !Geometry.MovesAsOne;
            for (var i = 0; i < source.Length; i++)
            {
                var position = pose.Apply(source[i].Position);
                target[i] = source[i] with { Position = view.ToUnits(snapsEdges ? Round(position) : position), Style = Geometry.Style };
            }
        }

        private static Vector2 Round(Vector2 v) => new(MathF.Floor(v.X + 0.5f), MathF.Floor(v.Y + 0.5f));
    }
}

/// <summary>Where a widget's middle and its axes of one unit lie in the picture.</summary>
internal readonly record struct WidgetPose(Vector2 Middle, Vector2 X, Vector2 Y)
{
    public bool IsUpright => MathF.Abs(X.Y) < 1e-4f && MathF.Abs(Y.X) < 1e-4f;

    public Vector2 Apply(Vector2 local) => Middle + X * local.X + Y * local.Y;

    public Rect BoxOf(ReadOnlySpan<CanvasVertex> vertices)
    {
        var (min, max) = (new Vector2(float.PositiveInfinity), new Vector2(float.NegativeInfinity));
        foreach (ref readonly var vertex in vertices)
        {
            var place = Apply(vertex.Position);
            (min, max) = (Vector2.Min(min, place), Vector2.Max(max, place));
        }
        return new Rect(min.X, min.Y, max.X - min.X, max.Y - min.Y);
    }
}

namespace Ostrelle.Engine;

/// <summary>Shows a tree of widgets and gives them the touches that fall on them. It sits beside a <see cref="Camera"/>.</summary>
public sealed partial class WidgetCamera : Component
{
    private WidgetPainter painter = null!;
    private int builtAt;

    /// <summary>Pixels that a touch travels before it counts as a drag.</summary>
    [Markup("drag")] public float DragThreshold { get; set; } = 8;

    /// <summary>Pixels that a touch behind all widgets may travel and still be a tap.</summary>
    [Markup("tap")] public float TapThreshold { get; set; } = 8;

    /// <summary>The camera in use: the last one switched on of those that draw onto the screen.</summary>
    public static WidgetCamera? Current
    {
        get
        {
            for (var i = WidgetSystem.Cameras.Count - 1; i >= 0; i--)
                if (!WidgetSystem.Cameras[i].Camera.Target) return WidgetSystem.Cameras[i];
            return null;
        }
    }

    /// <summary>Gets the messages of touches that begin on no widget.</summary>
    public static SceneObject? FallThrough { get; set; }

    /// <summary>The touchable object under the pointer, or none.</summary>
    public static SceneObject? Hovered { get; private set; }

    /// <summary>The object that was pressed last and so gets what is typed.</summary>
    public static SceneObject? Selected { get; private set; }

    /// <summary>Where the last touch or click was, in pixels.</summary>
    public static Vector2 LastEventPosition { get; internal set; }

    /// <summary>Where the last touch went down, in pixels.</summary>
    public static Vector2 LastPressPosition { get; internal set; }

    public WidgetRoot Root { get; private set; } = null!;

    public Camera Camera { get; private set; } = null!;

    /// <summary>The frontmost touchable object at a place on the screen, or none.</summary>
    public static SceneObject? ObjectAt(Vector2 pixel)
    {
        SceneObject? found = null;
        var depth = int.MinValue;
        foreach (var camera in WidgetSystem.Cameras)
            if (!camera.Camera.Target && camera.Camera.Depth >= depth && WidgetHits.Find(camera, pixel) is { } hit)
                (found, depth) = (hit, camera.Camera.Depth);
        return found;
    }

    /// <summary>Whether a touch on the middle of a widget would go to something that lies over it.</summary>
    public static bool IsCovered(SceneObject widget)
    {
        if (MiddleOf(widget) is not { } middle || ObjectAt(middle) is not { } taker) return false;

        // While a panel comes into view it takes the touches on what it holds.
        for (var o = widget; o is not null; o = o.Parent)
            if (o == taker) return false;
        return true;
    }

    /// <summary>Whether a click on the middle of a widget would be its own.</summary>
    public static bool IsWithinReach(SceneObject widget) =>
        MiddleOf(widget) is { } middle && middle.X >= 0 && middle.Y >= 0 && middle.X <= Screen.Width && middle.Y <= Screen.Height && ObjectAt(middle) == widget;

    /// <summary>Does what a click on the middle of a widget would, also where that is nothing.</summary>
    public static void Click(SceneObject widget)
    {
        if (!IsWithinReach(widget) || Caution.Voids(widget)) return;
        LastPressPosition = LastEventPosition = MiddleOf(widget)!.Value;
        widget.Send("OnPress", true);
        if (!widget) return;
        widget.Send("OnPress", false);
        // The press may have opened a screen over it.
        if (widget && IsWithinReach(widget)) widget.Send("OnClick");
    }

    /// <summary>Gives an object what is typed from now on; none takes it from all.</summary>
    public static void Select(SceneObject? o)
    {
        if (o == Selected) return;
        var before = Selected;
        Selected = o ? o : null;
        if (before) before.Send("OnSelect", false);
        if (Selected) Selected.Send("OnSelect", true);
    }

    internal void Refresh()
    {
        if (builtAt == WidgetSystem.Changes) return;
        builtAt = WidgetSystem.Changes;
        painter.Paint(Root.Widgets.Nodes, new WidgetView(Camera));
    }

    /// <summary>In pixels; none for what takes no touches.</summary>
    private static Vector2? MiddleOf(SceneObject widget)
    {
        if (widget.GetInParents<WidgetRoot>() is not { } root || widget.Get<BoxCollider>() is not { } collider) return null;
        var camera = WidgetSystem.Cameras.Find(camera => camera.Root == root && !camera.Camera.Target);
        return camera ? new WidgetView(camera.Camera).ToPixels(collider.Transform.ToWorld(collider.Center)) : null;
    }

    protected override void OnWake()
    {
        if (Transform is not WidgetTransform)
        {
            Log.Error($"'{Object.Path}' shows no widgets: it stands in the 3D world.");
            Enabled = false;
            return;
        }
        Camera = Object.GetOrAdd<Camera>();
        Root = GetInParents<WidgetRoot>() is { } root ? root : Object.GetOrAdd<WidgetRoot>();
        Camera.IsOrthographic = true;
        (Camera.Near, Camera.Far, Camera.HasFog) = (-4000, 4000, false);
        // What stands in the 3D world is not the widgets' business; canvases know their camera.
        if (Object.Layer != Layers.Default) Camera.Layers = 1 << Object.Layer;
        Root.FollowScreen();
        Camera.OrthographicSize = Root.Area.Size.Y / 2;
        painter = new WidgetPainter(Root.Object, Camera);
        PointerEvents.Widgets ??= new WidgetPointer(isBehindWidgets: false);
        PointerEvents.FallThrough ??= new WidgetPointer(isBehindWidgets: true);
    }

    protected override void OnSwitchedOn() => WidgetSystem.Cameras.Add(this);

    protected override void OnSwitchedOff() => WidgetSystem.Cameras.Remove(this);
}

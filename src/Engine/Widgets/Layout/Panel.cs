namespace Ostrelle.Engine;

/// <summary>
/// Holds all widgets below it together: they stand at the panel's own depth, fade with it and can be cut off at its edges.
/// </summary>
[Element("panel")]
public sealed class Panel : Component
{
    [Authored] private float alpha = 1;
    [Authored] private int depth;
    [Authored] private bool clips;

    /// <summary>Multiplies the alpha of everything below.</summary>
    [Markup("alpha")] public float Alpha
    {
        get => alpha;
        set
        {
            if (alpha == value) return;
            alpha = value;
            WidgetSystem.MarkMoved();
        }
    }

    /// <summary>Among the widgets and panels of the panel above.</summary>
    [Markup("depth")] public int Depth
    {
        get => depth;
        set
        {
            if (depth == value) return;
            depth = value;
            WidgetSystem.MarkRearranged();
        }
    }

    /// <summary>Whether what reaches over the panel's edges is cut off, for the eye and for touches.</summary>
    [Markup("clip")] public bool Clips
    {
        get => clips;
        set
        {
            clips = value;
            WidgetSystem.MarkMoved();
        }
    }

    /// <summary>Whether anything below can be touched.</summary>
    [Markup("touch")] public bool TakesTouches { get; set; } = true;

    public float Width
    {
        get => Area.Size.X;
        set => Area.SizeRule = Area.SizeRule with { Width = new Extent(value) };
    }

    public float Height
    {
        get => Area.Size.Y;
        set => Area.SizeRule = Area.SizeRule with { Height = new Extent(value) };
    }

    public WidgetTransform Area => (WidgetTransform)Transform;

    /// <summary>The panel that holds this one.</summary>
    internal Panel? Outer { get; set; }

    /// <summary>The panel's alpha with those above it, as last drawn.</summary>
    internal float DrawnAlpha { get; private set; }

    /// <summary>What can be seen through this panel and those above it, in pixels, as last drawn; none is all.</summary>
    internal Rect? DrawnClip { get; private set; }

    /// <summary>Whether a widget has been laid out and is not cut off.</summary>
    public bool Shows(Widget widget) => widget.IsVisible;

    /// <summary>Works out what the panels above leave of this one.</summary>
    internal void Prepare(in WidgetView view)
    {
        DrawnAlpha = Math.Clamp(alpha, 0, 1) * (Outer ? Outer.DrawnAlpha : 1);
        DrawnClip = Outer ? Outer.DrawnClip : null;
        if (!clips) return;
        var own = view.BoxOf(Area).OnWholePixels();
        DrawnClip = DrawnClip is { } outer ? outer.Cut(own) : own;
    }

    protected override void OnSwitchedOn() => WidgetSystem.MarkRearranged();

    protected override void OnSwitchedOff() => WidgetSystem.MarkRearranged();
}

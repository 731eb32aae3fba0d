namespace Ostrelle.Engine;

/// <summary>
/// Holds all widgets below it together: they stand at the panel's own depth, fade with it and can be cut off at its edges.
/// </summary>
[Element("panel")]
public sealed class Panel : Component
{
    /// <summary>Up to here a panel counts as hidden.</summary>
    internal const float LeastAlpha = 0.01f;

    /// <summary>In seconds: some hands click twice where they mean once, and so slowly.</summary>
    public const double SlowDoubleClick = 0.5;

    /// <summary>Seconds for which a panel that has come into view takes no touches itself: the second half of a double click.</summary>
    private const double ArrivalTime = 0.25;

    /// <summary>The same in frames: on a machine that draws slowly the click from before the player saw the panel comes later than that.</summary>
    private const int ArrivalFrames = 3;

    [Authored] private float alpha = 1;
    [Authored] private int depth;
    [Authored] private bool clips;
    [Authored] private Border softEdges;

    private bool isArriving;
    private double arrivalTime;
    private double arrivedAt;
    private int arrivedIn;

    /// <summary>Where the press was that has it leave.</summary>
    private Vector2? leavingPress;
    private CanvasLayer? fading;

    /// <summary>Fades everything below as one picture.</summary>
    [Markup("alpha")]
    public float Alpha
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
    [Markup("depth")]
    public int Depth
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
    [Markup("clip")]
    public bool Clips
    {
        get => clips;
        set
        {
            clips = value;
            WidgetSystem.MarkMoved();
        }
    }

    /// <summary>The width over which what is cut off fades before each edge.</summary>
    [Markup("feather")]
    public Border SoftEdges
    {
        get => softEdges;
        set
        {
            if (softEdges == value) return;
            softEdges = value;
            WidgetSystem.MarkMoved();
        }
    }

    /// <summary>Whether anything below can be touched.</summary>
    [Markup("touch")] public bool TakesTouches { get; set; } = true;

    /// <summary>Seconds for which what costs something waits when the panel has gone: longer after one that is clicked through slowly.</summary>
    [Markup("pause-after")] public float PauseAfter { get; set; } = 0.5f;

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

    /// <summary>Whether anything of the panel can be seen, as last drawn.</summary>
    internal bool IsSeen { get; private set; }

    /// <summary>What the contents fade with, as last drawn: none while the panel and those above it are fully there.</summary>
    internal CanvasLayer? Layer { get; private set; }

    /// <summary>What can be seen through this panel and those above it, in pixels, as last drawn; none is all.</summary>
    internal CanvasClip? DrawnClip { get; private set; }

    /// <summary>
    /// To be called when the panel comes into view: from now on it hides what lies below from touches, however faint it still is.
    /// What it holds can be touched once the player has seen it.
    /// </summary>
    /// <param name="seconds">How long the player may be about to click on what stood there before.</param>
    public void Arrive(double seconds = ArrivalTime) => (isArriving, leavingPress, arrivedAt, arrivalTime) = (true, null, double.PositiveInfinity, seconds);

    /// <summary>
    /// To be called when the panel leaves: until it has gone it takes the touches on what lies below, and does nothing with them.
    /// </summary>
    public void Leave() => (isArriving, leavingPress, arrivedAt) = (true, WidgetCamera.LastPressPosition, double.PositiveInfinity);

    /// <summary>Whether an object is a panel that takes touches without doing anything: it has just come into view, or is on its way out.</summary>
    internal static bool IsArrivingAt(SceneObject? o) => o is not null && o && o.Get<Panel>() is { IsArriving: true };

    internal bool IsArriving => isArriving && (isArriving = Clock.PreciseRealTime < arrivedAt + arrivalTime || Clock.Frame < arrivedIn + ArrivalFrames);

    /// <summary>Works out what the panels above leave of this one.</summary>
    internal void Prepare(in WidgetView view)
    {
        IsSeen = alpha > LeastAlpha && (!Outer || Outer.IsSeen);
        if (IsSeen && leavingPress is null && double.IsPositiveInfinity(arrivedAt)) (arrivedAt, arrivedIn) = (Clock.PreciseRealTime, Clock.Frame);
        Layer = Outer ? Outer.Layer : null;
        if (alpha < 1)
        {
            fading ??= new CanvasLayer();
            (fading.Alpha, fading.Outer, fading.Area) = (Math.Max(alpha, 0), Layer, default);
            Layer = fading;
        }
        DrawnClip = Outer ? Outer.DrawnClip : null;
        if (!clips) return;
        var own = view.BoxOf(Area).OnWholePixels();
        DrawnClip = new CanvasClip(DrawnClip is { } outer ? outer.Area.Cut(own) : own, softEdges * view.PixelsPerUnit);
    }

    protected override void OnSwitchedOn() => WidgetSystem.MarkRearranged();

    protected override void OnSwitchedOff()
    {
        if (leavingPress is { } press) Caution.Begin(press, PauseAfter);
        (isArriving, leavingPress) = (false, null);
        WidgetSystem.MarkRearranged();
    }
}

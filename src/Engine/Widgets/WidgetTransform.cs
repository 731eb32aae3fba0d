namespace Ostrelle.Engine;

/// <summary>
/// The pose and size of a flat object of the user interface, in units of the screen's design height.
/// The object's origin is its middle. Its local position counts from where its <see cref="Anchor"/> puts it: at
/// zero it lies inside its parent, flush with that side or corner.
/// </summary>
public sealed class WidgetTransform : Transform
{
    [Authored] private Anchor anchor = Anchor.Center;
    [Authored] private WidgetSize sizeRule = WidgetSize.Content;

    private IWidgetContent? content;
    private Vector2 size;
    private Vector2 contentShift;
    private float shownZoom = 1;
    private bool isSizeStale = true;
    private bool isMeasuring;

    /// <summary>The side or corner of the parent that the object keeps to.</summary>
    [Markup("at")]
    public Anchor Anchor
    {
        get => anchor;
        set
        {
            anchor = value;
            MarkStale();
        }
    }

    /// <summary>How the size follows from numbers, the parent and the content.</summary>
    [Markup("size")]
    public WidgetSize SizeRule
    {
        get => sizeRule;
        set
        {
            if (sizeRule == value) return;
            sizeRule = value;
            MarkSizeStale();
        }
    }

    /// <summary>The present size; setting it replaces the rule by plain numbers.</summary>
    public Vector2 Size
    {
        get
        {
            if (isSizeStale) Measure();
            return size;
        }
        set => SizeRule = new WidgetSize(value.X, value.Y);
    }

    /// <summary>The rectangle in the world, whatever its rotation.</summary>
    public Bounds WorldBounds
    {
        get
        {
            var x = DirectionToWorld(Vector3.UnitX) * (Size.X * Scale.X);
            var y = DirectionToWorld(Vector3.UnitY) * (Size.Y * Scale.Y);
            return new Bounds(Position, Vector3.Abs(x) + Vector3.Abs(y));
        }
    }

    /// <summary>How much larger or smaller the object shows than it is placed, with all below it: under a finger, or on its way in.</summary>
    internal float ShownZoom
    {
        get => shownZoom;
        set
        {
            shownZoom = value;
            MarkStale();
        }
    }

    private protected override float Zoom => shownZoom;

    /// <summary>The bounds without their depth.</summary>
    internal Rect WorldBox
    {
        get
        {
            var bounds = WorldBounds;
            return new Rect(bounds.Min.X, bounds.Min.Y, bounds.Size.X, bounds.Size.Y);
        }
    }

    /// <summary>Moves all children by as much, as scrolling does.</summary>
    internal Vector2 ContentShift
    {
        get => contentShift;
        set
        {
            if (contentShift == value) return;
            contentShift = value;
            var children = Object.Children;
            for (var i = 0; i < children.Count; i++) children[i].Transform.MarkStale();
        }
    }

    /// <summary>The middle of the object, from that of its parent.</summary>
    internal Vector2 PlaceInParent
    {
        get
        {
            var place = Origin + LocalPosition;
            return new Vector2(place.X, place.Y);
        }
    }

    /// <summary>The grid or table that places the children, if one does.</summary>
    internal Arrangement? Arrangement { get; set; }

    /// <summary>What lends the object its size where the rule asks for the content's.</summary>
    private IWidgetContent? Content => content ??= Object.Get<IWidgetContent>();

    /// <summary>Where the local position counts from, in the parent's units.</summary>
    private protected override Vector3 Origin
    {
        get
        {
            if (Parent is not WidgetTransform parent) return Vector3.Zero;
            if (parent.Arrangement is { } arrangement) return new Vector3(arrangement.ChildOrigin + parent.contentShift, 0);
            if (anchor == Anchor.Center) return new Vector3(parent.contentShift, 0);
            var room = parent.Size - Size;
            return new Vector3(parent.contentShift + new Vector2(anchor.X - 0.5f, anchor.Y - 0.5f) * room, 0);
        }
    }

    /// <summary>To be called when the content has grown or shrunk.</summary>
    internal void OnContentChanged()
    {
        if (sizeRule.Width.IsContent || sizeRule.Height.IsContent) MarkSizeStale();
    }

    /// <summary>
    /// The children stand anew. Who depends on the size hears of it only when that has changed: tables inside each other would
    /// have each other begin again for ever.
    /// </summary>
    internal void OnContentPlaced()
    {
        var before = size;
        if (!isSizeStale) Measure();
        if (isSizeStale || size != before) MarkSizeStale();
        var children = Object.Children;
        for (var i = 0; i < children.Count; i++) children[i].Transform.MarkStale();
    }

    internal void MarkSizeStale()
    {
        MarkStale();
        if (isSizeStale) return;
        isSizeStale = true;
        var children = Object.Children;
        for (var i = 0; i < children.Count; i++)
            if (children[i].Transform is not WidgetTransform child) continue;
            else if (child.FollowsParent) child.MarkSizeStale();
            else if (Arrangement is not null) child.MarkStale();
        TellArrangement();
    }

    internal override void OnParentChanged()
    {
        if (Parent is WidgetTransform parent) TakeLayer(parent.Object.Layer);
        MarkSizeStale();
        MarkRearranged();
    }

    internal override void OnHierarchyReady()
    {
        if (Object.Active) MarkRearranged();
    }

    internal override void OnSiblingsChanged() => MarkRearranged();

    protected override void OnSwitchedOn() => MarkRearranged();

    protected override void OnSwitchedOff() => MarkRearranged();

    private void MarkRearranged()
    {
        WidgetSystem.MarkRearranged();
        TellArrangement();
    }

    /// <summary>Widgets without a layer of their own are seen by the camera that sees their parent.</summary>
    private void TakeLayer(int layer)
    {
        if (Object.Layer != Layers.Default) return;
        Object.Layer = layer;
        foreach (var child in Object.Children)
            if (child.Transform is WidgetTransform widget) widget.TakeLayer(layer);
    }

    private void TellArrangement()
    {
        if (Parent is WidgetTransform { Arrangement: { } arrangement }) arrangement.OnChildrenChanged();
    }

    private protected override void OnStale()
    {
        if (Object.Active) WidgetSystem.MarkMoved();
    }

    private bool FollowsParent => anchor != Anchor.Center || TakesShare;

    private bool TakesShare => sizeRule.Width.Share != 0 || sizeRule.Height.Share != 0;

    private void Measure()
    {
        if (isMeasuring) return;
        isMeasuring = true;
        // A parent as large as its content asks back, and would hear the size from before.
        var room = TakesShare && Parent is WidgetTransform parent ? parent.Size : Vector2.Zero;
        size = new Vector2(sizeRule.Width.Of(room.X, 0), sizeRule.Height.Of(room.Y, 0));
        if ((sizeRule.Width.IsContent || sizeRule.Height.IsContent) && Content is not null)
        {
            var content = Content.Measure(new Vector2(sizeRule.Width.IsContent ? 0 : size.X, sizeRule.Height.IsContent ? 0 : size.Y));
            size = new Vector2(sizeRule.Width.Of(room.X, content.X), sizeRule.Height.Of(room.Y, content.Y));
        }
        isSizeStale = false;
        isMeasuring = false;
    }
}

namespace Ostrelle.Engine;

/// <summary>
/// Something flat that is drawn: a text, a picture, a bar. Widgets are drawn in order of their depth, which adds up
/// from the parents down; equal ones in the order of the tree, children above their parents.
/// </summary>
public abstract partial class Widget : Component, IWidgetContent
{
    [Authored] private Color color = Color.White;
    [Authored] private int depth;
    [Authored] private bool isGrey;

    [Markup("color")]
    public Color Color
    {
        get => color;
        set
        {
            if (color == value) return;
            color = value;
            MarkChanged();
        }
    }

    [Markup("alpha")]
    public float Alpha
    {
        get => color.A;
        set => Color = color.WithAlpha(value);
    }

    /// <summary>For an opaque picture. While it covers the whole screen, the world behind it isn't drawn.</summary>
    [Markup("hides-world")] public bool HidesWorld { get; set; }

    /// <summary>Has everything behind it be out of focus, all over the screen, as far as the widget's panel has come in.</summary>
    [Markup("softens")] public bool Softens { get; set; }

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

    /// <summary>Shows pictures without their colours, for what is locked or switched off.</summary>
    [Markup("grey")]
    public bool IsGrey
    {
        get => isGrey;
        set
        {
            if (isGrey == value) return;
            isGrey = value;
            MarkChanged();
        }
    }

    /// <summary>Added to the depth of the widgets above in the tree; the greater is drawn later and touched first.</summary>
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

    /// <summary>The rectangle in the world, whatever the rotation.</summary>
    public Bounds Bounds => Area.WorldBounds;

    public WidgetTransform Area => (WidgetTransform)Transform;

    /// <summary>Whether touches land on the widget: it then has a box collider of its size.</summary>
    [Markup("hit")]
    public bool TakesTouches
    {
        get => Get<BoxCollider>() is { Enabled: true };
        set
        {
            if (value) FitCollider();
            else if (Get<BoxCollider>() is { } collider) collider.Enabled = false;
        }
    }

    /// <summary>Gives the object a box collider that follows the widget's size.</summary>
    public BoxCollider FitCollider()
    {
        var collider = Object.GetOrAdd<WidgetCollider>();
        collider.Enabled = true;
        return collider;
    }

    /// <summary>From now on the widget is as large as its picture or text.</summary>
    public void SizeToContent() => Area.SizeRule = WidgetSize.Content;

    /// <summary>Its own size, for widgets without a given one.</summary>
    protected internal virtual Vector2 Measure(Vector2 room) => Vector2.Zero;

    /// <summary>Draws into the widget's own space, whose origin is the middle. Called only after a change.</summary>
    protected internal abstract void Draw(WidgetGeometry geometry);

    Vector2 IWidgetContent.Measure(Vector2 room) => Measure(room);

    protected override void OnSwitchedOn() => WidgetSystem.MarkRearranged();

    protected override void OnSwitchedOff()
    {
        isLaidOut = false;
        WidgetSystem.MarkRearranged();
    }

    /// <summary>To be called when the widget looks different from now on.</summary>
    protected void MarkChanged()
    {
        isStale = true;
        if (IsOn) WidgetSystem.MarkMoved();
    }

    /// <summary>To be called when its own size may have changed with its look.</summary>
    protected void MarkContentChanged()
    {
        MarkChanged();
        Area.OnContentChanged();
    }
}

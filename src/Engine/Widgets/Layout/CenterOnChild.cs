namespace Ostrelle.Engine;

/// <summary>
/// On a grid inside a scroll view: when the view is let go it glides on until a child stands in its middle.
/// </summary>
public sealed class CenterOnChild : Component
{
    private const float Rate = 9;

    private ScrollView? view;
    private SceneObject? target;

    /// <summary>The child in the middle, or on its way there.</summary>
    public SceneObject? Centered { get; private set; }

    /// <summary>Raised with a child as soon as it is on its way to the middle.</summary>
    public readonly Signal<SceneObject> ChildCentered = new();

    /// <summary>Raised when the child has arrived.</summary>
    public readonly Signal Finished = new();

    /// <summary>Brings an object below the scroll view to its middle.</summary>
    public void CenterOn(SceneObject child)
    {
        if (!child) return;
        target = child;
        if (Centered == child) return;
        Centered = child;
        ChildCentered.Raise(child);
    }

    /// <summary>Brings the child that is nearest to the middle there.</summary>
    public void Recenter()
    {
        SceneObject? nearest = null;
        var least = float.PositiveInfinity;
        foreach (var child in Object.Children)
            if (child.Active && WayTo(child).Length() is var distance && distance < least)
                (nearest, least) = (child, distance);
        if (nearest) CenterOn(nearest);
    }

    protected override void OnBegin()
    {
        view = GetInParents<ScrollView>();
        if (!view)
        {
            Log.Warning($"'{Object.Path}' has no scroll view to centre its children in.");
            return;
        }
        view.HasMomentum = false;
        view.DragStarted.Add(OnDragStarted);
        view.DragEnded.Add(Recenter);
        Recenter();
    }

    protected override void OnFrame()
    {
        if (!target || !view) return;
        var way = WayTo(target);
        if (way.Length() < 0.5f)
        {
            view.MoveBy(way);
            target = null;
            Finished.Raise();
        }
        else view.MoveBy(way * (1 - MathF.Exp(-Rate * Clock.RealDelta)));
    }

    private void OnDragStarted() => target = null;

    /// <summary>How far the content must move to bring an object to the middle.</summary>
    private Vector2 WayTo(SceneObject child)
    {
        if (!view) return Vector2.Zero;
        var place = view.Transform.ToLocal(child.Transform.Position);
        return new Vector2(view.IsHorizontal ? -place.X : 0, view.IsVertical ? -place.Y : 0);
    }
}

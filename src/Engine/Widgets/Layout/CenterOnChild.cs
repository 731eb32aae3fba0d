namespace Ostrelle.Engine;

/// <summary>
/// On a grid inside a scroll view: when the view is let go it glides on until a child stands in its middle.
/// Where <see cref="ShowsSeveral"/> is set the children are chosen by <see cref="CenterOn"/> alone.
/// </summary>
public sealed class CenterOnChild : Component
{
    private const float Strength = 9;

    private ScrollView? view;
    private SceneObject? target;
    [Authored] private bool showsSeveral;

    /// <summary>
    /// For a view with room for several: the list keeps to the view's ends, and a drag only looks round. The child that was
    /// centred last comes as near to the middle as the ends allow.
    /// </summary>
    public bool ShowsSeveral
    {
        get => showsSeveral;
        set
        {
            showsSeveral = value;
            SetUpView();
        }
    }

    /// <summary>The child in the middle, or on its way there.</summary>
    public SceneObject? Centered { get; private set; }

    /// <summary>Raised with a child as soon as it is on its way to the middle.</summary>
    public readonly Signal<SceneObject> ChildCentered = new();

    /// <summary>Raised when the child has arrived.</summary>
    public readonly Signal Finished = new();

    /// <summary>Lets an object below the scroll view glide to its middle.</summary>
    public void CenterOn(SceneObject child)
    {
        if (!child) return;
        target = child;
        Glide();
        if (Centered == child) return;
        Centered = child;
        ChildCentered.Raise(child);
    }

    /// <summary>
    /// Puts the child that is on its way to the middle there at once; without one, the nearest glides there. Before the first frame nothing
    /// has a place yet: then it happens by itself.
    /// </summary>
    public void Recenter()
    {
        if (!view) return;
        if (target)
        {
            view.MoveBy(view.Hold(view.Offset + WayTo(target)) - view.Offset);
            Glide();
        }
        else if (Nearest(Vector2.Zero) is { } nearest) CenterOn(nearest);
    }

    protected override void OnBegin()
    {
        view = GetInParents<ScrollView>();
        if (!view)
        {
            Log.Warning($"'{Object.Path}' has no scroll view to centre its children in.");
            return;
        }
        SetUpView();
        view.DragStarted.Add(OnDragStarted);
        view.DragEnded.Add(OnDragEnded);
        view.Stopped.Add(OnStopped);
        Screen.ShapeChanged.Add(StayCentered);
        Recenter();
    }

    protected override void OnSwitchedOn()
    {
        if (view) Recenter();
    }

    protected override void OnSwitchedOff() => target = null;

    /// <summary>The way is measured anew in each frame, since the children may still be on their way to their places.</summary>
    protected override void OnFrame() => Glide();

    private void SetUpView()
    {
        if (view) (view.HasMomentum, view.EndsInTheMiddle) = (showsSeveral, !showsSeveral);
    }

    /// <summary>The view has another size.</summary>
    private void StayCentered()
    {
        if (!IsOn || !Centered) return;
        target = Centered;
        Recenter();
    }

    private void Glide()
    {
        if (target && view) view.GlideTo(view.Offset + WayTo(target), Strength);
    }

    /// <summary>Code may have moved the view at rest: what counts is the child that the player drags away.</summary>
    private void OnDragStarted()
    {
        if (!target && !showsSeveral) Centered = Nearest(Vector2.Zero);
        target = null;
    }

    private void OnDragEnded()
    {
        if (IsOn && !showsSeveral && Nearest(view!.Throw) is { } next) CenterOn(next);
    }

    private void OnStopped()
    {
        if (!target) return;
        target = null;
        Finished.Raise();
    }

    /// <summary>The child nearest to the middle after a further way of the content.</summary>
    private SceneObject? Nearest(Vector2 further)
    {
        SceneObject? nearest = null;
        var least = float.PositiveInfinity;
        foreach (var child in Object.Children)
            if (child.Active && (WayTo(child) - further).Length() is var distance && distance < least)
                (nearest, least) = (child, distance);
        return nearest;
    }

    /// <summary>How far the content must move to bring an object to the middle.</summary>
    private Vector2 WayTo(SceneObject child)
    {
        if (!view) return Vector2.Zero;
        var place = view.Transform.ToLocal(child.Transform.Position);
        return new Vector2(view.IsHorizontal ? -place.X : 0, view.IsVertical ? -place.Y : 0);
    }
}

namespace Ostrelle.Engine;

/// <summary>
/// Tells code what the pointer does to one object. Components of the object can also hear it themselves, as the
/// messages "OnPress(bool)", "OnClick", "OnDoubleClick", "OnDragStart", "OnDrag(Vector2)", "OnDragEnd",
/// "OnDragOver(SceneObject)", "OnDragOut(SceneObject)", "OnDrop(SceneObject)", "OnHover(bool)", "OnScroll(float)"
/// and "OnSelect(bool)".
/// </summary>
public sealed class EventListener : Component
{
    /// <summary>Seconds from a click to its late announcement, so that the button can be seen going down.</summary>
    [Markup("delay")] public float ClickDelay { get; set; } = 0.1f;

    public readonly Signal<SceneObject, bool> Pressed = new();

    /// <summary>At once on a click.</summary>
    public readonly Signal<SceneObject> Clicked = new();

    /// <summary>After <see cref="ClickDelay"/> in real time.</summary>
    public readonly Signal<SceneObject> ClickedLate = new();

    public readonly Signal<SceneObject> DoubleClicked = new();

    public readonly Signal<SceneObject> DragStarted = new();

    /// <summary>With the way since the last frame in pixels, y up.</summary>
    public readonly Signal<SceneObject, Vector2> Dragged = new();

    public readonly Signal<SceneObject> DragEnded = new();

    /// <summary>A dragged object came over this one; the second value is the dragged object.</summary>
    public readonly Signal<SceneObject, SceneObject> DraggedOver = new();

    public readonly Signal<SceneObject, SceneObject> DraggedOut = new();

    public readonly Signal<SceneObject, SceneObject> Dropped = new();

    public readonly Signal<SceneObject, bool> Hovered = new();

    public readonly Signal<SceneObject, float> Scrolled = new();

    public readonly Signal<SceneObject, bool> Selected = new();

    /// <summary>The object's listener, made at the first call.</summary>
    public static EventListener Of(SceneObject o) => o.GetOrAdd<EventListener>();

    public static EventListener Of(Component component) => Of(component.Object);

    private void OnPress(bool down) => Pressed.Raise(Object, down);

    private void OnClick()
    {
        Clicked.Raise(Object);
        if (ClickedLate.HasSubscribers && Object.Active) StartRoutine(AnnounceLate());
    }

    private System.Collections.IEnumerator AnnounceLate()
    {
        yield return Wait.RealSeconds(ClickDelay);
        ClickedLate.Raise(Object);
    }

    private void OnDoubleClick() => DoubleClicked.Raise(Object);

    private void OnDragStart() => DragStarted.Raise(Object);

    private void OnDrag(Vector2 way) => Dragged.Raise(Object, way);

    private void OnDragEnd() => DragEnded.Raise(Object);

    private void OnDragOver(SceneObject dragged) => DraggedOver.Raise(Object, dragged);

    private void OnDragOut(SceneObject dragged) => DraggedOut.Raise(Object, dragged);

    private void OnDrop(SceneObject dragged) => Dropped.Raise(Object, dragged);

    private void OnHover(bool over) => Hovered.Raise(Object, over);

    private void OnScroll(float wheel) => Scrolled.Raise(Object, wheel);

    private void OnSelect(bool selected) => Selected.Raise(Object, selected);
}

namespace Ostrelle.Game;

/// <summary>
/// Touches that begin on no widget belong to the world behind the screens: the map, the avatar. This component receives
/// them from the widget camera and tells everybody.
/// </summary>
public sealed class UserInput : Component
{
    public static readonly Signal<bool> OnHoverEvent = new();
    public static readonly Signal OnPressEvent = new();

    /// <summary>Raised once the drag state has been cleared.</summary>
    public static readonly Signal OnReleaseEvent = new();
    public static readonly Signal<bool> OnSelectEvent = new();
    public static readonly Signal OnClickEvent = new();
    public static readonly Signal OnDoubleClickEvent = new();

    /// <summary>With the way since the last step in pixels, y up.</summary>
    public static readonly Signal<Vector2> OnDragEvent = new();
    public static readonly Signal<SceneObject> OnDropEvent = new();
    public static readonly Signal<string> OnInputEvent = new();
    public static readonly Signal<bool> OnToolTipEvent = new();
    public static readonly Signal<float> OnScrollEvent = new();
    public static readonly Signal<Key> OnKeyEvent = new();

    private static UserInput _instance;

    private bool _isDown;
    private bool _isDrag;
    private Vector2 _deltaPosition;

    public static UserInput Instance => _instance ? _instance : null;

    public static bool IsDown => _instance && _instance._isDown;

    /// <summary>The touch has become a drag and is not over yet.</summary>
    public static bool IsDrag => _instance && _instance._isDrag;

    public static Vector2 DeltaPosition => _instance ? _instance._deltaPosition : Vector2.Zero;

    /// <summary>Where a finger is on the screen, by its place among the present touches.</summary>
    public static Vector2 GetPosition(int fingerID) => Input.Touches.Count == 0 ? Vector2.Zero : Input.Touches[fingerID].Position;

    protected override void OnWake()
    {
        if (!_instance) _instance = this;
        WidgetCamera.FallThrough = Object;
    }

    private void OnPress(bool down)
    {
        _isDown = down;
        if (down)
        {
            OnPressEvent.Raise();
            return;
        }
        EndDrag();
        OnReleaseEvent.Raise();
    }

    private void OnDrag(Vector2 delta)
    {
        (_deltaPosition, _isDrag) = (delta, true);
        OnDragEvent.Raise(delta);
    }

    private void OnDrop(SceneObject target)
    {
        EndDrag();
        OnDropEvent.Raise(target);
    }

    private void OnHover(bool over) => OnHoverEvent.Raise(over);

    private void OnSelect(bool selected) => OnSelectEvent.Raise(selected);

    private void OnClick() => OnClickEvent.Raise();

    private void OnDoubleClick() => OnDoubleClickEvent.Raise();

    private void OnInput(string text) => OnInputEvent.Raise(text);

    private void OnTooltip(bool shown) => OnToolTipEvent.Raise(shown);

    private void OnScroll(float wheel) => OnScrollEvent.Raise(wheel);

    private void OnKey(Key key) => OnKeyEvent.Raise(key);

    private void EndDrag() => (_deltaPosition, _isDrag) = (Vector2.Zero, false);
}

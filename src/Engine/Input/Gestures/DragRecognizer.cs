namespace Ostrelle.Engine;

/// <summary>Calls <see cref="OnDrag"/> in every frame in which the first finger moves, with the way in pixels.</summary>
public abstract class DragRecognizer : Component
{
    private Vector2 last;

    protected virtual void OnDrag(Vector2 way) { }

    protected override void OnFrame()
    {
        if (Input.Touches.Count == 0) return;
        var touch = Input.Touches[0];
        if (touch.Phase == TouchPhase.Moved) OnDrag(touch.Position - last);
        last = touch.Position;
    }
}

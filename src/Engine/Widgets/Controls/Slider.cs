namespace Ostrelle.Engine;

/// <summary>A bar that the player sets, by a press anywhere on it or by pulling its thumb.</summary>
[Element("slider", With = [typeof(SpriteWidget), typeof(WidgetCollider)])]
public sealed class Slider : ProgressBar
{
    /// <summary>Stands where the value is; the child named "Thumb" if none is given.</summary>
    [Optional] public Widget? Thumb;

    protected override void OnWake()
    {
        Object.GetOrAdd<WidgetCollider>();
        if (!Thumb && Object.Find("Thumb") is { } thumb) Thumb = thumb.Get<Widget>();
        base.OnWake();
    }

    private protected override SpriteWidget? FindBar() => base.FindBar() is { } bar && bar != Thumb ? bar : null;

    private protected override void Show()
    {
        base.Show();
        if (Thumb) Thumb.Area.Anchor = new Anchor(Value, 0.5f);
    }

    private void OnPress(bool down)
    {
        if (down) SetAt(WidgetCamera.LastPressPosition);
    }

    private void OnDrag(Vector2 way) => SetAt(WidgetCamera.LastEventPosition);

    private void SetAt(Vector2 pixel)
    {
        if (!IsOn || WidgetCamera.Current is not { } camera || Transform is not WidgetTransform area) return;
        var place = area.ToLocal(camera.Camera.ScreenToWorld(new Vector3(pixel, 0))).X;
        // The thumb lies inside the bar at both ends.
        var way = area.Size.X - (Thumb ? Thumb.Width : 0);
        if (way > 0) Value = place / way + 0.5f;
    }
}

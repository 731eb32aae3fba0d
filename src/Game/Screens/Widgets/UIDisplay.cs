namespace Ostrelle.Game;

/// <summary>The size of the screen in units of the user interface. It follows when the window changes its shape.</summary>
public sealed class UIDisplay : Component
{
    public WidgetRoot root;

    /// <summary>Units for a pixel.</summary>
    public static float ScreenAspectRatio { get; private set; } = 1;

    public static float ScreenWidth { get; private set; }

    public static float ScreenHeight { get; private set; }

    /// <summary>Where the last touch was, from the middle of the screen.</summary>
    public static Vector2 GetLastTouchPositionInUISpace() =>
        WidgetCamera.LastEventPosition * ScreenAspectRatio - new Vector2(ScreenWidth, ScreenHeight) * 0.5f;

    /// <summary>The way from the middle of the screen as it would be if nothing above the object were scaled.</summary>
    public static Vector3 GetPositionInUISpace(Transform transform)
    {
        var way = Vector3.Zero;
        for (; transform.Parent is { } parent; transform = parent) way += parent.ToLocal(transform.Position);
        return way + transform.LocalPosition;
    }

    protected override void OnBegin() => Measure();

    protected override void OnFrame() => Measure();

    private void Measure()
    {
        ScreenAspectRatio = root.Area.Size.Y / Screen.Height;
        ScreenWidth = MathF.Ceiling(ScreenAspectRatio * Screen.Width);
        ScreenHeight = MathF.Ceiling(ScreenAspectRatio * Screen.Height);
    }
}

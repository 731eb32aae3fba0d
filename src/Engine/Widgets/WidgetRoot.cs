namespace Ostrelle.Engine;

/// <summary>
/// The top of a tree of widgets. It is as high as the design and as wide as the screen's shape makes it; its middle is
/// the middle of the screen. Wide screens are never slimmer than 16:9 in units: a squarer monitor has more height instead, so that
/// what stands side by side fits on all of them.
/// </summary>
public sealed class WidgetRoot : Component
{
    private const float MonitorShape = 16f / 9;

    private readonly WidgetOrder order = new();
    private Camera? camera;

    /// <summary>The height of the design in units, whatever the window's size.</summary>
    [Markup("height")] public float ActiveHeight { get; set; } = 1536;

    public float Width => Area.Size.X;

    public WidgetTransform Area => (WidgetTransform)Transform;

    /// <summary>The widgets below from back to front.</summary>
    internal WidgetOrder Widgets
    {
        get
        {
            order.Update(Object);
            return order;
        }
    }

    /// <summary>Makes a root with a camera of its own, drawn above the cameras of lower depth.</summary>
    public static WidgetRoot Create(string name = "[UI]", int depth = 10)
    {
        var o = new SceneObject(name, widget: true) { Layer = Layers.Number("UI") };
        o.Add<Camera>(c => (c.Depth, c.Clear) = (depth, ClearMode.DepthOnly));
        var root = o.Add<WidgetRoot>();
        o.Add<WidgetCamera>();
        return root;
    }

    /// <summary>Takes the size of the camera's picture.</summary>
    public void FollowScreen()
    {
        if (!camera) camera = GetInChildren<Camera>();
        if (!camera) return;
        var height = ActiveHeight * (Screen.IsWideShape(camera.Aspect) ? MathF.Max(1, MonitorShape / camera.Aspect) : 1);
        var size = new Vector2(height * camera.Aspect, height);
        if (Area.Size == size) return;
        Area.Size = size;
        camera.OrthographicSize = height / 2;
    }

    protected override void OnWake() => FollowScreen();
}

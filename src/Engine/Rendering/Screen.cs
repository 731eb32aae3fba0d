namespace Ostrelle.Engine;

/// <summary>The picture of the game, in pixels; a window of a shape that no screen is made for shows it centred.</summary>
public static class Screen
{
    /// <summary>From this shape on, as width by height, there is room for things side by side.</summary>
    private const float WideFrom = 1.2f;

    /// <summary>Raised before a frame when the window's shape has changed: what code has placed once is to be placed anew.</summary>
    public static readonly Signal ShapeChanged = new();

    private static float knownShape;

    public static int Width { get; set; } = 1080;

    public static int Height { get; set; } = 1920;

    public static Vector2 Size => new(Width, Height);

    public static bool IsWide => IsWideShape((float)Width / Height);

    /// <summary>Dots per inch, 0 when the device does not tell.</summary>
    public static float Density { get; set; }

    internal static bool IsWideShape(float aspect) => aspect >= WideFrom;

    /// <summary>Whoever hears of a new shape finds all widgets where they belong in it, and so does the frame that begins.</summary>
    internal static void FollowShape()
    {
        var shape = (float)Width / Height;
        if (shape == knownShape) return;
        knownShape = shape;
        foreach (var layout in Scenes.FindAll<WideLayout>(includeInactive: true)) layout.Follow();
        WidgetSystem.Place();
        ShapeChanged.Raise();
        WidgetSystem.Place();
    }
}

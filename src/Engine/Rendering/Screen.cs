namespace Ostrelle.Engine;

/// <summary>The upright picture of the game, in pixels; a wider window shows it centred.</summary>
public static class Screen
{
    public static int Width { get; set; } = 1080;

    public static int Height { get; set; } = 1920;

    public static Vector2 Size => new(Width, Height);

    /// <summary>Dots per inch, 0 when the device does not tell.</summary>
    public static float Density { get; set; }
}

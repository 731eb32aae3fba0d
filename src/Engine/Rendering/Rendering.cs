namespace Ostrelle.Engine;

/// <summary>The forward renderer's door: does nothing without a window.</summary>
public static class Rendering
{
    /// <summary>Set by the window's drawing code.</summary>
    internal static Action<Camera>? Renderer { get; set; }

    /// <summary>Set by the window's drawing code.</summary>
    internal static Action<Camera, Action>? Rehearser { get; set; }

    /// <summary>Whether anything is ever drawn.</summary>
    internal static bool IsOn => Renderer is not null;

    /// <summary>Reads the drawn frame back; set by the window.</summary>
    internal static Func<Texture>? ReadPicture { get; set; }

    /// <summary>Reads a render texture back; set by the window.</summary>
    internal static Func<RenderTexture, Texture>? ReadTarget { get; set; }

    public static void Render(Camera camera)
    {
        WidgetSystem.Layout();
        Renderer?.Invoke(camera);
    }

    /// <summary>
    /// Has all that a camera looks at made ready to be drawn, a little in each frame. To be called while something else still covers
    /// the screen, and the camera is off: a new world all at once would hold up the picture.
    /// </summary>
    /// <param name="then">Comes when it is ready, whatever has happened since; at once where nothing is drawn.</param>
    public static void Rehearse(Camera camera, Action then)
    {
        if (Rehearser is null) then();
        else Rehearser(camera, then);
    }
}

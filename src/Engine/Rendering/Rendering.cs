namespace Ostrelle.Engine;

/// <summary>The forward renderer's door: does nothing without a window.</summary>
public static class Rendering
{
    /// <summary>Set by the window's drawing code.</summary>
    internal static Action<Camera>? Renderer { get; set; }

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
}

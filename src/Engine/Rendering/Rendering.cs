namespace Ostrelle.Engine;

/// <summary>The forward renderer's door: does nothing without a window.</summary>
public static class Rendering
{
    /// <summary>Set by the window's drawing code.</summary>
    internal static Action<Camera>? Renderer { get; set; }

    /// <summary>Set by the window's drawing code.</summary>
    internal static Action<Camera, SceneObject?[], Action>? Rehearser { get; set; }

    /// <summary>Set by the window's drawing code.</summary>
    internal static Func<Texture, Task>? Sender { get; set; }

    /// <summary>Set by the window's drawing code.</summary>
    internal static Action? RoomGiver { get; set; }

    /// <summary>Whether anything is ever drawn.</summary>
    internal static bool IsOn
    {
        get => field || Renderer is not null;
        private set;
    }

    /// <summary>Reads the drawn frame back; set by the window.</summary>
    internal static Func<Texture>? ReadPicture { get; set; }

    /// <summary>Reads a render texture back; set by the window.</summary>
    internal static Func<RenderTexture, Texture>? ReadTarget { get; set; }

    /// <summary>Said by a program that is about to open its window, so that the first pictures are unpacked meanwhile.</summary>
    public static void Expect() => IsOn = true;

    public static void Render(Camera camera)
    {
        WidgetSystem.Layout();
        Renderer?.Invoke(camera);
    }

    /// <summary>
    /// Brings the pictures of a new screen to the graphics card, a few with each frame: all at once they would hold up what the player sees.
    /// To be called beside the frames.
    /// </summary>
    public static Task Send(IReadOnlyCollection<Texture> pictures)
    {
        if (Sender is not { } send) return Task.CompletedTask;
        foreach (var unpacking in pictures.Select(static picture => picture.Prepare()).ToList()) _ = unpacking?.Value;
        return Task.WhenAll(pictures.Select(send));
    }

    /// <summary>
    /// Has all that a camera looks at made ready to be drawn, a little in each frame. To be called while something else still covers
    /// the screen, and the camera is off: a new world all at once would hold up the picture.
    /// </summary>
    /// <param name="then">Comes when it is ready, whatever has happened since; at once where nothing is drawn.</param>
    /// <param name="hidden">What the camera will see, too, but doesn't yet.</param>
    public static void Rehearse(Camera camera, Action then, params SceneObject?[] hidden)
    {
        if (Rehearser is null) then();
        else Rehearser(camera, hidden, then);
    }

    /// <summary>
    /// Has the memory given back that a screen has left. To be called behind a cover, before the next one comes: frames go by without a picture,
    /// and those after them wait for memory of their own.
    /// </summary>
    public static void GiveBackRoom() => RoomGiver?.Invoke();
}

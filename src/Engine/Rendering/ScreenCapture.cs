namespace Ostrelle.Engine;

/// <summary>A picture of the next frame on its way into a PNG file; done when the file exists. A routine can wait for it.</summary>
public sealed class ScreenCapture : Wait
{
    private static readonly List<ScreenCapture> requested = [];

    private readonly string path;
    private volatile bool finished;

    private ScreenCapture(string path) => this.path = path;

    public bool IsDone => finished;

    public override bool IsOver => finished;

    /// <summary>Empty means that the file is there.</summary>
    public string Error { get; private set; } = "";

    /// <summary>Asks for a picture; the path is one of the game's own <see cref="Files"/>.</summary>
    public static ScreenCapture Save(string path)
    {
        var capture = new ScreenCapture(path);
        requested.Add(capture);
        return capture;
    }

    /// <summary>The picture drawn last: from the end of a frame on, that frame's. Without a window it is black.</summary>
    public static Texture Read() =>
        Rendering.ReadPicture?.Invoke() ?? new Texture(Screen.Width, Screen.Height, new byte[Screen.Width * Screen.Height * 4]);

    /// <summary>Called when the frame has been drawn.</summary>
    internal static void TakeRequested()
    {
        if (requested.Count > 0) Take();
    }

    private static void Take()
    {
        var picture = Read();
        foreach (var capture in requested) Task.Run(() => capture.Write(picture));
        requested.Clear();
    }

    private void Write(Texture picture)
    {
        try
        {
            Files.Write(path, Picture.EncodePng(picture));
        }
        catch (Exception e)
        {
            Error = e.Message;
            Log.Error($"The picture '{path}' could not be saved: {e.Message}");
        }
        finished = true;
    }
}

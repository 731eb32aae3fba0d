using Raylib_cs;
using Silk.NET.OpenGL;

namespace Ostrelle.Engine;

/// <summary>The program's window: it shows the upright picture of the game and feeds the engine with input.</summary>
public sealed class GameWindow : IDisposable
{
    private readonly GL gl;
    private readonly WorldPainter painter;
    private PictureBuffer picture;

    public GameWindow(string title, int width, int height, bool hidden = false)
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.HighDpiWindow | ConfigFlags.AlwaysRunWindow
            | (hidden ? ConfigFlags.HiddenWindow : ConfigFlags.VSyncHint));
        Raylib.InitWindow(width, height, title);
        Raylib.SetExitKey(KeyboardKey.Null);
        gl = GlLoader.Load();
        painter = new WorldPainter(gl);
        (Screen.Width, Screen.Height) = (width, height);
        picture = painter.NewPicture(width, height);
        FrameLoop.Draw = () => painter.DrawFrame(picture);
        Rendering.Renderer = camera => painter.Draw(camera, picture);
    }

    public bool ShouldClose => Raylib.WindowShouldClose();

    /// <summary>The game's picture as it was last drawn.</summary>
    public Texture Capture() => new(picture.Width, picture.Height, picture.Read());

    /// <summary>Shows the drawn frame and takes in what happened to the window.</summary>
    public void Present()
    {
        var (width, height) = (Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        picture.CopyToWindow((width - picture.Width) / 2, (height - picture.Height) / 2, picture.Width, picture.Height);
        Raylib.SwapScreenBuffer();
        Raylib.PollInputEvents();
    }

    public void Dispose()
    {
        FrameLoop.Draw = null;
        Raylib.CloseWindow();
    }
}

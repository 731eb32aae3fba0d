using Raylib_cs;
using Silk.NET.OpenGL;

namespace Ostrelle.Engine;

/// <summary>
/// The program's window: it shows the upright picture of the game, feeds the engine with input and plays its sound.
/// Make one a process; it stays the engine's window until it is disposed of.
/// </summary>
public sealed class GameWindow : IDisposable
{
    private readonly GL gl;
    private readonly WorldPainter painter;
    private readonly Backdrop backdrop;
    private readonly SoundOutput? sound;
    private readonly bool isSoftware;
    private readonly WorldScaler scaler = new();
    private PictureFit fit;

    /// <summary>The window appears with its first picture, not black and in the wrong size.</summary>
    private bool isShown;

    private GameWindow(bool hidden)
    {
        gl = GlLoader.Load();
        isSoftware = gl.GetStringS(StringName.Renderer).Contains("llvmpipe", StringComparison.Ordinal);
        painter = new WorldPainter(gl);
        backdrop = new Backdrop(gl);
        fit = PictureFit.In(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        if (hidden) fit = new PictureFit(0, 0, Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        else sound = SoundOutput.Open();
        IsHidden = hidden;
        Attach();
    }

    internal WorldPainter Painter => painter;

    /// <summary>Whether the window only serves to draw pictures.</summary>
    public bool IsHidden { get; }

    public bool ShouldClose => Raylib.WindowShouldClose();

    public int RefreshRate => Raylib.GetMonitorRefreshRate(Raylib.GetCurrentMonitor());

    /// <summary>
    /// Opens a window. A hidden one takes the size as it is; size 0 chooses one that suits the monitor. Where there
    /// is no screen or no OpenGL 3.3, the program ends here with a message.
    /// </summary>
    public static GameWindow Open(string title, int width, int height, bool hidden)
    {
        RaylibLog.Listen();
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.HighDpiWindow | ConfigFlags.AlwaysRunWindow | ConfigFlags.HiddenWindow
            | (hidden ? 0 : ConfigFlags.VSyncHint));
        var choose = width <= 0 || height <= 0;
        Raylib.InitWindow(choose ? 450 : width, choose ? 800 : height, title);
        Raylib.SetExitKey(KeyboardKey.Null);
        Raylib.SetWindowMinSize(270, 360);
        if (choose) FitMonitor();
        return new GameWindow(hidden);
    }

    /// <summary>Makes the engine draw into this window and listen to it; a reset of the engine's state detaches it.</summary>
    public void Attach()
    {
        (Screen.Width, Screen.Height, Screen.Density) = (fit.Width, fit.Height, Density());
        Device.GraphicsMemory = GraphicsMemory();
        Quality.SparesProcessor = isSoftware;
        FrameLoop.Draw = painter.DrawFrame;
        Rendering.Renderer = painter.Draw;
        Rendering.ReadPicture = Read;
        if (IsHidden) return;
        Input.Device = new WindowInput(() => fit);
        Application.Host = new WindowHost();
    }

    /// <summary>Follows the window's size and state. False means that no frame is to run now.</summary>
    public bool BeginFrame(float realDelta)
    {
        var runs = Application.FollowWindow(Raylib.IsWindowFocused(), Raylib.IsWindowMinimized(), realDelta);
        if (sound is not null) sound.IsPaused = !runs;
        if (!runs) return false;
        scaler.BeginFrame();
        fit = PictureFit.In(Math.Max(Raylib.GetRenderWidth(), 1), Math.Max(Raylib.GetRenderHeight(), 1));
        (Screen.Width, Screen.Height) = (fit.Width, fit.Height);
        return true;
    }

    /// <summary>Shows the drawn frame and takes in the input for the next one.</summary>
    public void Present()
    {
        var (width, height) = (Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        if (fit.Width < width || fit.Height < height) backdrop.Draw(width, height, fit);
        painter.Picture.CopyToWindow(fit.X, fit.Y, fit.Width, fit.Height);
        Raylib.SwapScreenBuffer();
        if (isSoftware) scaler.EndFrame();
        if (!isShown) Raylib.ClearWindowState(ConfigFlags.HiddenWindow);
        isShown = true;
        Raylib.PollInputEvents();
    }

    /// <summary>Waits until the graphics card has drawn everything.</summary>
    public void Finish() => gl.Finish();

    /// <summary>Lets the window's system breathe while no frame runs.</summary>
    public static void Rest()
    {
        Thread.Sleep(20);
        Raylib.PollInputEvents();
    }

    /// <summary>The present frame, drawn once more and as well as possible, however long that takes.</summary>
    public Texture Capture()
    {
        var scale = Quality.WorldScale;
        (Quality.SparesProcessor, Quality.WorldScale) = (false, 1);
        painter.DrawFrame();
        var picture = Read();
        (Quality.SparesProcessor, Quality.WorldScale) = (isSoftware, scale);
        return picture;
    }

    public void Dispose()
    {
        FrameLoop.Draw = null;
        Rendering.Renderer = null;
        Rendering.ReadPicture = null;
        Input.Device = null;
        sound?.Dispose();
        Raylib.CloseWindow();
    }

    /// <summary>Nearly as high as the monitor, in the shape of a phone.</summary>
    private static void FitMonitor()
    {
        var monitor = Raylib.GetCurrentMonitor();
        var (screenWidth, screenHeight) = (Raylib.GetMonitorWidth(monitor), Raylib.GetMonitorHeight(monitor));
        if (screenHeight <= 0) return;
        var height = (int)(screenHeight * 0.88f);
        var width = Math.Min(height * 9 / 16, screenWidth);
        Raylib.SetWindowSize(width, height);
        var corner = Raylib.GetMonitorPosition(monitor);
        Raylib.SetWindowPosition((int)corner.X + (screenWidth - width) / 2, (int)corner.Y + (screenHeight - height) / 2);
    }

    private static float Density()
    {
        const float millimetresPerInch = 25.4f;
        var monitor = Raylib.GetCurrentMonitor();
        var size = Raylib.GetMonitorPhysicalWidth(monitor);
        return size > 0 ? Raylib.GetMonitorWidth(monitor) * Raylib.GetWindowScaleDPI().X / size * millimetresPerInch : 0;
    }

    private Texture Read() => new(painter.Picture.Width, painter.Picture.Height, painter.Picture.Read());

    /// <summary>Only one maker's drivers tell; others leave 0.</summary>
    private int GraphicsMemory()
    {
        const GLEnum dedicatedKilobytes = (GLEnum)0x9047;
        return gl.IsExtensionPresent("GL_NVX_gpu_memory_info") ? gl.GetInteger(dedicatedKilobytes) / 1024 : 0;
    }
}

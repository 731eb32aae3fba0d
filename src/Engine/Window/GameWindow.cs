using System.Runtime.InteropServices;
using SDL;
using Silk.NET.OpenGL;
using static SDL.SDL3;

namespace Ostrelle.Engine;

/// <summary>
/// The program's window: it shows the picture of the game, feeds the engine with input and plays its sound.
/// Make one a process; it stays the engine's window until it is disposed of.
/// </summary>
public sealed unsafe class GameWindow : IDisposable
{
    private const int LightWidth = 1280, LightHeight = 720;

    /// <summary>Nobody can see the window; not every desktop calls that minimised.</summary>
    private const SDL_WindowFlags OutOfSight = SDL_WindowFlags.SDL_WINDOW_MINIMIZED | SDL_WindowFlags.SDL_WINDOW_OCCLUDED;

    private readonly SDL_Window* window;
    private readonly SDL_GLContextState* context;
    private readonly GL gl;
    private readonly Backdrop backdrop;
    private readonly SoundOutput? sound;
    private readonly WindowInput input = new();
    private readonly WorldScaler scaler = new();
    private readonly WindowPlace place;
    private readonly bool isSoftware;
    private int awaited = 1;
    private PictureFit fit;

    /// <summary>The window appears with its first picture, not black and in the wrong size.</summary>
    private bool isShown;

    private GameWindow(SDL_Window* window, SDL_GLContextState* context, PictureFit? hiddenPicture)
    {
        this.window = window;
        this.context = context;
        place = new WindowPlace(window);
        gl = GL.GetApi(static name => SDL_GL_GetProcAddress(name));
        var card = gl.GetStringS(StringName.Renderer);
        isSoftware = card.Contains("llvmpipe", StringComparison.Ordinal);
        Log.Message($"Drawn by {card}, {gl.GetStringS(StringName.Vendor)}, OpenGL {gl.GetStringS(StringName.Version)}");
        Painter = new WorldPainter(gl);
        backdrop = new Backdrop(gl);
        IsHidden = hiddenPicture is not null;
        fit = hiddenPicture ?? PictureFit.In(PixelSize.Width, PixelSize.Height);
        if (!IsHidden) sound = new SoundOutput();
        Attach();
    }

    internal WorldPainter Painter { get; }

    /// <summary>Whether the window only serves to draw pictures.</summary>
    public bool IsHidden { get; }

    public bool ShouldClose { get; private set; }

    /// <summary>Pictures a second that the monitor shows; 0 when it does not tell.</summary>
    public float RefreshRate =>
        SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(window)) is var mode and not null ? mode->refresh_rate : 0;

    /// <summary>For how many of the monitor's pictures each frame stays: the window waits for them, where the system can.</summary>
    public int PicturesPerFrame
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            awaited = SDL_GetCurrentVideoDriver() != "wayland" && SDL_GL_SetSwapInterval(value) ? value : 1;
        }
    } = 1;

    /// <summary>Frames a second that the window lets pass; 0 if it doesn't wait for the monitor.</summary>
    public float Pace => Application.IsSeen ? RefreshRate / awaited : 0;

    private (int Width, int Height) PixelSize
    {
        get
        {
            int width, height;
            SDL_GetWindowSizeInPixels(window, &width, &height);
            return (Math.Max(width, 1), Math.Max(height, 1));
        }
    }

    /// <summary>
    /// Opens a window; size 0 chooses one that suits the monitor. A hidden one draws pictures of just the given size and
    /// needs no screen. None, with the system's reason, where there is no screen or no OpenGL 3.3.
    /// </summary>
    public static GameWindow? Open(string title, int width, int height, bool hidden, out string problem)
    {
        problem = "";
        LibraryMemory.StockUp();
        if (hidden && OperatingSystem.IsLinux() && !HasScreen) SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "offscreen");
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
        // The desktop keeps its effects while a game has only a window.
        SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
        // By the last of these a desktop finds the program in its menu, and so its picture.
        SDL_SetAppMetadata(title, null, title.ToLowerInvariant());
        if (!hidden) PreferWayland();
        if (SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
        {
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_FLAGS, (int)SDL_GLContextFlag.SDL_GL_CONTEXT_FORWARD_COMPATIBLE_FLAG);
            ServerTimes.Use();
            var hasSize = width > 0 && height > 0;
            var (ownWidth, ownHeight) = hidden ? (64, 64) : hasSize ? (width, height) : SizeForMonitor();
            var window = SDL_CreateWindow(title, ownWidth, ownHeight, SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_HIDDEN
                | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY);
            var context = window is null ? null : SDL_GL_CreateContext(window);
            if (context is not null)
            {
                SDL_SetWindowMinimumSize(window, 270, 360);
                SDL_GL_SetSwapInterval(hidden ? 0 : 1);
                var opened = new GameWindow(window, context, hidden ? new PictureFit(0, 0, width, height) : null);
                if (!hidden && !hasSize && !opened.place.Restore() && opened.isSoftware) Shrink(window);
                return opened;
            }
        }
        problem = SDL_GetError() ?? "";
        SDL_Quit();
        return null;
    }

    /// <summary>The small picture that the desktop shows for the program.</summary>
    public void SetIcon(Texture icon)
    {
        if (icon.Pixels is not { } pixels) return;
        fixed (byte* start = pixels)
        {
            var surface = SDL_CreateSurfaceFrom(icon.Width, icon.Height, SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888, (nint)start, icon.Width * 4);
            SDL_SetWindowIcon(window, surface);
            SDL_DestroySurface(surface);
        }
    }

    /// <summary>Makes the engine draw into this window and listen to it; a reset of the engine's state detaches it.</summary>
    public void Attach()
    {
        const float dotsPerInch = 96;
        (Screen.Width, Screen.Height, Screen.Density) = (fit.Width, fit.Height, SDL_GetWindowDisplayScale(window) * dotsPerInch);
        Device.GraphicsMemory = GraphicsMemory();
        Quality.IsDrawnByProcessor = isSoftware;
        FrameLoop.Draw = Painter.DrawFrame;
        Rendering.Renderer = Painter.Draw;
        Rendering.Rehearser = Painter.Rehearse;
        Rendering.Sender = Painter.Send;
        Rendering.RoomGiver = Painter.WantAllRoom;
        Rendering.ReadPicture = () => Painter.Picture.Read();
        Rendering.ReadTarget = Painter.Read;
        if (IsHidden) return;
        // More pixels come when there is time for them: each change takes a moment.
        Quality.WorldScale = WorldScaler.Least;
        Input.Device = input;
        Application.Host = new WindowHost(window, place);
    }

    /// <summary>Takes in what the player did, and follows the window's size and state. False means that no frame is to run now.</summary>
    public bool BeginFrame(float realDelta)
    {
        TakeEvents();
        ShowPointer(!Input.IsPointerHidden);
        FollowWriting();
        var state = SDL_GetWindowFlags(window);
        var runs = Application.FollowWindow(state.HasFlag(SDL_WindowFlags.SDL_WINDOW_INPUT_FOCUS), isShown && (state & OutOfSight) != 0, realDelta);
        if (Application.IsSeen) SDL_DisableScreenSaver();
        else SDL_EnableScreenSaver();
        if (sound is not null) sound.IsPaused = !runs;
        if (!runs) return false;
        scaler.BeginFrame();
        var (width, height) = PixelSize;
        if (!IsHidden) fit = PictureFit.In(width, height);
        (Screen.Width, Screen.Height) = (fit.Width, fit.Height);
        input.Follow(fit, height, SDL_GetWindowPixelDensity(window), new Vector2(width, height), SDL_GetTicksNS() / 1e9);
        return true;
    }

    /// <summary>Shows the drawn frame.</summary>
    public void Present()
    {
        if (!Painter.HasNewPicture) return;
        var (width, height) = PixelSize;
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        if (fit.Width < width || fit.Height < height) backdrop.Draw(width, height, fit);
        Painter.Picture.CopyToWindow(fit.X, fit.Y, fit.Width, fit.Height);
        SDL_GL_SwapWindow(window);
        if (isSoftware && Painter.HasNewWorld) scaler.EndFrame();
        if (!isShown && !IsHidden) Show();
        isShown = true;
    }

    /// <summary>Where a pixel of the game's picture lies on the desktop, from its upper left corner.</summary>
    public (int X, int Y) ToDesktop(Vector2 pixel)
    {
        int left, top;
        SDL_GetWindowPosition(window, &left, &top);
        var density = SDL_GetWindowPixelDensity(window);
        return (left + (int)((fit.X + pixel.X) / density), top + (int)((PixelSize.Height - fit.Y - pixel.Y) / density));
    }

    /// <summary>Shows the window to a player who looks for it.</summary>
    public void ComeForward()
    {
        if (SDL_GetWindowFlags(window).HasFlag(SDL_WindowFlags.SDL_WINDOW_MINIMIZED)) SDL_RestoreWindow(window);
        // Wayland desktops may only say that it would like to be seen. Hidden and shown again it would come forward, but some then lose the pointer.
        SDL_RaiseWindow(window);
    }

    /// <summary>Whether the game has more to do than to draw: the screen gets a new picture only now and then.</summary>
    public bool Hurries { set => Painter.PictureLife = value ? TimeSpan.FromMilliseconds(50) : TimeSpan.Zero; }

    /// <summary>Waits until the graphics card has drawn everything.</summary>
    public void Finish() => gl.Finish();

    /// <summary>Lets the window's system breathe while no frame runs.</summary>
    public void Rest() => Thread.Sleep(20);

    /// <summary>The present frame, drawn once more and as well as possible, however long that takes.</summary>
    public Texture Capture()
    {
        var (scale, life) = (Quality.WorldScale, Painter.PictureLife);
        (Quality.IsUnhurried, Quality.WorldScale, Painter.PictureLife) = (true, 1, TimeSpan.Zero);
        Painter.DrawFrame();
        Painter.PictureLife = life;
        var picture = Painter.Picture.Read();
        (Quality.IsUnhurried, Quality.WorldScale) = (false, scale);
        return picture;
    }

    public void Dispose()
    {
        FrameLoop.Draw = null;
        Rendering.Renderer = null;
        Rendering.Rehearser = null;
        Rendering.Sender = null;
        Rendering.RoomGiver = null;
        Rendering.ReadPicture = null;
        Rendering.ReadTarget = null;
        Input.Device = null;
        sound?.Dispose();
        SDL_GL_DestroyContext(context);
        SDL_DestroyWindow(window);
        SDL_Quit();
    }

    /// <summary>
    /// Through its X server a scaled Wayland desktop shows a small picture enlarged. Left alone, SDL takes that way on desktops of before 2025.
    /// Without the library that draws title bars some of them would show none.
    /// </summary>
    private static void PreferWayland()
    {
        if (OperatingSystem.IsLinux() && !string.IsNullOrEmpty(Environment.GetEnvironmentVariable("WAYLAND_DISPLAY"))
            && NativeLibrary.TryLoad("libdecor-0.so.0", out _)) SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "wayland,x11");
    }

    private static bool HasScreen =>
        !string.IsNullOrEmpty(Environment.GetEnvironmentVariable("DISPLAY") + Environment.GetEnvironmentVariable("WAYLAND_DISPLAY"));

    /// <summary>Nine tenths of what the monitor has free, in the shape of most monitors.</summary>
    private static (int Width, int Height) SizeForMonitor()
    {
        const float share = 0.9f;
        SDL_Rect free;
        if (!SDL_GetDisplayUsableBounds(SDL_GetPrimaryDisplay(), &free)) return (LightWidth, LightHeight);
        var unit = share * Math.Min(free.w / 16f, free.h / 9f);
        return ((int)(16 * unit), (int)(9 * unit));
    }

    /// <summary>Without a graphics card every pixel costs time.</summary>
    private static void Shrink(SDL_Window* window)
    {
        int width, height;
        SDL_GetWindowSizeInPixels(window, &width, &height);
        if (width <= LightWidth) return;
        var density = SDL_GetWindowPixelDensity(window);
        SDL_SetWindowSize(window, (int)(LightWidth / density), (int)(LightHeight / density));
        SDL_SetWindowPosition(window, (int)SDL_WINDOWPOS_CENTERED, (int)SDL_WINDOWPOS_CENTERED);
    }

    private void Show()
    {
        SDL_ShowWindow(window);
        place.TakeInFrame();
    }

    private void TakeEvents()
    {
        SDL_Event happened;
        while (SDL_PollEvent(&happened))
        {
            if (happened.Type is SDL_EventType.SDL_EVENT_QUIT) ShouldClose = true;
            else if (!place.Take(happened)) input.Take(happened);
            sound?.Take(happened);
        }
    }

    /// <summary>Where there are no keys, the system shows some while text is asked for: not over the pitch.</summary>
    private void FollowWriting()
    {
        if (IsHidden || SDL_TextInputActive(window) == Input.IsWriting) return;
        if (!Input.IsWriting)
        {
            SDL_StopTextInput(window);
            return;
        }
        // Names and codes are no words: nothing is to be guessed, and each letter comes at once.
        var form = SDL_CreateProperties();
        SDL_SetBooleanProperty(form, SDL_PROP_TEXTINPUT_AUTOCORRECT_BOOLEAN, false);
        SDL_StartTextInputWithProperties(window, form);
        SDL_DestroyProperties(form);
    }

    private static void ShowPointer(bool visible)
    {
        if (SDL_CursorVisible() == visible) return;
        if (visible) SDL_ShowCursor();
        else SDL_HideCursor();
    }

    /// <summary>Only one maker's drivers tell; others leave 0.</summary>
    private int GraphicsMemory()
    {
        const GLEnum dedicatedKilobytes = (GLEnum)0x9047;
        return gl.IsExtensionPresent("GL_NVX_gpu_memory_info") ? gl.GetInteger(dedicatedKilobytes) / 1024 : 0;
    }
}

using System.Collections.Concurrent;
using System.Runtime.InteropServices;

namespace Ostrelle.Engine.Tests;

/// <summary>A test that draws; skipped where no driver draws without a screen.</summary>
public sealed class DrawnFactAttribute : FactAttribute
{
    public DrawnFactAttribute()
    {
        if (!DrawnTest.CanDraw) Skip = "Nothing here can draw.";
    }
}

/// <summary>Draws small pictures in a hidden window and looks at their colours.</summary>
public abstract class DrawnTest : EngineTest
{
    private const int Size = 64;

    private static readonly ConcurrentQueue<Action> work = new();
    private static readonly SemaphoreSlim waiting = new(0);
    private static readonly ConcurrentDictionary<string, GameWindow> windows = new();

    public static bool CanDraw => OperatingSystem.IsWindows() || OperatingSystem.IsLinux()
        && (!string.IsNullOrEmpty(Environment.GetEnvironmentVariable("DISPLAY")) || NativeLibrary.TryLoad("libEGL.so.1", out _));

    /// <summary>The window belongs to the thread that opened it, so all tests that draw run there.</summary>
    protected static void Draw(Action test)
    {
        var done = new TaskCompletionSource();
        work.Enqueue(() =>
        {
            try
            {
                windows.GetOrAdd("", static _ => GameWindow.Open("Test", Size, Size, hidden: true, out var problem) ?? throw new InvalidOperationException(problem)).Attach();
                test();
                done.SetResult();
            }
            catch (Exception e)
            {
                done.SetException(e);
            }
        });
        if (!windows.ContainsKey("thread")) StartThread();
        waiting.Release();
        done.Task.GetAwaiter().GetResult();
    }

    /// <summary>As if nothing had been drawn for a long time.</summary>
    protected static void LetGoOfUnused() => windows[""].Painter.LetGoOfUnused();

    /// <summary>Runs a frame, or as many as there is no time for a new picture, and reads it.</summary>
    protected static Shot TakeShot()
    {
        do FrameLoop.Step(FrameTime);
        while (!windows[""].Painter.HasNewPicture);
        return new Shot(ScreenCapture.Read());
    }

    /// <summary>A camera that shows the square from -1 to 1 on a black ground, without fog and shadows.</summary>
    protected static Camera AddCamera(int depth = 0)
    {
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.Transform.LocalPosition = new Vector3(0, 0, -10);
        (camera.IsOrthographic, camera.OrthographicSize, camera.Clear, camera.Depth) = (true, 1, ClearMode.Color, depth);
        return camera;
    }

    protected static MeshRenderer AddBox(Vector3 place, float size, Color color) =>
        Add(Primitives.Box(), place, size, new Material("Unlit").Set("_Color", color));

    protected static MeshRenderer Add(Mesh mesh, Vector3 place, float size, params Material[] materials)
    {
        var thing = new SceneObject("Thing");
        (thing.Transform.LocalPosition, thing.Transform.LocalScale) = (place, new Vector3(size));
        return thing.Add<MeshRenderer>(r => (r.Mesh, r.Materials) = (mesh, materials));
    }

    private static void StartThread()
    {
        var thread = new Thread(static () =>
        {
            while (true)
            {
                waiting.Wait();
                if (work.TryDequeue(out var next)) next();
            }
        })
        { IsBackground = true, Name = "Window" };
        if (windows.TryAdd("thread", null!)) thread.Start();
    }

    /// <summary>A picture whose places are given as the camera sees them: -1 to 1 from the middle, y up.</summary>
    protected sealed class Shot(Texture picture)
    {
        public Color At(float x, float y)
        {
            var column = (int)((x + 1) / 2 * picture.Width);
            var row = (int)((1 - y) / 2 * picture.Height);
            var at = (row * picture.Width + column) * 4;
            var pixels = picture.Pixels!;
            return Color.FromBytes(pixels[at], pixels[at + 1], pixels[at + 2], pixels[at + 3]);
        }

        /// <summary>The colour as "red", "black" and so on, so that a failure reads well.</summary>
        public string NameAt(float x, float y) => At(x, y) switch
        {
            { R: > 0.7f, G: < 0.3f, B: < 0.3f } => "red",
            { R: < 0.3f, G: > 0.7f, B: < 0.3f } => "green",
            { R: < 0.3f, G: < 0.3f, B: > 0.7f } => "blue",
            { R: > 0.7f, G: > 0.7f, B: > 0.7f } => "white",
            { R: < 0.1f, G: < 0.1f, B: < 0.1f } => "black",
            var other => other.ToString(),
        };
    }
}

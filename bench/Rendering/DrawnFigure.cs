namespace Ostrelle.Bench;

/// <summary>A figure that is measured on a scene drawn in a hidden window.</summary>
internal abstract class DrawnFigure : Figure
{
    protected const float FrameTime = 1f / 60;
    private const int Rounds = 60;

    private static GameWindow? window;
    private static (int Width, int Height) size;

    protected static GameWindow Window => window!;

    /// <summary>The one window of this program, in another size if need be.</summary>
    public static GameWindow OpenWindow(int width, int height)
    {
        if (window is not null && size != (width, height))
        {
            window.Dispose();
            window = null;
        }
        size = (width, height);
        return window ??= GameWindow.Open("Bench", width, height, hidden: true, out var problem) ?? throw new InvalidOperationException(problem);
    }

    protected static void Open(string name, Func<SceneObject> build)
    {
        OpenWindow(720, 1280).Attach();
        Scenes.Define(name, build);
        Scenes.Load(name);
        for (var i = 0; i < 30; i++) DrawFrame();
    }

    /// <summary>Steps the engine and waits until the card has drawn.</summary>
    protected static void DrawFrame()
    {
        FrameLoop.Step(FrameTime);
        window!.Finish();
    }

    /// <summary>
    /// How much longer a whole frame takes than its draws alone: the same calls to the graphics card, issued again without
    /// components, animation, culling, sorting and poses.
    /// </summary>
    protected static double FrameOverDraws(Camera camera, Action drawFrame) =>
        // In turn, so that other work on the machine disturbs both alike.
        Median(Rounds, () => Best(1, drawFrame) / Best(1, () => IssueDraws(camera)));

    private static void IssueDraws(Camera camera)
    {
        Window.Painter.View.Issue(camera, Window.Painter.Picture);
        Window.Painter.Polish();
        Window.Painter.Picture.Finish();
        Window.Finish();
    }
}

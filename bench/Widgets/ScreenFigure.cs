namespace Ostrelle.Bench;

/// <summary>A figure that is measured on a full screen of texts, buttons, switches and lists, without a window.</summary>
internal abstract class ScreenFigure : Figure
{
    protected const float FrameTime = 1f / 60;

    protected WidgetRoot Root { get; private set; } = null!;

    /// <summary>Reads a screen from its bundle's file and shows it.</summary>
    protected SceneObject Show(string file = Bundle.SharedName, string name = "Gallery")
    {
        if (!Root) Root = WidgetRoot.Create();
        var bundle = Bundle.Open(Path.Combine(ShippedData.Files, file), out var error) ?? throw new InvalidOperationException(error);
        var screen = bundle.Get<SceneObject>(name)!.Clone(Root.Object);
        if (screen.Get<GuiPanel>() is { } panel) panel.Show(true);
        FrameLoop.Step(FrameTime);
        return screen;
    }
}

/// <summary>Bytes allocated in a frame in which nothing on the screen changes.</summary>
internal sealed class ScreenBytesPerFrame : ScreenFigure
{
    private const int Frames = 600;

    public override string Name => "screen-bytes-per-frame";

    public override double Aim => 0;

    public override double Measure()
    {
        Show();
        for (var i = 0; i < 120; i++) FrameLoop.Step(FrameTime);
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < Frames; i++) FrameLoop.Step(FrameTime);
        return (double)(GC.GetAllocatedBytesForCurrentThread() - before) / Frames;
    }
}

/// <summary>Microseconds for a frame in which the whole screen moves: all of it is laid out and drawn anew.</summary>
internal sealed class ScreenMoveUs : ScreenFigure
{
    public override string Name => "screen-move-us";

    public override double Aim => 200;

    public override double Measure()
    {
        var screen = Show();
        return Best(2000, () =>
        {
            screen.Transform.LocalPosition += Vector3.UnitX;
            FrameLoop.Step(FrameTime);
        }) * 1000;
    }
}

/// <summary>Milliseconds from the file of the settings screen to its first frame.</summary>
internal sealed class ScreenLoadMs : ScreenFigure
{
    private const string File = "mainmenu.gpak";

    public override string Name => "screen-load-ms";

    public override double Aim => 30;

    public override double Measure()
    {
        ResourceManager.Init();
        UserData.Load();
        var best = double.MaxValue;
        for (var i = 0; i < 10; i++)
        {
            var screen = default(SceneObject);
            best = Math.Min(best, Best(1, () => screen = Show(File, "Panel - Settings")));
            screen!.DestroyNow();
            if (Bundle.Open(Path.Combine(ShippedData.Files, File), out _) is { } bundle) bundle.Unload(withAssets: true);
        }
        return best;
    }
}

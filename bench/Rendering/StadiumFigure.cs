using Ostrelle.Desktop;

namespace Ostrelle.Bench;

/// <summary>A figure that is measured on a free kick in the full stadium, drawn in a hidden window.</summary>
internal abstract class StadiumFigure : Figure
{
    protected const float FrameTime = 1f / 60;

    private static GameWindow? window;

    public sealed override double Measure()
    {
        window ??= GameWindow.Open("Bench", 720, 1280, hidden: true, out var problem) ?? throw new InvalidOperationException(problem);
        window.Attach();
        Scenes.Define("stadium", () => StadiumScene.Build("stadium"));
        Scenes.Load("stadium");
        for (var i = 0; i < 30; i++) DrawFrame();
        return MeasureStadium();
    }

    protected abstract double MeasureStadium();

    protected static GameWindow Window => window!;

    /// <summary>Steps the engine and waits until the card has drawn.</summary>
    protected static void DrawFrame()
    {
        FrameLoop.Step(FrameTime);
        window!.Finish();
    }
}

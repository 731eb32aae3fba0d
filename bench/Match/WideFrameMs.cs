namespace Ostrelle.Bench;

/// <summary>
/// Milliseconds of all processor cores together for a frame of a match in a wide window, where no graphics card draws. The aim is three
/// quarters of what it took when shaders worked out all that any level might ask for.
/// </summary>
internal sealed class WideFrameMs : DrawnMatchFigure
{
    private const int Frames = 60;

    public override string Name => "wide-frame-ms";

    public override double Aim => 0.75 * 228;

    protected override double MeasureFromMenu()
    {
        GameDataConfig.SetBool("EnableCutscene", false);
        SinglePlayerLogic.PlayLevel(4);
        WaitForFlick();
        HoldQuality();
        for (var i = 0; i < Frames; i++) DrawFrame();
        return Median(Frames, static () => Work(DrawFrame));
    }

    private static void DrawFrame()
    {
        FrameLoop.Step(Frame);
        Window.Finish();
    }
}

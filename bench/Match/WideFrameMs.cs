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
        var spent = new double[Frames * 2];
        for (var i = 0; i < spent.Length; i++)
        {
            var before = Environment.CpuUsage.TotalTime;
            FrameLoop.Step(Frame);
            Window.Finish();
            spent[i] = (Environment.CpuUsage.TotalTime - before).TotalMilliseconds;
        }
        // The first half warms up.
        return spent[Frames..].Order().ElementAt(Frames / 2);
    }
}

namespace Ostrelle.Bench;

/// <summary>Milliseconds of all processor cores for a frame of the stadium: where no graphics card draws, this is what it costs.</summary>
internal sealed class StadiumFrameMs : StadiumFigure
{
    public override string Name => "stadium-frame-ms";

    public override double Aim => 100;

    protected override double MeasureStadium()
    {
        var best = double.MaxValue;
        for (var i = 0; i < 30; i++)
        {
            var before = Environment.CpuUsage.TotalTime;
            DrawFrame();
            best = Math.Min(best, (Environment.CpuUsage.TotalTime - before).TotalMilliseconds);
        }
        return best;
    }
}

namespace Ostrelle.Bench;

/// <summary>How much longer a whole frame of the stadium takes than its draws alone.</summary>
internal sealed class FrameVsBare : StadiumFigure
{
    public override string Name => "frame-vs-bare";

    public override double Aim => 1.15;

    protected override double MeasureStadium() => FrameOverDraws(Camera.Main!, DrawFrame);
}

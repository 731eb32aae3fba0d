namespace Ostrelle.Bench;

/// <summary>
/// Milliseconds of all processor cores together for a frame of the stadium in 720 x 1280: what it costs where no graphics
/// card draws, at the level that the game chooses there, with all pixels. The aim is 30 pictures a second on eight cores.
/// </summary>
internal sealed class StadiumFrameMs : StadiumFigure
{
    public override string Name => "stadium-frame-ms";

    public override double Aim => 266;

    protected override double MeasureStadium()
    {
        ResourceManager.Init();
        new SceneObject("QualityManager").Add<QualityManager>();
        for (var i = 0; i < 60; i++) DrawFrame();
        return Median(60, static () => Work(DrawFrame));
    }
}

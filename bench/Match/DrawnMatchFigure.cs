namespace Ostrelle.Bench;

/// <summary>A figure that is measured in the whole game, drawn in a wide window that stays hidden, at the level that slow machines come to.</summary>
internal abstract class DrawnMatchFigure : MatchFigure
{
    private const int Fast = 1;

    protected static GameWindow Window => DrawnFigure.OpenWindow(1280, 720);

    public override double Measure()
    {
        Window.Attach();
        return base.Measure();
    }

    /// <summary>Keeps the level, which would follow how busy this machine is.</summary>
    protected static void HoldQuality()
    {
        if (Scenes.FindFirst<QualityManager>() is { } manager) manager.Object.Destroy();
        Quality.Set(Fast);
        Quality.WorldScale = 1;
    }
}

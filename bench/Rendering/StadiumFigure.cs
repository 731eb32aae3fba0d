using Ostrelle.Desktop;

namespace Ostrelle.Bench;

/// <summary>A figure that is measured on a free kick in the full stadium.</summary>
internal abstract class StadiumFigure : DrawnFigure
{
    public sealed override double Measure()
    {
        Open("stadium", () => StadiumScene.Build("stadium"));
        return MeasureStadium();
    }

    protected abstract double MeasureStadium();
}

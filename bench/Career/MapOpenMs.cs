using System.Diagnostics;

namespace Ostrelle.Bench;

/// <summary>From the press in the menu to a map that stands, without its drawing.</summary>
internal sealed class MapOpenMs : MatchFigure
{
    public override string Name => "map-open-ms";

    public override double Aim => 500;

    protected override double MeasureFromMenu()
    {
        var watch = Stopwatch.StartNew();
        GraskFSM.pInstance.ChangeState(States.CareerMap);
        StepUntil(static () => CareerMap.MapSlots.Count == CareerMap.LevelCount);
        return watch.Elapsed.TotalMilliseconds;
    }
}

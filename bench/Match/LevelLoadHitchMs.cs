using System.Diagnostics;

namespace Ostrelle.Bench;

/// <summary>The longest frame, without its drawing, from the press on PLAY until the first flick: what the player sees as a stutter.</summary>
internal sealed class LevelLoadHitchMs : MatchFigure
{
    public override string Name => "level-load-hitch-ms";

    public override double Aim => 16;

    protected override double MeasureFromMenu()
    {
        var longest = 0.0;
        var watch = Stopwatch.StartNew();
        SinglePlayerLogic.PlayLevel(0);
        StepUntil(() =>
        {
            longest = Math.Max(longest, watch.Elapsed.TotalMilliseconds);
            watch.Restart();
            return Shots && Shots.AcceptingSwipes;
        });
        return longest;
    }
}

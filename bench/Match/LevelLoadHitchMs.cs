using System.Diagnostics;

namespace Ostrelle.Bench;

/// <summary>
/// The longest frame, without its drawing, from the press on PLAY until the first flick: what the player sees as a stutter. The
/// frames come as often as on a screen, so that work beside them has the time that it has in the game.
/// </summary>
internal sealed class LevelLoadHitchMs : MatchFigure
{
    public override string Name => "level-load-hitch-ms";

    public override double Aim => 16;

    /// <summary>So many frames somebody looks at the menu before he presses.</summary>
    private const int FramesInMenu = 120;

    private readonly Stopwatch watch = new();

    protected override double MeasureFromMenu()
    {
        for (var i = 0; i < FramesInMenu; i++)
        {
            FrameLoop.Step(Frame);
            EndFrame();
        }
        var longest = 0.0;
        // Presses are dealt with inside a frame: what they put off to the next one must not count for both.
        Notices.Add(static () => SinglePlayerLogic.PlayLevel(0));
        StepUntil(() =>
        {
            longest = Math.Max(longest, EndFrame());
            return Shots && Shots.AcceptingSwipes;
        });
        return longest;
    }

    /// <summary>Waits for the screen; the milliseconds that the frame took.</summary>
    private double EndFrame()
    {
        var spent = watch.Elapsed;
        if (spent.TotalSeconds < Frame) Thread.Sleep(TimeSpan.FromSeconds(Frame) - spent);
        watch.Restart();
        return spent.TotalMilliseconds;
    }
}

namespace Ostrelle.Bench;

/// <summary>Bytes that a frame of a match allocates, from the first wait for the flick until goal or miss.</summary>
internal sealed class MatchBytesPerFrame : MatchFigure
{
    private const int WarmUp = 2;
    private const int Wait = 60;

    public override string Name => "match-bytes-per-frame";

    public override double Aim => 0;

    protected override double MeasureFromMenu()
    {
        Chance.Seed(1);
        SinglePlayerLogic.PlayLevel(4);
        var (bytes, frames) = (0L, 0);
        for (var shot = 0; shot < 5; shot++)
        {
            WaitForFlick();
            if (shot == WarmUp) (bytes, frames) = (0, 0);
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var i = 0; i < Wait; i++, frames++) FrameLoop.Step(Frame);
            Kick(new Vector3(6, 2, 0));
            for (; !Shots.GoalMissHappened; frames++) FrameLoop.Step(Frame);
            bytes += GC.GetAllocatedBytesForCurrentThread() - before;
        }
        return (double)bytes / frames;
    }
}

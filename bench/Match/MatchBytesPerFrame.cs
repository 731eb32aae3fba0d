namespace Ostrelle.Bench;

/// <summary>
/// Bytes that a frame of a match allocates, from the wait for the flick until goal or miss. The first kick of a match is left out:
/// it pays the energy, and the player's data are saved.
/// </summary>
internal sealed class MatchBytesPerFrame : MatchFigure
{
    private const int WarmUps = 3;
    private const int Kicks = 5;
    private const int Wait = 60;

    public override string Name => "match-bytes-per-frame";

    public override double Aim => 0;

    protected override double MeasureFromMenu()
    {
        TutorialManager._TutorialsComplete = true;
        // The first matches only warm up: clips are bound, letters drawn and voices read when they are first needed.
        for (var match = 0; match < WarmUps; match++)
        {
            Play();
            GraskFSM.pInstance.ChangeState(States.MainMenu);
            StepUntil(static () => UiMainMenu.Instance.isShown);
        }
        return Play();
    }

    private static double Play()
    {
        Chance.Seed(1);
        SinglePlayerLogic.PlayLevel(4);
        var (bytes, frames) = (0L, 0);
        for (var shot = 0; shot < Kicks; shot++)
        {
            WaitForFlick();
            if (shot == 1) (bytes, frames) = (0, 0);
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var i = 0; i < Wait; i++, frames++) FrameLoop.Step(Frame);
            Kick(new Vector3(6, 2, 0));
            for (; !Shots.GoalMissHappened; frames++) FrameLoop.Step(Frame);
            bytes += GC.GetAllocatedBytesForCurrentThread() - before;
        }
        return (double)bytes / frames;
    }
}

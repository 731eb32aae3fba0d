namespace Ostrelle.Bench;

/// <summary>
/// Bytes that nine of ten frames of a match stay below, from the wait for the flick until goal or miss. The first kick of a match is left out:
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
        var bytes = new List<long>();
        for (var shot = 0; shot < Kicks; shot++)
        {
            WaitForFlick();
            if (shot == 1) bytes.Clear();
            for (var i = 0; i < Wait; i++) bytes.Add(StepForBytes(Frame));
            Kick(new Vector3(6, 2, 0));
            while (!Shots.IsOver) bytes.Add(StepForBytes(Frame));
        }
        return NineOfTen(bytes);
    }
}

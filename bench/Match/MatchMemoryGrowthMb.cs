namespace Ostrelle.Bench;

/// <summary>What twenty matches leave behind in a run that has seen their levels, outfits and openings before.</summary>
internal sealed class MatchMemoryGrowthMb : MatchFigure
{
    private const int Matches = 20;

    public override string Name => "match-memory-growth-mb";

    public override double Aim => 5;

    protected override double MeasureFromMenu()
    {
        var before = PlayAll();
        return (PlayAll() - before) / 1048576.0;
    }

    /// <summary>The bytes that are left when the last match has gone and, as on the way to the next one, what nobody uses any more.</summary>
    private static long PlayAll()
    {
        for (var i = 0; i < Matches; i++) Play(i);
        FrameLoop.Step(Frame);
        Asset.CollectUnused();
        return GC.GetTotalMemory(forceFullCollection: true);
    }

    /// <summary>One shot, then back to the menu.</summary>
    private static void Play(int level)
    {
        PlayerIOManager.Energy.SetToFullEnergy();
        SinglePlayerLogic.PlayLevel(level);
        WaitForFlick();
        Kick(new Vector3(6, 2, 0));
        StepUntil(static () => Shots.IsOver);
        GraskFSM.pInstance.ChangeState(States.MainMenu);
        StepUntil(static () => UiMainMenu.Instance.isShown);
    }
}

namespace Ostrelle.Game;

/// <summary>Has an opponent's figure take its poses: <c>./play --scene bench-opponent</c>. In all others it isn't there.</summary>
public sealed class OpponentBench : Component
{
    public ChallengerModelAligner opponent;

    private DevPanel panel;

    protected override void OnFrame()
    {
        if (!panel) panel = DevPanel.For(this);
        panel.Begin(new Rect(8, 8, 260, 0));
        foreach (var mode in Enum.GetValues<PositionMode>())
            if (panel.Button(mode.ToString(), isChosen: opponent.pCurrentPositionMode == mode)) opponent.SetPositionMode(mode);
    }
}

namespace Ostrelle.Game;

/// <summary>Drives the state "OneVsOne": one match after the other against whoever comes.</summary>
public sealed class OneVsOneStateLogic : LiveMatchLogic<OneVsOneMatchManager>
{
    protected override Signal NewMatch => UiOneVsOnePostMatch.OnNewMatchButtonClicked;

    protected override StageManager.Mode Mode => StageManager.Mode.PvP;
}

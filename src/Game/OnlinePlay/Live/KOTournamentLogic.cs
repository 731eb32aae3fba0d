namespace Ostrelle.Game;

/// <summary>Drives the state "KOTournament": cups of two or three rounds.</summary>
public sealed class KOTournamentLogic : LiveMatchLogic<RealTimeTournamentManager>
{
    protected override Signal NewMatch => UIKOTournamentTree.OnNewMatchClicked;

    protected override StageManager.Mode Mode => StageManager.Mode.Tournament;
}

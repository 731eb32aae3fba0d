using System.Collections;
using Arena = Ostrelle.Game.ZVMatchArenaSettings.ZVMatchAreana;

namespace Ostrelle.Game;

/// <summary>A tournament of several rounds. Before, between and after his matches the player sees its tree.</summary>
public sealed class RealTimeTournamentManager : LiveMatchManager
{
    public override void DeInit()
    {
        if (UIKOTournamentTree.HasInstance()) UIKOTournamentTree.Instance.Hide(true);
        base.DeInit();
    }

    public override void JoinTournament(Arena arena)
    {
        base.JoinTournament(arena);
        UIKOTournamentTree.ShowTree(arena, this);
    }

    protected override void HideWaitingScreen()
    {
        if (UIKOTournamentTree.HasInstance()) UIKOTournamentTree.Instance.Hide(false);
    }

    protected override IEnumerator Announce(KOTournamentStageMatch match) =>
        match.IsPlayingUnderExtraTime ? base.Announce(match) : Say(HeaderTextManager.TournamentStage, match.pStage.ToString());

    /// <summary>Without a tree the next match begins at once.</summary>
    protected override void ShowPostMatchUI(KOTournamentStageMatch match)
    {
        var goesOn = match.HasLocalWinner && match.pStage > TournamentStages.Final;
        if (UIKOTournamentTree.HasInstance()) UIKOTournamentTree.Instance.ShowResults(goesOn ? EnterNextStage : null);
        else if (goesOn) EnterNextStage();
    }
}

using Arena = Ostrelle.Game.ZVMatchArenaSettings.ZVMatchAreana;

namespace Ostrelle.Game;

/// <summary>A single match: its players meet on one screen before it, and see the result on another.</summary>
public class OneVsOneMatchManager : LiveMatchManager
{
    protected override string ResultScreen => UiOneVsOnePostMatch.Template;

    public override void DeInit()
    {
        UiOneVsOnePreMatch.HidePreMatch();
        UiOneVsOnePostMatch.HidePostmatch();
        base.DeInit();
    }

    public override void JoinTournament(Arena arena)
    {
        base.JoinTournament(arena);
        ShowPreMatch();
    }

    protected override void HideWaitingScreen() => UiOneVsOnePreMatch.HidePreMatch();

    protected override void OnPlayersReadyForRematch()
    {
        UiOneVsOnePostMatch.HidePostmatch();
        ShowPreMatch();
        base.OnPlayersReadyForRematch();
    }

    protected override void OnLocalPlayerMatchEnded(KOTournamentStageMatch match)
    {
        var hasWon = match.HasLocalWinner;
        base.OnLocalPlayerMatchEnded(match);
        if (pIsPrivateTournament) return;
        BasicsTutorialFlowManager.EndFirstMatch(hasWon);
        UserData.Save();
    }

    /// <summary>A match that was won before it began comes here from the screen before it, which still has the figures.</summary>
    protected override void ShowPostMatchUI(KOTournamentStageMatch match)
    {
        if (UiOneVsOnePreMatch.HasInstance() && UiOneVsOnePreMatch.Instance.Object.Active) UiOneVsOnePreMatch.Instance.OnDidHide.AddForNext(_ => Delay(Show, 0));
        else Show();

        void Show() => UiOneVsOnePostMatch.ShowPostMatch(match, this);
    }

    protected void ShowPreMatch(string guest = null) => UiOneVsOnePreMatch.ShowPreMatch(mArena, UiStageSelection.Leave, guest);
}

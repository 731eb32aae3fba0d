using System.Collections;

namespace Ostrelle.Game;

/// <summary>From the end of a match to the next one.</summary>
public abstract partial class LiveMatchManager
{
    private const string PostMatchFilm = "cutscenes.gpak/PfCutScenePostMatch";

    /// <summary>So long the headline is read, with the winner and the loser below it.</summary>
    private const float ResultTime = 3;

    /// <summary>So long a press may still be meant for the ball.</summary>
    private const float LastFlicks = 0.8f;
    private const float NoticeTime = 1.5f;

    /// <summary>What a headline says to who hasn't won.</summary>
    protected const string Lost = "you_lose";

    /// <summary>The rematch was the player's wish.</summary>
    private bool hasAsked;

    /// <summary>The popup waits for somebody's answer.</summary>
    private bool isAsking;

    private static PopupPanel Popup => GuiManager.Instance.Popup;

    /// <summary>The panel with the result, if it is to be made ready while the film runs.</summary>
    protected virtual string ResultScreen => null;

    /// <summary>A match that was won before it began, while its stadium may have been loading, has nothing to show but its result.</summary>
    protected override void OnLocalPlayerMatchEnded(KOTournamentStageMatch match)
    {
        base.OnLocalPlayerMatchEnded(match);
        if (UiBottomBar.HasInstance()) UiBottomBar.Instance._MatchPlayed = true;
        if (LocalPlayer.HasLeft)
        {
            OnLocalPlayerMatchAborted(match);
            return;
        }
        if (mStageMatch != match)
        {
            ClearStage();
            mMatchLogic.DeInitialize();
            HideWaitingScreen();
            ShowPostMatchUI(match);
            return;
        }
        var result = DescribeResult(match);
        ClearStage();
        HeaderTextManager.ShowText(HeaderTextManager.MatchResults, Localization.Get(result));
        if (FindReason(match) is { } reason) NotificationPanel.ShowUI(Localization.Get(reason));
        AudioController.PlayVO(Chance.Pick(result == Lost ? Sounds.MatchLoseVOs : Sounds.MatchWonVOs));
        Lead(ShowResult(match));
    }

    /// <summary>The text of the headline.</summary>
    protected virtual string DescribeResult(KOTournamentStageMatch match) => match.HasLocalWinner ? "youWin" : Lost;

    /// <summary>Where the points alone don't tell why somebody has won: they are the same, or the player led and was away too long. Or he was alone, and had time left.</summary>
    private string FindReason(KOTournamentStageMatch match) =>
        match.GetTiedPlayersInMatch<KOTournamentPlayer>().Count > 0 ? "tie_decided"
        : match.GetWinner() is { } winner && winner.Score < LocalPlayer.Score ? "match_went_on"
        : match.MaxPlayersCount == 1 && match.GetRemainingTime > 0 && !ZVMultiplayerManager.pIsInRoom ? "challenge_cut"
        : null;

    /// <summary>Where the player reads the result and goes on from.</summary>
    protected abstract void ShowPostMatchUI(KOTournamentStageMatch match);

    protected override void OnRequestingRematch(KOTournamentPlayer player)
    {
        (hasAsked, isAsking) = (player.IsLocal, true);
        if (player.IsLocal) Popup.ShowPanel(new PopupData { title = "rematch", message = WithNames("opponentResponse", PlayerManager.Players.Where(static other => !other.IsLocal)), secondsLeft = GetSecondsLeft }, localize: true);
        else Popup.ShowPanel(new PopupData
        {
            title = "rematch", message = WithNames("rematchRequest", [player]), secondsLeft = GetSecondsLeft, okayText = "accept", cancelText = "reject", showOk = true, showCancel = true, isInvitation = true,
            onOkayClicked = () => AnswerRematch(MatchStake.CanPay(mArena._BetAmount)), onCancelClicked = () => AnswerRematch(false),
        }, localize: true);
    }

    private static string WithNames(string text, IEnumerable<Player> players) => string.Format(Localization.Get(text), string.Join(", ", players.Select(static player => player.Name)));

    private float GetSecondsLeft() => mWaitCountDown;

    protected override void OnPlayersReadyForRematch()
    {
        if (hasAsked) Tell("rematch_accepted");
        else EndQuestion();
        base.OnPlayersReadyForRematch();
    }

    /// <summary>Who has refused knows, and who hasn't made up his mind needn't any more.</summary>
    protected override void OnPlayersRejectingRematch()
    {
        if (HasAgreed) Tell("rematch_rejected");
        else if (isAsking) EndQuestion();
    }

    /// <summary>No answer is heard without a line. What becomes of the question is told when it is back.</summary>
    private void StopAskingWithoutLine()
    {
        if (isAsking && !ZVPhotonPlayer.CanReachRoom) EndQuestion();
    }

    private void EndQuestion()
    {
        isAsking = false;
        Popup.HidePanel();
    }

    private void Tell(string answer)
    {
        isAsking = false;
        Popup.ShowPanel(new PopupData { title = "rematch", message = answer }, localize: true);
        Popup._SubState = answer;
        Delay(() =>
        {
            // Somebody may have asked anew.
            if (Popup._SubState == answer) Popup.HidePanel();
        }, NoticeTime);
    }

    private IEnumerator ShowResult(KOTournamentStageMatch match)
    {
        ZVAnalyticsManager.SendStep(Names._MatchResultCutscene);
        PlayFilm(match);
        if (ResultScreen is { } screen) GuiManager.Expect(screen);
        for (var waited = 0f; waited < ResultTime && (waited < LastFlicks || !CutsceneManager.IsSkipped()); waited += Clock.Delta) yield return null;
        // A slow machine shows the film a little longer, and not an empty pitch behind a sign that it loads.
        while (GuiManager.IsOpening) yield return null;
        CutsceneManager.Clear();
        ClearFilm();
        HeaderTextManager.HideUi();
        mMatchLogic.DeInitialize();
        MenuMusic.Play();
        ShowPostMatchUI(match);
    }

    /// <summary>The winner cheers, and the others don't.</summary>
    private void PlayFilm(KOTournamentStageMatch match)
    {
        var figures = match.GetPlayersInMatch<KOTournamentPlayer>().Where(static player => !player.IsLocal)
            .Select(static player => ChallengerMannequin.Instance.GetChallenger(player.UserID)).Where(static figure => figure);
        PlayerModelAligner.Instance.Object.SetActive(true);
        // Or the player would stand there twice, as the match's kicker and as the menus' figure.
        if (mMatchLogic.scenarioLogic.player is var kicker && kicker) kicker.Object.SetActive(false);
        CutsceneManager.StartMovie(PostMatchFilm, Object, [(int)StageManager.currentStage, PlayerModelAligner.Instance, figures.ToArray(), DescribeResult(match) == Lost ? match.GetWinner() : LocalPlayer]);
    }

    /// <summary>The figures of the menus leave the pitch, or they would stand there in the next match.</summary>
    private static void ClearFilm()
    {
        PlayerModelAligner.Instance.SetPositionMode(PositionMode.SinglePlayer);
        ChallengerMannequin.Instance.ResetAllChallengerPosition();
    }
}

namespace Ostrelle.Game;

/// <summary>When the player's line breaks in a match, he waits on the pitch: nobody would hear of his goals.</summary>
public abstract partial class LiveMatchManager
{
    /// <summary>Shots that the others haven't been told of yet: the ball was in the air when the line broke.</summary>
    private readonly Queue<(int Points, int Multiplier, float Progress)> untold = [];

    /// <summary>The player was about to shoot.</summary>
    private bool isHeld;

    /// <summary>What he has shot, also if nobody could be told of all of it.</summary>
    protected int OwnPoints => LocalPlayer.Score + untold.Sum(static shot => shot.Points);

    protected override void OnTournamentCancelled()
    {
        base.OnTournamentCancelled();
        MatchStake.Explain("match_cancelled");
    }

    protected override void OnLeftBehind()
    {
        base.OnLeftBehind();
        MatchStake.Explain(UserData.pInstance.StakeInDoubt is { HasLeft: false } ? MatchStake.OpenEnd : "match_went_on");
    }

    /// <summary>While a match is looked for, played and talked about, a ribbon says how things stand, and nothing covers the screens.</summary>
    private void WatchConnection(bool isWatched)
    {
        UIPlayerConnectivityIssue.Enable(isWatched);
        GuiManager.AllowNoInternetPopUp(!isWatched);
        ZVMultiplayerManager.AllowRetryConnectionPopUp(!isWatched);
        if (isWatched) UIPlayerConnectivityIssue.OnLeave.AddOnce(OnLeaveWithoutLine);
        else UIPlayerConnectivityIssue.OnLeave.Remove(OnLeaveWithoutLine);
    }

    /// <summary>The way out of every screen, whatever else it has.</summary>
    private void OnLeaveWithoutLine()
    {
        if (!HasStake && !IsPlaying) UiStageSelection.Leave();
        else Popup.ShowPanel(new PopupData
        {
            title = "exit_tournament_title", message = FindWarning("quit_match"), okayText = "leave", cancelText = "keep_playing", showOk = true, showCancel = true, onOkayClicked = LeaveMatch,
        }, localize: true);
    }

    /// <summary>The match may be over by now, and its screens may have gone.</summary>
    private void LeaveMatch()
    {
        if (!this) return;
        if (IsPlaying) OnQuitGame();
        else UiStageSelection.Leave();
    }

    private void OnShotEnd(MatchChangeType change)
    {
        var shots = mMatchLogic.scenarioLogic;
        untold.Enqueue((StageManager.matchStateData.GetLastShotScore(), shots.pMultiplier, shots.GetMultiplierProgressValue()));
        TellShots();
    }

    private void TellShots()
    {
        while (untold.Count > 0 && ZVPhotonPlayer.CanReachRoom)
        {
            var (points, multiplier, progress) = untold.Dequeue();
            LocalPlayer.OnShotEnd(points, multiplier, progress);
        }
    }

    /// <summary>A shot that has been begun may end.</summary>
    private void HoldShots()
    {
        if (mStageMatch?.GetStatus() != ZVMatch.Status.Started) return;
        var (shots, canShoot) = (mMatchLogic.scenarioLogic, ZVPhotonPlayer.CanReachRoom);
        if (canShoot && isHeld) (isHeld, shots.AcceptingSwipes) = (false, true);
        else if (!canShoot && shots.AcceptingSwipes && shots.player.currentKickState != KickAnimState.KickTakeOver) (isHeld, shots.AcceptingSwipes) = (true, false);
    }
}

namespace Ostrelle.Game;

/// <summary>When the player's line breaks in a match, he waits on the pitch: nobody would hear of his goals.</summary>
public abstract partial class LiveMatchManager
{
    /// <summary>Shots that the others haven't been told of yet: the ball was in the air when the line broke.</summary>
    private readonly Queue<(int Points, int Multiplier, float Progress)> untold = [];

    /// <summary>The player was about to shoot.</summary>
    private bool isHeld;

    /// <summary>A ribbon says how things stand, and nothing covers the pitch.</summary>
    private static void WatchConnection(bool isOnPitch)
    {
        UIPlayerConnectivityIssue.Enable(isOnPitch);
        GuiManager.AllowNoInternetPopUp(!isOnPitch);
        ZVMultiplayerManager.AllowRetryConnectionPopUp(!isOnPitch);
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

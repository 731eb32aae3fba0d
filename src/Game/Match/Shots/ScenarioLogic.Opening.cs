using System.Collections;

namespace Ostrelle.Game;

/// <summary>From the run-up to the accepted flick: lets the player in once kicker, camera, briefing and count-down are done.</summary>
public sealed partial class ScenarioLogic
{
    /// <summary>So long a flick doesn't move the kicker, or a finger that rests on the screen would.</summary>
    private const float ScrubDelay = 0.5f;

    /// <summary>More time has been bought: the round goes on.</summary>
    public void ShowCountDown()
    {
        if (Mode.HasRounds && !IsKickQuest) ShowCountDown(true, true);
    }

    /// <summary>Counts down where the mode does so. A career match never does.</summary>
    public void ShowCountDown(bool inStatus, bool inTimePurchased)
    {
        if (Mode.HasRounds)
        {
            if (_LifeCountPanel) _LifeCountPanel.ShowingWorldTour(inStatus && inTimePurchased && !IsKickQuest, inTimePurchased);
            return;
        }
        if (!inStatus || !_Countdown) return;
        AcceptingSwipes = false;
        if (!Mode.HasClock && (StageManager.currentStage == Stage.FTUE || IsKickQuest)) return;
        if (!Mode.HasClock) ShowPauseButton(false);
        _Countdown.OnCountDownDone.AddOnce(HandleOnCountDownDone);
        _Countdown.ShowCountDown();
    }

    /// <summary>The kicker's clip runs at its own speed again, and so does the stadium's sound.</summary>
    public void EndBulletTime()
    {
        if (player) player.AnimSpeed = 1;
        if (matchCrowdAudio) matchCrowdAudio.StopBulletTimeAudio();
    }

    /// <summary>Lets the player have powerups in the present shot.</summary>
    public void OpenPowerups() =>
        PowerupManager.Initialize(_BallRigidbody.Transform, player ? player.ImpactBone : null, goal.bottomCenter.Position);

    /// <summary>For a lesson that gives the player a moment first.</summary>
    public IEnumerator StartTutorial(string key, float delay)
    {
        yield return Wait.Seconds(delay);
        TutorialManager.StartTutorial(key);
    }

    /// <summary>The kicker stands by the ball and waits for the flick.</summary>
    private void HandleOnApproachComplete(PrototypePlayer kicker)
    {
        if (phase == ShotPhase.Taken)
        {
            TakeFlick();
            return;
        }
        if (kicker) kicker.AnimSpeed = 0;
        if (matchCrowdAudio) matchCrowdAudio.StartBulletTimeAudio();
        if (hud && hud.powerUpPanel && !mClimaxShot) hud.powerUpPanel.UpdateAllPowerUpSlots();
        if (HasPowerups)
        {
            if (!cam || cam.GetState() != FieldCameraController.State.MatchIntro) OpenPowerups();
            if (PowerupManager.Instance) PowerupManager.Instance.HasCompletedApproachAnimation = true;
        }
        if (StageManager.currentStage == Stage.FTUE && StageManager.matchStateData is { currentScenario: 4 }) TeachFireBall();
        TryStartAcceptingSwipes();
        if (!_acceptingSwipes) flickTracker.AwaitKicker(false);
        SetTrail(0);
        goal.Initialize();
    }

    private void HandleOnFieldCamStateChange(FieldCameraController.State state)
    {
        // During the flight into the stadium a press that means to hurry it on must not buy anything.
        if (state == FieldCameraController.State.PreKickUnlocked && phase != ShotPhase.None && HasPowerups) OpenPowerups();
        if (state is FieldCameraController.State.ScenarioIntro or FieldCameraController.State.PreKickUnlocked) TryStartAcceptingSwipes();
    }

    /// <summary>Kicker, camera and briefing may be ready in any order; the last one lets the player in.</summary>
    private void TryStartAcceptingSwipes()
    {
        if (phase != ShotPhase.Open || isBriefing || _acceptingSwipes) return;
        if (player && player.IsApproaching) return;
        if (cam && cam.GetState() != FieldCameraController.State.PreKickUnlocked) return;
        HandleOnCountDownDone();
        if (cam) cam.SetState(FieldCameraController.State.PreKickLocked);
    }

    /// <summary>Once a shot, and only where it asks for that: no other match has this panel.</summary>
    private void ServeGesture()
    {
        if (data.gesture == GesturePattern.None || mClimaxShot || gestureResult is not null) return;
        GuiManager.Open<GesturePanel>("match.gpak/GesturePanel", panel =>
        {
            if (gesturePanel != panel) panel.OnGestureComplete.Add(HandleOnGestureComplete);
            (gesturePanel = panel).Serve(data.gesture, data.gestureDifficulty);
        });
    }

    /// <summary>A perfect trace is worth a golden ball.</summary>
    private void HandleOnGestureComplete(GestureResult result)
    {
        if (result.percentComplete == 1) GiveFree(PowerupType.GoldenBall);
        gestureResult = result;
        if (player) player.AnimSpeed = 1;
    }

    private void HandleOnCountDownDone()
    {
        if (_Countdown)
        {
            if (_Countdown.IsCountingDown()) return;
            _Countdown.OnCountDownDone.Remove(HandleOnCountDownDone);
            ShowPauseButton(!mClimaxShot);
        }
        if (mClimaxShot) GiveFree(PowerupType.BonusShot);
        else if (MatchLogic.pIsMatchingEndingNow) return;
        AcceptingSwipes = true;
        ServeGesture();
        if (HasWords && !Mode.IsRace && player && player.IsBallInAir && StageManager.matchStateData is { currentScenario: 0 }) shotFeedbackPanel.AdviseUntilKick("ball_hangs");
    }

    private void ShowPauseButton(bool isShown)
    {
        if (hud && hud._PauseBtn) hud._PauseBtn.SetActive(isShown);
    }

    private void BeginAccepting()
    {
        timeSinceAcceptingSwipes = 0;
        var (kicker, place) = player ? (player.Transform, player.GhostBallPosition) : (Transform, _BallRigidbody.Transform.Position);
        kickHandler.Initialize(_BallRigidbody, kicker, place, data.kickType == KickType.Header, false, goal.bottomCenter.Position);
    }

    private void HandleOnKickScrubUpdate(float value)
    {
        if (timeSinceAcceptingSwipes < ScrubDelay || Kicked) return;
        if (player) player.SetScrubGoal(value);
        if (matchCrowdAudio) matchCrowdAudio.UpdateCrowdPitch(value);
    }

    /// <summary>For whoever watches the kicker runs up once more, so that he is seen in time.</summary>
    private void HandleOnKickDataReady(KickData kickData)
    {
        phase = ShotPhase.Taken;
        if (!player || !Mode.IsWatched)
        {
            TakeFlick();
            return;
        }
        kickHandler.StopNewFlicks();
        player.ResetAndStart(data.kickType, true);
    }

    /// <summary>One flick a shot: the kicker takes over.</summary>
    private void TakeFlick()
    {
        if (player) player.FlickKickTakeover(false);
        if (goalieController) goalieController.PlayerKicked();
        kickHandler.StopNewFlicks();
        if (!player) HandleOnKickImpact();
    }

    private void TeachFireBall()
    {
        if (hud && hud.powerUpPanel) hud.powerUpPanel.Object.SetActive(true);
        TutorialManager.StartPowerupTutorial(PowerupType.FireBall);
    }

    /// <summary>The store lies over the pitch meanwhile.</summary>
    private void HandleOnOutOfCurrency(bool isBack)
    {
        if (phase == ShotPhase.None) return;
        if (!isBack) mPreviousSwipeFlag = AcceptingSwipes;
        AcceptingSwipes = isBack && mPreviousSwipeFlag;
    }

    private void HandleOnPowerupActivated(PowerupType type)
    {
        if (type == PowerupType.ComboBooster && !Mode.SellsPowerups && BoosterManager.GetRuleSetFor(type) is { } booster)
            mScoringSystem.SetComboBonus(booster._PercentageIncreaseInStat);
    }
}

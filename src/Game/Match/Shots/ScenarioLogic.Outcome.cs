/*
 * Carries a shot from ball contact to its result, with phase deciding which steps still act.
 * HandleOnKickImpact sets the deadline, marks the shot as Kicked and lists the struck balls in
 * goal.InPlay; from then on the physics step gives up balls that turn back and declares a miss
 * when time runs out. HandleOnGoal and HandleOnMiss settle combo and multiplier before they raise
 * their signals, then both go through EndScenario and shut the goal down. Cancel leaves this path
 * at any point and clears the combo too.
 */
namespace Ostrelle.Game;

/// <summary>From the kick to the end of the shot.</summary>
public sealed partial class ScenarioLogic
{
    /// <summary>From this moment on a ball that is still under way has missed.</summary>
    private float timeOut;

    private bool HasWords => shotFeedbackPanel && Mode.HasWords;

    /// <summary>Abandons the shot.</summary>
    public void Cancel()
    {
        StopAllRoutines();
        // With no phase, a contact that still arrives is ignored and the physics step does
        // nothing.
        phase = ShotPhase.None;
        isBriefing = false;
        AcceptingSwipes = false;
        RemoveDefendersAndTeammates();
        defenderOutfit = null;
        RemoveCollectibles();
        if (goalieController) goalieController.DeInit("Scenario Cancel");
        if (player) player.Reset(false);
        if (HasPowerups) PowerupManager.Deinitialize();
        if (gesturePanel) gesturePanel.Hide(false);
        goal.Deinitialize();
        mScoringSystem.ResetToDefault();
        mScoreMultiplier = mStreakBonus = 0;
        RemoveClimaxEffects();
    }

    /// <summary>The match is over: the keeper gets changed.</summary>
    public void OnFinalScenarioOver()
    {
        if (goalieController) goalieController.DeInit("OnFinalScenarioOver");
    }

    /// <summary>A ball that no longer moves toward the goal has missed it.</summary>
    protected override void OnPhysicsStep()
    {
        if (phase != ShotPhase.Kicked) return;
        if (Clock.Time >= timeOut) goal.Miss();
        if (PowerupManager.PowerupIsActive(PowerupType.MagnetBall)) return;
        // Runs from the end, so a ball can leave the list without the next one being skipped. A
        // ball at rest in front of the line is lost; one that rolls back behind it still counts as
        // on its way.
        for (var i = goal.InPlay.Count - 1; i >= 0; i--)
            if (!IsOnItsWay(goal.InPlay[i])) goal.Lose(goal.InPlay[i]);
    }

    /// <summary>A fire ball burns the balls beside it.</summary>
    private bool IsOnItsWay(Body ball) => ball && (ball.Velocity.Z > 0 || ball.Transform.Position.Z >= goal.bottomCenter.Position.Z);

    private void HandleOnKickImpact()
    {
        if (phase is ShotPhase.None or ShotPhase.Over) return;
        _BallRigidbody.IsKinematic = false;
        if (HasPowerups && PowerupManager.Instance) PowerupManager.Instance.HasCompletedApproachAnimation = false;
        SetTrail(ballTrailTime);
        if (matchCrowdAudio) matchCrowdAudio.UpdateCrowdPitch(1);
        if (HasPowerups) PowerupManager.DisablePurchasing();
        QuestTimer.pStartTimer = true;
        if (hud && hud.Object.Active && hud.powerUpPanel) hud.powerUpPanel.DisablePowerUpSlot();
        phase = ShotPhase.Kicked;
        if (HasPowerups) PowerupManager.HandleOnKick();
        // Must be renewed for each kick: the last shot's deadline has passed, and the next physics
        // step would call a miss at once.
        timeOut = Clock.Time + goalTimeout;
        kickHandler.ApplyKickImpact();
        goal.InPlay.AddRange(kickHandler.Balls);
        if (cam) cam.SetState(FieldCameraController.State.PostKick);
        TutorialManager.DelayedFinishActiveTutorial();
        OnKick.Raise();
    }

    private void HandleOnGoal(Body scoringBall)
    {
        if (mClimaxShot) CelebrateClimax();
        else
        {
            mStreakBonus++;
            mScoringSystem.OnGoal(Goal.Zone);
        }
        var place = goal.bottomCenter.ToLocal(scoringBall.Transform.Position);
        // In the bonus shot mStreakBonus holds what the count added up: three kicks left at 5 each
        // give 15. Otherwise mScoreMultiplier is added on top for this goal and cleared below.
        var multiplier = mClimaxShot ? mStreakBonus : pMultiplier + mScoreMultiplier;
        OnGoal.Raise(this, multiplier, new Vector2(place.X, place.Y), Goal.Zone);
        var bringsNothing = Mode.HasRounds && QuestManager.Instance && QuestManager.Instance.HasPassedItems;
        mScoreMultiplier = 0;
        if (HasPowerups) PowerupManager.HandleOnGoal();
        if (matchCrowdAudio) matchCrowdAudio.AddGoal(ReachedBonusCombo);
        EndScenario(true);
        if (Mode.CountsGoals && UserData.IsReady) UserData.pInstance.TotalGoals++;
        if (HasWords) shotFeedbackPanel.HandleOnGoal();
        if (HasWords && bringsNothing) shotFeedbackPanel.Remind("goal_without_item");
        goal.Deinitialize();
        if (hud) hud.OnPlayerShotCompleted(mScoringSystem, true);
    }

    private void HandleOnMiss()
    {
        // A bonus goal is reported through CelebrateClimax, so either result reaches the report.
        if (mClimaxShot) ReportClimax();
        mScoringSystem.OnMiss();
        mStreakBonus = 0;
        OnMiss.Raise(this);
        if (HasPowerups) PowerupManager.HandleOnMiss();
        if (matchCrowdAudio) matchCrowdAudio.AddMiss();
        EndScenario(false);
        if (HasWords)
        {
            shotFeedbackPanel.HandleOnMiss();
            shotFeedbackPanel.Explain(Get<FlickAdvice>().AfterMiss);
        }
        goal.Deinitialize();
        if (hud) hud.OnPlayerShotCompleted(mScoringSystem, false);
    }

    private void EndScenario(bool isGoal)
    {
        phase = ShotPhase.Over;
        if (HasPowerups) PowerupManager.HandleScenarioEnd();
        SetTrail(0);
        // ServeGesture asks for a trace only while this is null, so the next shot can ask again.
        gestureResult = null;
        // After a bonus goal the effects must stay, because the clip started by CelebrateClimax
        // plays on them.
        if (!mClimaxShot && !isGoal) RemoveClimaxEffects();
        // Listeners find the phase already Over, but the goal is deinitialized only after they
        // return.
        OnScenarioComplete.Raise(this, mClimaxShot, isGoal);
    }

    private void SetTrail(float seconds)
    {
        if (player && player._BallTrailRenderer) player._BallTrailRenderer.Seconds = seconds;
    }
}

using System.Collections;

namespace Ostrelle.Game;

/// <summary>From the kick to the end of the shot.</summary>
public sealed partial class ScenarioLogic
{
    /// <summary>Abandons the shot.</summary>
    public void Cancel()
    {
        StopAllRoutines();
        initialized = kicked = goalHappened = misshappened = false;
        AcceptingSwipes = false;
        RemoveDefendersAndTeammates();
        if (goalieController) goalieController.DeInit("Scenario Cancel");
        if (player) player.Reset(false);
        if (HasPowerups) PowerupManager.Deinitialize();
        goal.Deinitialize();
        mScoreMultiplier = mStreakBonus = 0;
    }

    /// <summary>The match is over: the keeper gets changed.</summary>
    public void OnFinalScenarioOver()
    {
        if (goalieController) goalieController.DeInit("OnFinalScenarioOver");
    }

    /// <summary>A ball that no longer moves toward the goal has missed it.</summary>
    protected override void OnPhysicsStep()
    {
        if (!kicked || GoalMissHappened) return;
        if (PowerupManager.PowerupIsActive(PowerupType.MagnetBall) || PowerupManager.PowerupIsActive(PowerupType.MultiBall)) return;
        if (_BallRigidbody.Velocity.Z <= 0 && _BallRigidbody.Transform.Position.Z < goal.bottomCenter.Position.Z) goal.TriggerMissHelper(1);
    }

    private void HandleOnKickImpact()
    {
        _BallRigidbody.IsKinematic = false;
        if (HasPowerups && PowerupManager.Instance) PowerupManager.Instance.HasCompletedApproachAnimation = false;
        SetTrail(ballTrailTime);
        if (matchCrowdAudio) matchCrowdAudio.UpdateCrowdPitch(1);
        if (HasPowerups) PowerupManager.DisablePurchasing();
        kicked = true;
        if (HasPowerups) PowerupManager.HandleOnKick();
        StartRoutine(TimeOut());
        kickHandler.ApplyKickImpact();
        if (cam) cam.SetState(FieldCameraController.State.PostKick);
        OnKick.Raise();
    }

    private IEnumerator TimeOut()
    {
        yield return Wait.Seconds(goalTimeout);
        goal.TriggerMissHelper(3);
    }

    private void HandleOnGoal(Body scoringBall)
    {
        mStreakBonus++;
        if (!initialized || kicked && GoalMissHappened) return;
        var place = goal.bottomCenter.ToLocal(scoringBall.Transform.Position);
        var zone = goal.ShowHitPointSprite();
        OnGoal.Raise(this, 1 + mScoreMultiplier, new Vector2(place.X, place.Y), zone);
        mScoreMultiplier = 0;
        if (HasPowerups) PowerupManager.HandleOnGoal();
        if (matchCrowdAudio) matchCrowdAudio.AddGoal(ReachedBonusCombo);
        EndScenario(true);
        goal.Deinitialize();
    }

    private void HandleOnMiss()
    {
        mStreakBonus = 0;
        if (!initialized || kicked && GoalMissHappened) return;
        OnMiss.Raise(this);
        if (HasPowerups) PowerupManager.HandleOnMiss();
        if (matchCrowdAudio) matchCrowdAudio.AddMiss();
        EndScenario(false);
        goal.Deinitialize();
    }

    private void EndScenario(bool isGoal)
    {
        if (GoalMissHappened) return;
        goalHappened = isGoal;
        misshappened = !isGoal;
        if (HasPowerups) PowerupManager.HandleScenarioEnd();
        SetTrail(0);
        OnScenarioComplete.Raise(this, mClimaxShot, isGoal);
    }

    private void SetTrail(float seconds)
    {
        if (player && player._BallTrailRenderer) player._BallTrailRenderer.Seconds = seconds;
    }
}

namespace Ostrelle.Game;

/// <summary>Takes one shot after the other: lets a flick in, releases the ball, and says how the shot ended.</summary>
public sealed class PracticeShot : BaseBehaviour
{
    /// <summary>Seconds from the accepted flick until the foot meets the ball.</summary>
    public float impactDelay = 0.2f;

    /// <summary>Seconds after which a ball that is still under way counts as a miss.</summary>
    public float goalTimeout = 3;

    public Goal goal;
    public Body ball;
    public Vector3 ballPlace;

    private KickHandler kickHandler;
    private bool isKicked;

    /// <summary>The shot has ended in a goal or a miss.</summary>
    public bool IsDecided { get; private set; }

    /// <summary>The zone of the goal counted from 1; 0 for a miss.</summary>
    public int Stars { get; private set; }

    /// <summary>Puts the ball back and waits for a flick.</summary>
    public void Begin()
    {
        CancelDelayed();
        IsDecided = isKicked = false;
        Stars = 0;
        ball.IsKinematic = true;
        ball.Transform.SetWorldPose(ballPlace, Quaternion.Identity);
        PowerupManager.Deinitialize();
        PowerupManager.Initialize(ball.Transform, null, goal.bottomCenter.Position);
        goal.Initialize();
        kickHandler.Initialize(ball, Transform, ballPlace, ballInAir: false, autoKick: false, goal.bottomCenter.Position);
    }

    protected override void OnWake()
    {
        Transform.Position = ballPlace with { Y = 0 };
        kickHandler = Get<KickHandler>();
        kickHandler.OnKickDataReady.Add(HandleOnKickDataReady);
        Goal.OnGoal.Add(HandleOnGoal);
        Goal.OnMiss.Add(HandleOnMiss);
    }

    protected override void OnPhysicsStep()
    {
        if (!isKicked || IsDecided || ball.Velocity.Z > 0 || ball.Transform.Position.Z >= goal.bottomCenter.Position.Z) return;
        if (!PowerupManager.PowerupIsActive(PowerupType.MagnetBall) && !PowerupManager.PowerupIsActive(PowerupType.MultiBall))
            goal.TriggerMissHelper(1);
    }

    private void HandleOnKickDataReady(KickData kickData)
    {
        kickHandler.StopNewFlicks();
        Delay(HandleOnKickImpact, impactDelay);
    }

    private void HandleOnKickImpact()
    {
        isKicked = true;
        PowerupManager.DisablePurchasing();
        PowerupManager.HandleOnKick();
        Delay(HandleOnTimeout, goalTimeout);
        kickHandler.ApplyKickImpact();
    }

    private void HandleOnTimeout() => goal.TriggerMissHelper(3);

    private void HandleOnGoal(Body scoringBall)
    {
        var stars = goal.ShowHitPointSprite();
        PowerupManager.HandleOnGoal();
        End(stars);
    }

    private void HandleOnMiss()
    {
        PowerupManager.HandleOnMiss();
        End(0);
    }

    private void End(int stars)
    {
        CancelDelayed();
        Stars = stars;
        IsDecided = true;
        PowerupManager.HandleScenarioEnd();
        goal.Deinitialize();
        kickHandler.Deinitialize();
    }
}

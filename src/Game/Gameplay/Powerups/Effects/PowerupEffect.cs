namespace Ostrelle.Game;

/// <summary>
/// A powerup at work: it follows the kicker's foot until the kick, then the ball, and shows its particles and trails at
/// the moments of the shot. Subclasses add what the powerup does; the bonus shot has nothing to add.
/// </summary>
public class PowerupEffect : BaseBehaviour
{
    /// <summary>For how much of its last seconds the visible part goes on as before.</summary>
    private const float BurningShare = 0.5f;

    public PowerupType type = PowerupType.Undefined;

    /// <summary>The visible part.</summary>
    public SceneObject vfxObject;

    /// <summary>Seconds that the visible part lives on after the shot.</summary>
    public float vfxDestroyDelay = 1;

    /// <summary>Seconds that the effect itself lives on after the shot.</summary>
    public float selfDestroyDelay = 1;

    public FollowRotationType rotType;
    public List<ParticleSystem> initializationParticles = [];
    public bool initializationParticlesChildrenToo;
    public List<ParticleSystem> kickParticles = [];
    public bool kickParticlesChildrenToo;
    public List<ParticleSystem> goalParticles = [];
    public bool goalParticlesChildrenToo;
    public bool stopInitParticlesOnKick = true;
    public bool stopKickParticlesOnGoal;
    public List<PowerupTrail> powerupTrails = [];

    private Transform target;
    private bool playedGoalParticles;
    private bool flaggedForCleanup;

    protected Transform ballTarget { get; private set; }

    protected Body ballRigidbody { get; private set; }

    protected Vector3 goalTarget { get; private set; }

    protected PowerupAudioController powerupAudio { get; private set; }

    protected bool initialized { get; set; }

    protected bool kicked { get; private set; }

    /// <summary>Called once, right after the effect was made.</summary>
    public virtual void Initialize(Transform ball, Transform foot, Vector3 goalPoint)
    {
        goalTarget = goalPoint;
        ballTarget = ball;
        target = foot;
        ballRigidbody = ball.Get<Body>();
        powerupAudio = PowerupManager.PowerupAudio;
        if (rotType == FollowRotationType.AlwaysIdentity) Transform.Rotation = Quaternion.Identity;
        initialized = true;
        Play(initializationParticles, initializationParticlesChildrenToo);
        Trigger(TriggerTime.Init);
    }

    public virtual void HandleOnKick()
    {
        target = ballTarget;
        Play(kickParticles, kickParticlesChildrenToo);
        if (stopInitParticlesOnKick) Stop(initializationParticles, initializationParticlesChildrenToo);
        Trigger(TriggerTime.Kick);
        kicked = true;
    }

    public virtual void HandleOnGoal()
    {
        if (!playedGoalParticles) Play(goalParticles, goalParticlesChildrenToo);
        playedGoalParticles = true;
        if (stopKickParticlesOnGoal) Stop(kickParticles, kickParticlesChildrenToo);
        Trigger(TriggerTime.Goal);
    }

    public virtual void HandleOnMiss() { }

    /// <summary>The shot is decided: the effect fades out.</summary>
    public virtual void HandleEndScenario()
    {
        if (initialized) Cleanup(vfxDestroyDelay, selfDestroyDelay);
    }

    /// <summary>Ends the effect at once.</summary>
    public void Cleanup() => Cleanup(0, 0);

    /// <summary>Gives back what the effect has taken hold of and goes, once, after the given seconds.</summary>
    public void Cleanup(float vfxDelay, float selfDelay)
    {
        if (flaggedForCleanup) return;
        flaggedForCleanup = true;
        Release(vfxDelay);
        foreach (var trail in powerupTrails) trail.StopFading();
        if (vfxObject)
        {
            vfxObject.Destroy(vfxDelay);
            if (vfxDelay > 0) Delay(DieDown, vfxDelay * BurningShare);
        }
        Object.Destroy(selfDelay);
    }

    /// <summary>From now on the effect keeps its direction. For clips of templates.</summary>
    public void LockRotation() => rotType = FollowRotationType.Locked;

    /// <summary>What a subclass has to undo when the effect ends.</summary>
    protected virtual void Release(float vfxDelay) { }

    /// <summary>Late, when ball and foot stand where the camera will see them.</summary>
    protected override void OnLateFrame()
    {
        if (!initialized || !target) return;
        Transform.Position = target.Position;
        if (rotType == FollowRotationType.MatchRotation) Transform.Rotation = target.Rotation;
        else if (rotType == FollowRotationType.AlwaysFaceVelocity && ballRigidbody.Velocity is var velocity && velocity != Vector3.Zero)
            Transform.Rotation = Maths.LookRotation(velocity);
        foreach (var trail in powerupTrails) trail.Fade(Clock.Delta);
    }

    /// <summary>What is in the air has time to fade before the visible part goes.</summary>
    private void DieDown()
    {
        if (!vfxObject) return;
        foreach (var system in vfxObject.GetAllInChildren<ParticleSystem>()) system.Stop(withChildren: false);
    }

    private void Trigger(TriggerTime moment)
    {
        ZVDebug.LogWarning("Trail Trigger " + moment);
        foreach (var trail in powerupTrails) trail.Trigger(moment);
    }

    private static void Play(List<ParticleSystem> systems, bool childrenToo)
    {
        foreach (var system in systems) system.Play(childrenToo);
    }

    private static void Stop(List<ParticleSystem> systems, bool childrenToo)
    {
        foreach (var system in systems) system.Stop(childrenToo);
    }
}

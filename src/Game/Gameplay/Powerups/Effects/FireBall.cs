namespace Ostrelle.Game;

/// <summary>Burns the first defender or keeper out of its way, and all other powerups of the shot with him.</summary>
public sealed class FireBall : PowerupEffect
{
    /// <summary>How far a victim is thrown out of play, in metres.</summary>
    private const float BlastWidth = 100;

    public static readonly Signal OnInitialize = new();
    public static readonly Signal OnCleanup = new();

    /// <summary>The layers of those whom the ball can burn.</summary>
    public string[] projectionMask = [PitchLayers.Keeper, PitchLayers.Defender];

    /// <summary>What is left where the victim stood.</summary>
    [Optional] public SceneObject blast;

    private readonly List<Collider> inTheWay = [];
    private SphereCollider ballCollider;
    private bool mDestroyed;

    /// <summary>Whether it has thrown this man out of play.</summary>
    public static bool HasBurnt(Transform man) => MathF.Abs(man.Position.X) > BlastWidth / 2;

    public override void Initialize(Transform ball, Transform foot, Vector3 goalPoint)
    {
        OnInitialize.Raise();
        base.Initialize(ball, foot, goalPoint);
        ballCollider = ball.Get<SphereCollider>();
        if (powerupAudio) powerupAudio.AddPower("Fireball");
        else ZVDebug.LogError("powerupAudio null");
        if (!PowerupManager.PowerupIsActive(PowerupType.FreezeBall)) return;
        var freezeBall = PowerupManager.FindFirstPowerupOfType<FreezeBall>();
        if (freezeBall) freezeBall.SetCubesTrigger();
        else ZVDebug.LogError("Error, couldn't find active freezeball instance");
    }

    protected override void Release(float vfxDelay) => OnCleanup.Raise();

    protected override void OnPhysicsStep()
    {
        if (!initialized || mDestroyed) return;
        var victim = FindVictim();
        if (!victim) return;
        ZVDebug.LogWarning("Fireball Defender Boom");
        mDestroyed = true;
        if (blast) blast.Clone(victim.Position, Quaternion.Identity).Destroy(vfxDestroyDelay);
        PowerupManager.Deinitialize();
        victim.Position += Vector3.UnitX * BlastWidth;
    }

    /// <summary>Whoever owns the first thing that the ball would touch in this step.</summary>
    private Transform FindVictim()
    {
        inTheWay.Clear();
        var ahead = ballRigidbody.Transform.Position + ballRigidbody.Velocity * Clock.Delta;
        Physics.Overlap(ahead, ballCollider.WorldRadius, inTheWay, Layers.Mask(projectionMask));
        if (inTheWay.Count == 0) return null;
        var defender = inTheWay[0].GetInParents<Defender>();
        if (defender) return defender.Transform;
        var keeper = inTheWay[0].GetInParents<GoalieController>();
        return keeper ? keeper.Transform : null;
    }
}

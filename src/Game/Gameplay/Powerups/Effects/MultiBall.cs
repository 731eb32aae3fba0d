/*
 * Runs two extra balls through a shot. Initialize takes them off the effect and shrinks them, and
 * until the kick OnLateFrame holds them at their waiting places. HandleOnKick brings them to the
 * real ball at full size. ApplyKick belongs after it, since before the kick the next late frame
 * would put the balls back. When the shot is over, the inherited Cleanup calls Release, which
 * destroys them.
 */
namespace Ostrelle.Game;

/// <summary>Two more balls fly beside the real one, and each of them can score.</summary>
public sealed class MultiBall : PowerupEffect
{
    private const float SpreadAngle = 10;

    public CollisionAnnouncer extraBallA;
    public CollisionAnnouncer extraBallB;

    /// <summary>Where the balls wait for the kick.</summary>
    public Transform ballATarget;
    public Transform ballBTarget;

    /// <summary>The balls' size until the kick.</summary>
    public float preKickExtraBallScale = 0.35f;

    private Vector3 initScale;

    /// <summary>The balls leave the effect, so that they don't move along with it.</summary>
    public override void Initialize(Transform ball, Transform foot, Vector3 goalPoint)
    {
        base.Initialize(ball, foot, goalPoint);
        // Read before the loop shrinks the balls; the size of the first one serves for both at the
        // kick.
        initScale = extraBallA.Transform.LocalScale;
        var home = ContentLoader.HasInstance() ? ContentLoader.Instance.contentParent : null;
        foreach (var extraBall in (CollisionAnnouncer[])[extraBallA, extraBallB])
        {
            WearSkinOf(ball, extraBall);
            extraBall.Object.SetParent(home);
            extraBall.Transform.LocalScale = new Vector3(preKickExtraBallScale);
        }
        if (powerupAudio) powerupAudio.AddPower("Multiball");
    }

    public override void HandleOnKick()
    {
        base.HandleOnKick();
        Place(extraBallA, ballTarget, initScale);
        Place(extraBallB, ballTarget, initScale);
    }

    /// <summary>Sends both balls off at the real one's speed, to either side of it.</summary>
    public void ApplyKick(Vector3 velocity)
    {
        Launch(extraBallA, velocity, SpreadAngle);
        Launch(extraBallB, velocity, -SpreadAngle);
    }

    /// <summary>Bends both balls as the real one.</summary>
    public void ApplyCurl(Vector3 velocityChange)
    {
        if (extraBallA) extraBallA.rigidbody.Velocity += velocityChange;
        if (extraBallB) extraBallB.rigidbody.Velocity += velocityChange;
    }

    public override void HandleEndScenario()
    {
        if (!initialized) return;
        // Detached, because Cleanup destroys the visible part and the effect after separate
        // delays. With initialized cleared, the effect stops following the ball.
        if (vfxObject) vfxObject.SetParent(null);
        initialized = false;
        Cleanup(vfxDestroyDelay, selfDestroyDelay);
    }

    protected override void Release(float vfxDelay)
    {
        // The balls no longer hang on the effect, so its own destruction wouldn't take them along.
        if (extraBallA) extraBallA.Object.Destroy(vfxDelay);
        if (extraBallB) extraBallB.Object.Destroy(vfxDelay);
    }

    protected override void OnLateFrame()
    {
        // The base moves the effect to the foot first, so waiting places that hang on it are up to
        // date.
        base.OnLateFrame();
        if (kicked || !initialized) return;
        Place(extraBallA, ballATarget, extraBallA.Transform.LocalScale);
        Place(extraBallB, ballBTarget, extraBallB.Transform.LocalScale);
    }

    private static void WearSkinOf(Transform ball, CollisionAnnouncer extraBall)
    {
        var (skin, own) = (ball.GetInChildren<Renderer>(), extraBall.renderer);
        // Only the texture is taken over; without a renderer on both balls the extra one keeps its
        // look.
        if (skin && own && own.SharedMaterial) own.Material.MainTexture = skin.SharedMaterial.MainTexture;
    }

    private static void Place(CollisionAnnouncer extraBall, Transform target, Vector3 scale)
    {
        if (!extraBall) return;
        extraBall.Transform.LocalScale = scale;
        extraBall.Transform.Position = target.Position;
    }

    private static void Launch(CollisionAnnouncer extraBall, Vector3 velocity, float degrees)
    {
        if (!extraBall) return;
        // A kinematic body wouldn't fly by its velocity. Turning about the vertical keeps speed
        // and height: 20 ahead becomes about 19.7 ahead and 3.5 sideways at 10 degrees.
        extraBall.rigidbody.IsKinematic = false;
        extraBall.rigidbody.Velocity = Vector3.Transform(velocity, Maths.AngleAxis(degrees, Vector3.UnitY));
    }
}

namespace Ostrelle.Game;

/// <summary>Launches the ball toward the aimed point, bends it in flight and foretells where it will cross a plane.</summary>
public sealed partial class KickHandler : BaseBehaviour
{
    /// <summary>The flight time of a shot within the distance band is this over the root of gravity.</summary>
    private const float FlightTimeFactor = 2.1447403f;

    public readonly Signal OnFlickStart = new();
    public readonly Signal<KickData> OnKickDataReady = new();

    /// <summary>The launch velocity.</summary>
    public readonly Signal<Vector3> OnKickImpactApplied = new();

    /// <summary>How far the finger has risen, as a share of a full flick.</summary>
    public readonly Signal<float> OnKickScrubUpdate = new();

    /// <summary>A touch farther than this from the kicker is the ball's first bounce.</summary>
    public float ballDistanceBounceThreshold = 3;

    public string kickSFX;
    public float minNormalKickDistance = 20;
    public float maxNormalKickDistance = 40;
    public float minNormalHeaderDistance = 15;
    public float maxNormalHeaderDistance = 30;
    public float curlMaxForceX = 1;
    public float curlMaxForceY = 1;
    public float curlRampDownDuration = 2;
    public bool debugKickInfo;
    public bool debugAsError;

    private FlickInterpreter flickInterpreter;
    private KickData kickData;
    private bool bounced;
    private bool kicked;
    private float kickElapsedTime;
    private Vector3 currentCurlForce;
    private bool initialized;
    private Body ball;
    private CollisionAnnouncer ballCA;
    private Vector3 playerPos;
    private Vector3 kickImpulse;
    private bool ballInAir;
    private bool autoKick;
    private bool stopNewKicks;

    /// <summary>The present stroke was begun after the shot's own flick: it is no part of the shot.</summary>
    private bool isStrokeLate;

    public KickData TheKickData => kickData;

    public FlickInterpreter TheFlickInterpreter => flickInterpreter;

    /// <summary>All that a kick sends off.</summary>
    public IEnumerable<Body> Balls =>
        FindMultiBall() is { } multiBall ? [ball, multiBall.extraBallA.rigidbody, multiBall.extraBallB.rigidbody] : [ball];

    public void Initialize(
        Body ball, Transform kicker, Vector3 ballKickPos, bool ballInAir, bool autoKick, Vector3 goalBottomCenterPosition)
    {
        playerPos = kicker.Position;
        this.ballInAir = ballInAir;
        this.autoKick = autoKick;
        if (!initialized || this.ball != ball) Bind(ball);
        stopNewKicks = false;
        initialized = true;
        flickInterpreter.Initialize(ballKickPos, goalBottomCenterPosition);
    }

    public void Deinitialize()
    {
        if (!initialized) return;
        initialized = false;
        kickData.isValid = false;
        if (ballCA) ballCA.OnCollision.Remove(HandleOnBallCollision);
        flickInterpreter.Deinitialize();
    }

    public void StopNewFlicks() => stopNewKicks = true;

    public void Reset() => bounced = kicked = false;

    public Vector3 GetWorldTarget() => kickData.worldTarget;

    /// <summary>The foot has met the ball: it flies.</summary>
    public void ApplyKickImpact()
    {
        bounced = false;
        kicked = true;
        ball.IsKinematic = false;
        kickImpulse = GetKickImpulse();
        ball.Velocity = kickImpulse;
        if (FindMultiBall() is { } multiBall) multiBall.ApplyKick(kickImpulse);
        predictionRecord.Add(ball);
        AudioController.PlaySFX(kickSFX);
        OnKickImpactApplied.Raise(kickImpulse);
    }

    /// <summary>The nearest of four or eight directions, up and down before the others.</summary>
    public static NaturalDirection GetNaturalDirection(Vector2 heading, bool fourWayOnly)
    {
        const float threshold = 0.25f;
        heading = Maths.Direction(heading);
        var isUp = heading.Y > threshold;
        var isDown = heading.Y < -threshold;
        if (MathF.Abs(heading.X) <= threshold)
            return isUp ? NaturalDirection.Up : isDown ? NaturalDirection.Down : NaturalDirection.None;
        if (heading.X > 0)
            return fourWayOnly || !(isUp || isDown) ? NaturalDirection.Right
                : isUp ? NaturalDirection.UpRight : NaturalDirection.DownRight;
        return fourWayOnly || !(isUp || isDown) ? NaturalDirection.Left
            : isUp ? NaturalDirection.UpLeft : NaturalDirection.DownLeft;
    }

    protected override void OnWake()
    {
        flickInterpreter = Get<FlickInterpreter>();
        flickInterpreter.OnFlickStart.Add(HandleOnFlickStart);
        flickInterpreter.OnCurlDataUpdated.Add(HandleOnCurlDataUpdated);
        flickInterpreter.OnKickFlickContinue.Add(HandleOnKickFlickContinue);
        flickInterpreter.OnKick.Add(HandleOnKick);
        flickInterpreter.OnFlickRefused.Add(this, _ => SwingBack());
        Get<FlickTracker>().OnSwipeCanceled.Add(SwingBack);
    }

    protected override void OnPhysicsStep()
    {
        if (!initialized || !kicked || bounced) return;
        kickElapsedTime += Clock.Delta;
        if (!ball.IsKinematic) Bend(GetCurlAcceleration() * Clock.Delta);
        predictionRecord.Add(ball);
    }

    private void Bind(Body newBall)
    {
        if (ballCA) ballCA.OnCollision.Remove(HandleOnBallCollision);
        ball = newBall;
        ballCA = ball.Get<CollisionAnnouncer>();
        if (ballCA) ballCA.OnCollision.Add(HandleOnBallCollision);
    }

    private void HandleOnFlickStart()
    {
        isStrokeLate = stopNewKicks;
        if (!initialized || isStrokeLate) return;
        bounced = kicked = false;
        kickElapsedTime = 0;
        currentCurlForce = Vector3.Zero;
        predictionRecord = default;
        OnFlickStart.Raise();
    }

    private void HandleOnCurlDataUpdated(CurlData curlData)
    {
        if (initialized && !isStrokeLate) currentCurlForce = new Vector3(curlData.curlForce, 0);
    }

    private void HandleOnKickFlickContinue(FlickData flickData)
    {
        if (!OnKickScrubUpdate.HasSubscribers) return;
        var points = flickData.unfilteredDataPoints;
        OnKickScrubUpdate.Raise((points[^1].viewportPos.Y - points[0].viewportPos.Y) / flickInterpreter.maxSwipeDistance);
    }

    /// <summary>The kicker waits for the next flick.</summary>
    private void SwingBack() => OnKickScrubUpdate.Raise(0);

    private void HandleOnKick(KickData newKickData)
    {
        if (!initialized || stopNewKicks) return;
        kickData = newKickData;
        if (debugKickInfo)
        {
            if (debugAsError) ZVDebug.LogError(kickData);
            else ZVDebug.LogWarning(kickData);
        }
        if (autoKick) ApplyKickImpact();
        else OnKickDataReady.Raise(kickData);
    }

    private void HandleOnBallCollision(Contact contact, SceneObject relay)
    {
        if (Vector3.Distance(ball.Transform.Position, playerPos) > ballDistanceBounceThreshold) bounced = true;
    }

    /// <summary>
    /// The velocity that carries the ball to its target. Nearer and farther than the band, a ground shot keeps the speed of the
    /// band's end. Headers all have the same speed; what lies beyond their reach is aimed at, but not reached.
    /// </summary>
    private Vector3 GetKickImpulse()
    {
        var way = kickData.worldTarget - ball.Transform.Position;
        var distance = new Vector2(way.X, way.Z).Length();
        var time = FlightTimeFactor / MathF.Sqrt(-Physics.Gravity.Y);
        if (ballInAir)
        {
            var reached = Math.Min(1, maxNormalHeaderDistance / distance);
            way *= new Vector3(reached, 1, reached);
            time *= distance * reached / minNormalHeaderDistance;
        }
        else time *= distance / Math.Clamp(distance, minNormalKickDistance, maxNormalKickDistance);
        return way / time - Physics.Gravity * time / 2;
    }

    private Vector3 GetCurlAcceleration()
    {
        var side = Maths.Direction(Vector3.Cross(kickImpulse, Vector3.UnitY));
        var fade = Math.Clamp((curlRampDownDuration - kickElapsedTime) / curlRampDownDuration, 0, 1);
        var sideways = Math.Clamp(currentCurlForce.X, -curlMaxForceX, curlMaxForceX) * fade;
        var upward = Math.Clamp(currentCurlForce.Y, -curlMaxForceY, curlMaxForceY) * fade;
        return Vector3.Cross(Vector3.UnitY * sideways + side * upward, ball.Velocity);
    }

    private void Bend(Vector3 velocityChange)
    {
        if (FindMultiBall() is { } multiBall) multiBall.ApplyCurl(velocityChange);
        ball.Velocity += velocityChange;
    }

    private static MultiBall FindMultiBall() =>
        PowerupManager.PowerupIsActive(PowerupType.MultiBall) ? PowerupManager.FindFirstPowerupOfType<MultiBall>() : null;
}

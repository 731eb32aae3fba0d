namespace Ostrelle.Game;

/// <summary>
/// Reads a flick: its direction and its length aim, and every bend of it, before and after the kick, bends the flight.
/// </summary>
public sealed class FlickInterpreter : BaseBehaviour
{
    /// <summary>The shape of the window in which the rates below were tuned.</summary>
    private const float TunedShape = 9f / 16;

    public readonly Signal OnFlickStart = new();
    public readonly Signal<FlickData> OnKickFlickContinue = new();

    /// <summary>Once a frame while the finger is down, also after the kick.</summary>
    public readonly Signal<CurlData> OnCurlDataUpdated = new();

    public readonly Signal OnFlickEnd = new();

    /// <summary>The finger has left the screen and there was no kick: the flick leant too far, or went nowhere.</summary>
    public readonly Signal<FlickData> OnFlickRefused = new();

    /// <summary>At most once a flick.</summary>
    public readonly Signal<KickData> OnKick = new();

    /// <summary>In viewport heights: the rise that settles the direction, and the rise of a full kick.</summary>
    public float aimSwipeVerticalDistance = 0.25f;
    public float maxSwipeDistance = 0.7f;

    /// <summary>In goal heights.</summary>
    public float powerForShortSwipe;
    public float powerForLongSwipe = 1.5f;

    public float preKickSwipeDuration = 0.22f;
    public float goalHeight = 2.6f;

    /// <summary>How far from straight up a flick may lean, in degrees on the screen.</summary>
    public float maxKickScreenAngle = 45;

    public bool curlEnabled = true;
    public float baseCurlRate = 1;
    public float upwardBallCurlRate = 0.125f;
    public float downwardBallCurlRate = 0.7f;

    private FlickTracker flickTracker;
    private bool initialized;
    private FlickInterpState flickInterpState;
    private FlickData latestFlickData;
    private Vector3 ballKickPos;
    private Vector3 goalBottomCenterPosition;
    private bool hasValidKickViewportHeading;
    private Vector2 kickViewportHeading;
    private CurlData currentCurl;

    public static float LerpUnclamped(float a, float b, float t) => (b - a) * t + a;

    public void Initialize(Vector3 ballKickPos, Vector3 goalBottomCenterPosition)
    {
        flickInterpState = FlickInterpState.Idle;
        this.ballKickPos = ballKickPos;
        this.goalBottomCenterPosition = goalBottomCenterPosition;
        flickTracker.Initialize(Camera.Main, ballKickPos);
        initialized = true;
    }

    /// <summary>Has the ball pass where the stroke ends on the screen, wherever it lies and however far the goal is.</summary>
    public void AimByEye()
    {
        (aimSwipeVerticalDistance, maxSwipeDistance) = (RiseTo(powerForShortSwipe), RiseTo(powerForLongSwipe));

        float RiseTo(float power) =>
            Camera.Main.WorldToViewport(goalBottomCenterPosition + Vector3.UnitY * (goalHeight * power)).Y - flickTracker.CalcFlickStartYThreshold();
    }

    public void Deinitialize()
    {
        initialized = false;
        flickTracker.Deinitialize();
        flickInterpState = FlickInterpState.Idle;
    }

    protected override void OnWake()
    {
        flickTracker = Get<FlickTracker>();
        flickTracker.OnSwipeStart.Add(HandleOnSwipeStart);
        flickTracker.OnSwipeContinue.Add(HandleOnSwipeContinue);
        flickTracker.OnSwipeComplete.Add(HandleOnSwipeComplete);
        flickTracker.OnSwipeCanceled.Add(HandleOnSwipeCanceled);
    }

    protected override void OnFrame()
    {
        if (!initialized) return;
        if (flickTracker.IsTracking && flickInterpState == FlickInterpState.Idle) flickInterpState = FlickInterpState.PreKickImpact;
        else if (!flickTracker.IsTracking && flickInterpState == FlickInterpState.PreKickImpact) flickInterpState = FlickInterpState.Idle;
    }

    private void HandleOnSwipeStart()
    {
        if (!initialized) return;
        OnFlickStart.Raise();
        hasValidKickViewportHeading = false;
        flickInterpState = FlickInterpState.PreKickImpact;
        currentCurl = default;
    }

    private void HandleOnSwipeContinue(FlickData flickData)
    {
        Swipe(flickData, end: false);
        OnKickFlickContinue.Raise(latestFlickData);
    }

    private void HandleOnSwipeComplete(FlickData flickData)
    {
        Swipe(flickData, end: true);
        OnFlickEnd.Raise();
        if (initialized && flickInterpState == FlickInterpState.PreKickImpact) OnFlickRefused.Raise(flickData);
    }

    private void HandleOnSwipeCanceled() => ZVDebug.LogWarning("SwipeCanceled - FlickTracker Deinitialized while tracking.");

    private void Swipe(FlickData flickData, bool end)
    {
        if (!initialized) return;
        latestFlickData = flickData;
        if (flickInterpState == FlickInterpState.PreKickImpact)
        {
            UpdateKickViewportHeading();
            TryKick(ignoreMinDuration: end);
        }
        UpdateCurl();
        OnCurlDataUpdated.Raise(currentCurl);
    }

    /// <summary>Settles the direction once the finger has risen enough, or has left the screen.</summary>
    private void UpdateKickViewportHeading()
    {
        if (hasValidKickViewportHeading || latestFlickData.dataPoints.Count < 2) return;
        var rise = ViewportWay();
        if (rise.Y < aimSwipeVerticalDistance && !latestFlickData.isComplete) return;
        var screenWay = Maths.Direction(latestFlickData.LastScreenPos - latestFlickData.FirstDataPoint.screenPos);
        if (screenWay.Y < MathF.Cos(maxKickScreenAngle * Maths.DegreesToRadians)) return;
        kickViewportHeading = Maths.Direction(rise);
        hasValidKickViewportHeading = true;
    }

    private void TryKick(bool ignoreMinDuration)
    {
        if (!hasValidKickViewportHeading || (!ignoreMinDuration && latestFlickData.duration <= preKickSwipeDuration)) return;
        flickInterpState = FlickInterpState.PostKickImpact;
        var kickData = ComputeKickData();
        if (kickData.isValid) OnKick.Raise(kickData);
    }

    private KickData ComputeKickData()
    {
        var t = Maths.InverseLerp(aimSwipeVerticalDistance, maxSwipeDistance, latestFlickData.Rise);
        var targetY = goalHeight * LerpUnclamped(powerForShortSwipe, powerForLongSwipe, t);
        var isValid = latestFlickData.GetWorldTarget(
            Camera.Main, ballKickPos, kickViewportHeading, targetY, goalBottomCenterPosition.Z, out var worldTarget);
        return new KickData
        {
            flickData = latestFlickData, viewportHeading = kickViewportHeading, isValid = isValid, worldTarget = worldTarget, rise = latestFlickData.Rise,
        };
    }

    /// <summary>
    /// Adds the last step's departure from the settled direction. It is measured in heights of the view, as aim and length are, so
    /// that a stroke bends the ball alike in a window of any shape.
    /// </summary>
    private void UpdateCurl()
    {
        if (!curlEnabled || !hasValidKickViewportHeading)
        {
            currentCurl = default;
            return;
        }
        if (latestFlickData.numNewDataPointsSinceLastContinue != 1) return;
        var step = latestFlickData.LastViewportDelta;
        var sideways = (step.X - step.Y * kickViewportHeading.X / kickViewportHeading.Y) * Camera.Main.Aspect / TunedShape;
        var verticalRate = step.Y > 0 ? upwardBallCurlRate : downwardBallCurlRate;
        currentCurl.curlForce += new Vector2(sideways, step.Y * verticalRate) * baseCurlRate;
    }

    private Vector2 ViewportWay()
    {
        var way = latestFlickData.LastDataPoint.viewportPos - latestFlickData.FirstDataPoint.viewportPos;
        return new Vector2(way.X, way.Y);
    }
}

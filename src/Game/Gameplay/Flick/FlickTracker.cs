using System.Runtime.InteropServices;

namespace Ostrelle.Game;

/// <summary>
/// Follows the finger from the ball upward and reports it as a flick. A flick begins only below a line just above
/// the ball; while the finger stays below it, the flick's origin follows the finger. Each place that the mouse or the
/// screen told counts with its own time, so that the same stroke is the same flick at any frame rate.
/// </summary>
public sealed class FlickTracker : BaseBehaviour
{
    private const float UsualDensity = 72;
    private const float StartLineAboveBall = 0.1f;

    /// <summary>
    /// What the origin counts, and the most that the way across the line does: how long the finger rested before is no part of the stroke.
    /// </summary>
    private const float StartTime = 1f / 60;

    private static float _dpi;

    public readonly Signal OnSwipeStart = new();

    /// <summary>Once a sample while the finger is down; one that rests gives a sample a frame.</summary>
    public readonly Signal<FlickData> OnSwipeContinue = new();

    public readonly Signal<FlickData> OnSwipeComplete = new();

    /// <summary>A pause or an open screen has cut the stroke off.</summary>
    public readonly Signal OnSwipeCanceled = new();

    [Runtime] public FlickData currentFlickData;

    /// <summary>Inches between two samples that count.</summary>
    public float minDataPointDistance = 0.0625f;

    /// <summary>Made with the shot: the frame of the touch has enough to do.</summary>
    private FlickData nextFlick;

    /// <summary>The latest stroke while the kicker still runs up.</summary>
    private readonly List<TouchSample> early = new(256);

    private bool isEarly;
    private bool initialized;
    private Vector3 ballKickPos;
    private Camera cam;
    private Vector2 mLastTouch;
    private Vector2 _lastTouchPos;
    private TouchState touchState;
    private bool flickStarted;
    private double lastTime;

    /// <summary>Dots per inch of the screen, asked for once.</summary>
    public static float DPI
    {
        get
        {
            if (_dpi == 0) _dpi = Screen.Density > 0 ? Screen.Density : UsualDensity;
            return _dpi;
        }
    }

    public bool IsTracking => touchState == TouchState.Touching && flickStarted;

    public void Initialize(Vector3 ballKickPos) => Initialize(null, ballKickPos);

    public void Initialize(Camera camera, Vector3 ballKickPos)
    {
        cam = camera ? camera : Camera.Main;
        flickStarted = false;
        this.ballKickPos = ballKickPos;
        nextFlick ??= new FlickData();
        initialized = true;
    }

    public void Deinitialize()
    {
        initialized = false;
        currentFlickData = null;
        flickStarted = false;
        AwaitKicker(false);
    }

    /// <summary>Who sees the goal and draws at once needn't draw again: his flick counts as soon as the kicker has come.</summary>
    public void AwaitKicker(bool on)
    {
        isEarly = on;
        early.Clear();
    }

    /// <summary>The height on the screen below which a flick may begin.</summary>
    public float CalcFlickStartYThreshold() => (cam ? cam.WorldToViewport(ballKickPos).Y : 0) + StartLineAboveBall;

    public static Vector3 DeviceScreenToCameraViewport(Camera camera, Vector3 screenPoint)
    {
        var scale = camera.PixelSize / Screen.Size;
        return camera.ScreenToViewport(screenPoint * new Vector3(scale, 1));
    }

    protected override void OnFrame()
    {
        if (IsInputBlocked())
        {
            // Or what was begun would become a shot as soon as the game goes on.
            if (flickStarted) CancelFlick();
            early.Clear();
            return;
        }
        if (!initialized)
        {
            if (isEarly) Remember();
            return;
        }
        if (early.Count > 0) CatchUp();
        // Let go and pressed again within a frame.
        if (flickStarted && Input.WentDown) EndFlick();
        ReadTouches();
        Track(Input.Way);
    }

    /// <summary>What the finger does is meant for something else than the ball.</summary>
    internal static bool IsInputBlocked() =>
        Clock.Scale == 0
        || GesturePanel.isBlockingInput
        || SettingsPanel.isBlockingInput
        || (MatchMode.Current.HasLessons && TutorialManager.IsBlockingInput
            && StageManager.CurrentStageMatchInfo is { Length: > 0 });

    private void Remember()
    {
        if (Input.WentDown) early.Clear();
        // A finger that was down before the run-up meant something else.
        else if (early.Count == 0) return;
        early.AddRange(Input.Way);
    }

    private void CatchUp()
    {
        (mLastTouch, touchState) = (early[0].Position, TouchState.Touching);
        Track(CollectionsMarshal.AsSpan(early));
        early.Clear();
    }

    private void ReadTouches()
    {
        if (Input.WentDown) mLastTouch = Input.Pointer;
        var isTouching = Input.Touches.Count > 0;
        touchState = isTouching ? TouchState.Touching : TouchState.None;
        _lastTouchPos = isTouching ? Input.Touches[0].Position : Vector2.Zero;
    }

    private void Track(ReadOnlySpan<TouchSample> way)
    {
        var threshold = CalcFlickStartYThreshold();
        if (cam && ToViewport(mLastTouch).Y > threshold) return;
        if (touchState == TouchState.None)
        {
            if (flickStarted) EndFlick();
            return;
        }
        foreach (var sample in way)
        {
            if (!initialized) return;
            _lastTouchPos = sample.Position;
            ContinueFlick(threshold, (float)(sample.Time - lastTime) * Clock.Scale);
            lastTime = sample.Time;
        }
    }

    private void ContinueFlick(float threshold, float seconds)
    {
        var point = new FlickDataPoint { screenPos = new Vector3(_lastTouchPos, 0), viewportPos = ToViewport(_lastTouchPos) };
        var isBelowLine = point.viewportPos.Y < threshold;
        if (!flickStarted)
        {
            if (!isBelowLine) return;
            currentFlickData = nextFlick ?? new FlickData();
            nextFlick = null;
            flickStarted = true;
            Input.HidePointer();
            OnSwipeStart.Raise();
            if (!flickStarted) return;
        }
        var flick = currentFlickData;
        if (flick.dataPoints.Count == 1)
        {
            if (isBelowLine) flick.dataPoints.Clear();
            else seconds = Math.Min(seconds, StartTime) * BeginAtLine(flick, point, threshold);
        }
        AddSample(flick, point);
        flick.duration = isBelowLine && flick.dataPoints.Count == 1 ? StartTime : flick.duration + seconds;
        OnSwipeContinue.Raise(flick);
        flick.numNewDataPointsSinceLastContinue = 0;
    }

    /// <summary>
    /// Moves the origin to where the way to the next sample crosses the line, or it would lie as far below as the mouse happened
    /// to tell its place. Returns how much of that way lies beyond.
    /// </summary>
    private static float BeginAtLine(FlickData flick, in FlickDataPoint next, float threshold)
    {
        var origin = flick.FirstDataPoint;
        var below = Maths.InverseLerp(origin.viewportPos.Y, next.viewportPos.Y, threshold);
        flick.dataPoints[0] = new FlickDataPoint
        {
            screenPos = Vector3.Lerp(origin.screenPos, next.screenPos, below),
            viewportPos = Vector3.Lerp(origin.viewportPos, next.viewportPos, below),
        };
        return 1 - below;
    }

    private void AddSample(FlickData flick, in FlickDataPoint point)
    {
        flick.unfilteredDataPoints.Add(point);
        if (flick.HasData && !IsFarEnough(flick.LastScreenPos)) return;
        flick.dataPoints.Add(point);
        flick.numNewDataPointsSinceLastContinue = 1;
    }

    private bool IsFarEnough(Vector3 lastScreenPos)
    {
        var distance = minDataPointDistance * DPI;
        return Vector2.DistanceSquared(_lastTouchPos, new Vector2(lastScreenPos.X, lastScreenPos.Y)) >= distance * distance;
    }

    private void EndFlick()
    {
        currentFlickData.isComplete = true;
        flickStarted = false;
        OnSwipeComplete.Raise(currentFlickData);
    }

    private void CancelFlick()
    {
        flickStarted = false;
        OnSwipeCanceled.Raise();
    }

    private Vector3 ToViewport(Vector2 screenPoint) =>
        cam ? DeviceScreenToCameraViewport(cam, new Vector3(screenPoint, 0)) : Vector3.Zero;
}

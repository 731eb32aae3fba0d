namespace Ostrelle.Game;

/// <summary>One flick of the finger. The tracker fills it while the listeners read it, and never touches it again.</summary>
public sealed class FlickData
{
    private const float HeadingLength = 0.05f;
    private const float FarthestTarget = 1000;

    /// <summary>Room for the samples of a usual flick.</summary>
    private const int UsualCount = 64;

    /// <summary>Every sample.</summary>
    public readonly List<FlickDataPoint> unfilteredDataPoints = new(UsualCount);

    /// <summary>The samples that lie far enough apart to tell a direction.</summary>
    public readonly List<FlickDataPoint> dataPoints = new(UsualCount);

    public int numNewDataPointsSinceLastContinue;

    /// <summary>Seconds since the finger left the start line.</summary>
    public float duration;

    public bool isComplete;

    private float lastDataPointsCount_ScreenHeading;
    private Vector3? _screenHeading;

    public int LastIndex => dataPoints.Count - 1;

    public bool HasData => dataPoints.Count > 0;

    public FlickDataPoint FirstDataPoint => dataPoints[0];

    public FlickDataPoint LastDataPoint => dataPoints[LastIndex];

    public Vector3 LastScreenPos => LastDataPoint.screenPos;

    /// <summary>How far the finger has risen, in heights of the view.</summary>
    public float Rise => LastDataPoint.viewportPos.Y - FirstDataPoint.viewportPos.Y;

    /// <summary>How far the finger strays from the straight way between its ends, as a share of that.</summary>
    public float Bow
    {
        get
        {
            var (from, way) = (FirstDataPoint.screenPos, LastScreenPos - FirstDataPoint.screenPos);
            var farthest = 0f;
            foreach (var point in dataPoints) farthest = Math.Max(farthest, Vector3.Cross(point.screenPos - from, way).Length());
            return farthest / Math.Max(way.LengthSquared(), 1);
        }
    }

    /// <summary>The last step in inches.</summary>
    public Vector2 LastScreenInches
    {
        get
        {
            if (dataPoints.Count < 2) return Vector2.Zero;
            var step = (LastScreenPos - dataPoints[LastIndex - 1].screenPos) / FlickTracker.DPI;
            return new Vector2(step.X, step.Y);
        }
    }

    /// <summary>From the first sample to the mean of all.</summary>
    public Vector3 ScreenHeading
    {
        get
        {
            if (_screenHeading is { } known && lastDataPointsCount_ScreenHeading == dataPoints.Count) return known;
            var sum = Vector3.Zero;
            foreach (var point in dataPoints) sum += point.screenPos;
            lastDataPointsCount_ScreenHeading = dataPoints.Count;
            _screenHeading = sum / dataPoints.Count - FirstDataPoint.screenPos;
            return _screenHeading.Value;
        }
    }

    public Vector3 LastViewportDelta =>
        dataPoints.Count < 2 ? Vector3.Zero : LastDataPoint.viewportPos - dataPoints[LastIndex - 1].viewportPos;

    /// <summary>
    /// The point at a height and depth that lies, on the screen, in the flick's direction from the ball. The sight to
    /// the ball and that direction span a plane; the target is where it cuts the line across the goal.
    /// </summary>
    public bool GetWorldTarget(
        Camera camera, Vector3 ballKickPos, Vector2 viewportHeading, float targetY, float targetZ, out Vector3 worldTarget)
    {
        worldTarget = Vector3.Zero;
        if (dataPoints.Count < 2) return false;
        var ball = camera.WorldToViewport(ballKickPos);
        var ahead = new Vector2(ball.X, ball.Y) + Maths.Direction(viewportHeading) * HeadingLength;
        var aimPlane = FlatPlane.Through(
            camera.ViewportToWorld(new Vector3(ball.X, ball.Y, 1)),
            camera.ViewportToWorld(new Vector3(ball.X, ball.Y, 2)),
            camera.ViewportToWorld(new Vector3(ahead, 1)));
        var acrossGoal = new Ray(new Vector3(0, targetY, targetZ), Vector3.UnitX);
        if (!aimPlane.Cross(acrossGoal, out var enter) || MathF.Abs(enter) > FarthestTarget) return false;
        worldTarget = new Vector3(enter, targetY, targetZ);
        return true;
    }

    public override string ToString() =>
        $"[FlickData:\nDataPoints={dataPoints.Count}\nRawDataPoints={unfilteredDataPoints.Count}\nFirstDataPoint={FirstDataPoint}"
        + $"\nLastDataPoint={LastDataPoint}\nLastScreenInches={LastScreenInches}\nScreenHeading={ScreenHeading}\nLastViewportDelta={LastViewportDelta}]";
}

namespace Ostrelle.Engine;

/// <summary>Calls <see cref="OnSwipe"/> when the first finger lifts after a quick, long move.</summary>
public abstract class SwipeRecognizer : Component
{
    /// <summary>In parts of the screen's height.</summary>
    public float ShortestWay { get; set; } = 0.05f;

    /// <summary>In seconds.</summary>
    public float LongestTime { get; set; } = 1;

    private Vector2 start;
    private float startTime;

    protected abstract void OnSwipe(Swipe swipe);

    protected override void OnFrame()
    {
        if (Input.Touches.Count == 0) return;
        var touch = Input.Touches[0];
        if (touch.Phase == TouchPhase.Began) (start, startTime) = (touch.Position, Clock.RealTime);
        else if (touch.Phase == TouchPhase.Ended && Clock.RealTime - startTime <= LongestTime
            && (touch.Position - start).Length() >= ShortestWay * Screen.Height)
            OnSwipe(new Swipe(start, touch.Position));
    }
}

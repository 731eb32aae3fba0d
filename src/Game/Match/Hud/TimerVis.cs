/*
 * Ties the bar's X scale to its timer: StartTimer shows the bar, and OnFrame narrows it while the
 * timer counts. Hiding it again is left to the caller.
 */
namespace Ostrelle.Game;

/// <summary>A bar that shrinks while its timer runs.</summary>
public sealed class TimerVis : Component
{
    public Widget back;
    public Widget front;
    public Timer timer;

    /// <summary>Its width at the end and at the start.</summary>
    public float min;
    public float max = 1;

    [Runtime]
    public float scale
    {
        get => Transform.LocalScale.X;
        set => Transform.LocalScale = Transform.LocalScale with { X = value };
    }

    public void StartTimer(float seconds)
    {
        Show();
        timer.StartTimer(seconds);
    }

    public void Show() => SetVisible(true);

    public void Hide() => SetVisible(false);

    /// <summary>
    /// Sets the scale itself, since OnFrame leaves it alone once the timer stops. Visibility stays
    /// as it was.
    /// </summary>
    public void Reset()
    {
        timer.StopTimer();
        timer.ResetTimer();
        scale = max;
    }

    protected override void OnWake()
    {
        scale = max;
        Hide();
    }

    protected override void OnFrame()
    {
        // With max 1 and min 0, a normalizedTime of 0.25 gives 0.75.
        if (timer.count) scale = Maths.Lerp(max, min, timer.normalizedTime);
    }

    private void SetVisible(bool isVisible) => back.Enabled = front.Enabled = isVisible;
}

namespace Ostrelle.Engine;

public enum TweenStyle
{
    Once, Loop, PingPong,
}

/// <summary>
/// Moves one property of its object from a start to an end value. It plays while it is enabled, so one that a
/// template leaves enabled plays as soon as its object shows. Play and the rest may be called at any time.
/// </summary>
public abstract class Tween : Component
{
    private const float SnapDuration = 0.001f;

    /// <summary>A frame in which a screen loads takes long, and would swallow the movement that leads there.</summary>
    private const float LongestStep = 0.07f;

    private double startTime;
    private bool isStarted;
    private float direction = 1;

    /// <summary>Tells apart those that show an object, hide it and so on.</summary>
    [Markup("group")] public int Group { get; set; }

    /// <summary>Seconds from the start value to the end value.</summary>
    [Markup("time")] public float Duration { get; set; } = 0.3f;

    [Markup("delay")] public float StartDelay { get; set; }

    [Markup("ease")] public Ease Ease { get; set; } = Ease.EaseOut;

    /// <summary>Shapes the eased factor once more, if there is one.</summary>
    [Markup("curve")] public Curve? Curve { get; set; }

    [Markup("style")] public TweenStyle Style { get; set; }

    /// <summary>Real time runs on while the game is halted.</summary>
    [Markup("realtime")] public bool UsesRealTime { get; set; } = true;

    /// <summary>Raised at every end of a tween that plays once.</summary>
    [Markup("done")] public ListenerList Finished = new();

    /// <summary>How far the tween is, before easing: 0 to 1.</summary>
    [Runtime] public float Factor { get; private set; }

    public bool IsForward => direction > 0;

    /// <summary>The tween of a kind in group 0 of an object, made if need be, set to play anew from where its property stands.</summary>
    public static T Begin<T>(SceneObject target, float duration) where T : Tween, new()
    {
        T? tween = null;
        for (var i = 0; i < target.Components.Count && tween is null; i++)
            if (target.Components[i] is T { Group: 0, IsDestroyed: false } match) tween = match;
        tween ??= target.Add<T>(static t => t.Enabled = false);
        tween.Duration = duration;
        tween.Style = TweenStyle.Once;
        tween.Curve = null;
        tween.Enabled = false;
        tween.direction = 1;
        tween.Factor = 0;
        tween.StartFromPresent();
        tween.Enabled = true;
        return tween;
    }

    /// <summary>Goes on from the present factor, toward the end value or back to the start value.</summary>
    public void Play(bool forward = true)
    {
        direction = forward ? 1 : -1;
        Enabled = true;
    }

    /// <summary>Shows the value where the tween begins in its present direction.</summary>
    public void ResetToBeginning()
    {
        isStarted = false;
        Factor = IsForward ? 0 : 1;
        Sample(Factor, false);
    }

    /// <summary>Shows the value at a factor without moving the tween there.</summary>
    public void Sample(float factor, bool isFinished)
    {
        var shaped = Ease.Apply(Math.Clamp(factor, 0, 1));
        Apply(Curve is { Count: > 0 } curve ? curve.At(shaped) : shaped, isFinished);
    }

    /// <summary>Puts a value between start and end on the property; the factor may leave 0 to 1 a little.</summary>
    protected abstract void Apply(float factor, bool isFinished);

    /// <summary>Makes the property's present value the start value.</summary>
    protected virtual void StartFromPresent() { }

    protected override void OnSwitchedOff() => isStarted = false;

    protected override void OnFrame()
    {
        var now = UsesRealTime ? Clock.PreciseRealTime : Clock.PreciseTime;
        if (!isStarted)
        {
            (isStarted, startTime) = (true, now + StartDelay);
            // What is still to come must not stand there already.
            if (StartDelay > 0) Sample(Factor, false);
        }
        if (now < startTime) return;
        Factor += Math.Min(UsesRealTime ? Clock.RealDelta : Clock.Delta, LongestStep) * direction / Math.Max(Duration, SnapDuration);
        if (Style == TweenStyle.Once && (IsForward ? Factor >= 1 : Factor <= 0)) End();
        else
        {
            if (Style == TweenStyle.PingPong) TurnBack();
            else if (Style == TweenStyle.Loop) Factor -= MathF.Floor(Factor);
            Sample(Factor, false);
        }
    }

    private void TurnBack()
    {
        if (Factor > 1) (Factor, direction) = (1 - (Factor - MathF.Floor(Factor)), -direction);
        else if (Factor < 0) (Factor, direction) = (-Factor - MathF.Floor(-Factor), -direction);
    }

    private void End()
    {
        Factor = Math.Clamp(Factor, 0, 1);
        Sample(Factor, true);
        Enabled = false;
        Finished.Raise(this);
    }
}

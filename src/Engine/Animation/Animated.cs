namespace Ostrelle.Engine;

/// <summary>What poses the objects below it from clips, once a frame.</summary>
public abstract class Animated : Component
{
    private Limbs? limbs;

    /// <summary>What has been played of the frame that is under way.</summary>
    private float played;

    private protected Limbs Limbs => limbs ??= new Limbs(Object);

    /// <summary>
    /// Poses him within a frame that takes longer than a physics step, as he stands when the step begins. Otherwise what flies would meet him
    /// where the last picture has shown him.
    /// </summary>
    public void CatchUp()
    {
        var delta = Clock.SinceFrame - played;
        if (!IsOn || delta <= 0) return;
        played += delta;
        Evaluate(delta);
    }

    /// <param name="delta">Game seconds since the last frame.</param>
    internal void FinishFrame(float delta)
    {
        var rest = delta - played;
        played = 0;
        Evaluate(rest);
    }

    protected override void OnWake() => AnimationSystem.Add(this);

    internal abstract void Evaluate(float delta);

    /// <summary>
    /// Calls the events that a clip passes on its way from one time to a later one, both counted over all passes of
    /// a loop. A handler that starts something else changes <paramref name="run"/> and ends the rest.
    /// </summary>
    private protected void Fire(IReadOnlyList<ClipEvent> events, float length, bool loops, float from, float to, in int run)
    {
        if (events.Count == 0) return;
        var started = run;
        var start = 0f;
        if (loops && length > 0) start = MathF.Floor(from / length) * length;
        while (to >= start + length && run == started)
        {
            if (from < start + length) Fire(events, from - start, float.PositiveInfinity, run);
            if (!loops || length <= 0) return;
            from = start += length;
        }
        if (run == started) Fire(events, from - start, to - start, run);
    }

    private void Fire(IReadOnlyList<ClipEvent> events, float from, float to, in int run)
    {
        var started = run;
        for (var i = 0; i < events.Count && run == started; i++)
            if (events[i].Time >= from && events[i].Time < to) Object.Send(events[i].Method, events[i].Argument);
    }
}

namespace Ostrelle.Engine;

/// <summary>
/// What a routine can wait for. Yielding null waits for the next frame, yielding a routine for its end.
/// Derive from this class for a wait of your own: <see cref="IsOver"/> is asked once a frame.
/// A wait of the engine keeps no state, so one instance can serve many routines.
/// </summary>
public abstract class Wait
{
    /// <summary>The next frame, also while game time stands still.</summary>
    public static readonly Wait Frame = new Condition(static () => true);

    /// <summary>The end of the next physics step.</summary>
    public static readonly Wait PhysicsStep = new Mark();

    /// <summary>The end of this frame, when all cameras have drawn.</summary>
    public static readonly Wait EndOfFrame = new Mark();

    /// <summary>Game seconds; 0 still gives up the frame.</summary>
    public static Wait Seconds(float seconds) => new Span(seconds, static () => Clock.PreciseTime);

    /// <summary>Real seconds, whatever the time scale.</summary>
    public static Wait RealSeconds(float seconds) => new Span(seconds, static () => Clock.PreciseRealTime);

    public static Wait Until(Func<bool> condition) => new Condition(condition);

    public static Wait While(Func<bool> condition) => new Condition(() => !condition());

    public abstract bool IsOver { get; }

    /// <summary>The moment of this wait's clock at which a routine begins it.</summary>
    internal virtual double Now => 0;

    internal virtual bool IsOverSince(double start) => IsOver;

    private sealed class Condition(Func<bool> condition) : Wait
    {
        public override bool IsOver => condition();
    }

    private sealed class Mark : Wait
    {
        public override bool IsOver => true;
    }

    private sealed class Span(float seconds, Func<double> clock) : Wait
    {
        public override bool IsOver => false;

        internal override double Now => clock();

        internal override bool IsOverSince(double start) => clock() >= start + seconds;
    }
}

namespace Ostrelle.Engine;

/// <summary>
/// What a routine can wait for. Yielding null waits for the next frame, yielding a routine for its end.
/// Derive from this class for a wait of your own: <see cref="IsOver"/> is asked once a frame.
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
    public static Wait Seconds(float seconds) => new GameSeconds(seconds);

    /// <summary>Real seconds, whatever the time scale.</summary>
    public static Wait RealSeconds(float seconds) => new RealTimeSeconds(seconds);

    public static Wait Until(Func<bool> condition) => new Condition(condition);

    public static Wait While(Func<bool> condition) => new Condition(() => !condition());

    /// <summary>Called when a routine takes up the wait.</summary>
    public virtual void Begin() { }

    public abstract bool IsOver { get; }

    private sealed class Condition(Func<bool> condition) : Wait
    {
        public override bool IsOver => condition();
    }

    private sealed class Mark : Wait
    {
        public override bool IsOver => true;
    }

    private sealed class GameSeconds(float seconds) : Wait
    {
        private double due;

        public override void Begin() => due = Clock.PreciseTime + seconds;

        public override bool IsOver => Clock.PreciseTime >= due;
    }

    private sealed class RealTimeSeconds(float seconds) : Wait
    {
        private double due;

        public override void Begin() => due = Clock.PreciseRealTime + seconds;

        public override bool IsOver => Clock.PreciseRealTime >= due;
    }
}

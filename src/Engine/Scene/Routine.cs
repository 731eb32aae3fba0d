using System.Collections;

namespace Ostrelle.Engine;

/// <summary>
/// A resumable method of a component. What it yields says when it goes on; see <see cref="Wait"/>. An enumerator that
/// it yields runs as a part of it.
/// </summary>
public sealed class Routine
{
    private readonly Component owner;
    private IEnumerator steps;

    /// <summary>Those that wait for the enumerator that they yielded; most routines never do.</summary>
    private Stack<IEnumerator>? callers;
    private List<Routine>? waiters;
    private Wait pending = Wait.Frame;
    private double pendingSince;
    private int pendingFrame;
    private bool running;

    internal Routine(Component owner, IEnumerator steps) => (this.owner, this.steps) = (owner, steps);

    public bool IsDone { get; private set; }

    /// <summary>A wait that began in this frame is over in the next one at the earliest.</summary>
    internal bool IsDue => pendingFrame < Clock.Frame && pending.IsOverSince(pendingSince);

    /// <summary>The method that made it: the compiler names an iterator's class "&lt;Method&gt;d__N".</summary>
    internal static string NameOf(IEnumerator steps) =>
        steps.GetType().Name is var name && name.StartsWith('<') ? name[1..name.IndexOf('>')] : name;

    /// <summary>Ends the routine; those that wait for it wait on. A running segment finishes first.</summary>
    internal void Stop()
    {
        if (IsDone) return;
        IsDone = true;
        if (!running) Leave();
    }

    /// <summary>Runs the next segment, up to a wait that is not over yet.</summary>
    internal void Resume()
    {
        running = true;
        try
        {
            while (Advance())
                if (Hold(steps.Current))
                    return;
        }
        catch (Exception e)
        {
            Log.Exception(e, owner);
        }
        finally
        {
            running = false;
        }
        Finish();
    }

    /// <summary>Moves on by one step; false when the routine is through or has been stopped.</summary>
    private bool Advance()
    {
        while (!IsDone)
        {
            if (steps.MoveNext()) return !IsDone;
            if (IsDone || callers is null || !callers.TryPop(out var caller)) return false;
            steps = caller;
        }
        return false;
    }

    /// <summary>Takes up a wait; false when there is nothing to wait for.</summary>
    private bool Hold(object? yielded)
    {
        switch (yielded)
        {
            case IEnumerator inner:
                (callers ??= []).Push(steps);
                steps = inner;
                return false;
            case Routine { IsDone: true }:
                return false;
            case Routine other:
                (other.waiters ??= []).Add(this);
                return true;
        }
        pending = yielded as Wait ?? Wait.Frame;
        pendingSince = pending.Now;
        pendingFrame = Clock.Frame;
        RoutineScheduler.Add(this, pending);
        return true;
    }

    private void Finish()
    {
        var wasStopped = IsDone;
        IsDone = true;
        Leave();
        if (wasStopped || waiters is null) return;
        foreach (var waiter in waiters)
            if (!waiter.IsDone) waiter.Resume();
    }

    /// <summary>Runs what the routine's methods have put into their finally blocks.</summary>
    private void Leave()
    {
        owner.Forget(this);
        for (var step = steps; step is not null; step = callers?.Count > 0 ? callers.Pop() : null)
            Guard.Run(step, static s => (s as IDisposable)?.Dispose());
    }
}

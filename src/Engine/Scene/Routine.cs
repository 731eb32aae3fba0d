using System.Collections;

namespace Ostrelle.Engine;

/// <summary>A resumable method of a component. What it yields says when it goes on; see <see cref="Wait"/>.</summary>
public sealed class Routine
{
    private readonly Component owner;
    private readonly IEnumerator steps;
    private Routine? waiter;
    private bool running;

    internal Routine(Component owner, IEnumerator steps)
    {
        this.owner = owner;
        this.steps = steps;
        Name = NameOf(steps);
    }

    /// <summary>The method that made the routine.</summary>
    public string Name { get; }

    public bool IsDone { get; private set; }

    internal Wait Pending { get; private set; } = Wait.Frame;

    internal int WaitingSince { get; private set; }

    /// <summary>The compiler names an iterator's class "&lt;Method&gt;d__N".</summary>
    internal static string NameOf(IEnumerator steps)
    {
        var name = steps.GetType().Name;
        return name.StartsWith('<') ? name[1..name.IndexOf('>')] : name;
    }

    internal void Stop()
    {
        if (IsDone) return;
        IsDone = true;
        if (!running) (steps as IDisposable)?.Dispose();
    }

    /// <summary>Runs the next segment, up to a wait that is not over yet.</summary>
    internal void Resume()
    {
        running = true;
        while (!IsDone)
        {
            if (!MoveNext()) break;
            if (IsDone) break;
            if (!Hold(steps.Current)) continue;
            running = false;
            return;
        }
        running = false;
        Finish();
    }

    private bool MoveNext()
    {
        try
        {
            return steps.MoveNext();
        }
        catch (Exception e)
        {
            Log.Exception(e, owner);
            return false;
        }
    }

    /// <summary>Takes up a wait; false when there is nothing to wait for.</summary>
    private bool Hold(object? yielded)
    {
        if (yielded is IEnumerator inner) yielded = owner.StartRoutine(inner);
        if (yielded is Routine other)
        {
            if (other.IsDone) return false;
            other.waiter = this;
            return true;
        }
        Pending = yielded as Wait ?? Wait.Frame;
        Pending.Begin();
        WaitingSince = Clock.Frame;
        RoutineScheduler.Add(this);
        return true;
    }

    private void Finish()
    {
        var wasStopped = IsDone;
        IsDone = true;
        owner.Forget(this);
        if (!wasStopped && waiter is { IsDone: false }) waiter.Resume();
    }
}

using System.Collections;

namespace Ostrelle.Engine;

public abstract partial class Component
{
    /// <summary>The component's running routines; most components never have one.</summary>
    private List<Routine>? routines;

    /// <summary>
    /// Starts a routine. Its first segment runs inside this call. It ends when the object is switched off or goes.
    /// </summary>
    public Routine? StartRoutine(IEnumerator steps)
    {
        if (!Object.Active || IsDestroyed)
        {
            Log.Error($"Routine {Routine.NameOf(steps)} not started: '{Object.Path}' is inactive.");
            return null;
        }
        var routine = new Routine(this, steps);
        (routines ??= []).Add(routine);
        routine.Resume();
        return routine;
    }

    public void StopRoutine(Routine? routine) => routine?.Stop();

    /// <summary>
    /// May be called from inside one of them: its running segment finishes, then it never resumes. Stopping one runs its finally
    /// blocks, which may stop or start others.
    /// </summary>
    public void StopAllRoutines()
    {
        if (routines is null or { Count: 0 }) return;
        foreach (var routine in routines.ToArray()) routine.Stop();
    }

    internal void Forget(Routine routine) => routines?.Remove(routine);
}

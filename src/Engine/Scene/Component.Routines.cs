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

    public void StopRoutine(Routine? routine)
    {
        if (routine is null) return;
        routine.Stop();
        routines?.Remove(routine);
    }

    /// <summary>Stops the routines that were made by the method of this name.</summary>
    public void StopRoutine(string method)
    {
        if (routines is null) return;
        for (var i = routines.Count - 1; i >= 0; i--)
            if (i < routines.Count && routines[i].Name == method)
                StopRoutine(routines[i]);
    }

    /// <summary>May be called from inside one of them: its running segment finishes, then it never resumes.</summary>
    public void StopAllRoutines()
    {
        if (routines is null) return;
        foreach (var routine in routines) routine.Stop();
        routines.Clear();
    }

    internal void Forget(Routine routine) => routines?.Remove(routine);
}

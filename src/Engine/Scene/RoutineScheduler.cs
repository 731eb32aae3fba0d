namespace Ostrelle.Engine;

/// <summary>Resumes the waiting routines at their places in the frame, in the order in which their waits began.</summary>
internal static class RoutineScheduler
{
    private static readonly List<Routine> perFrame = [];
    private static readonly List<Routine> perStep = [];
    private static readonly List<Routine> frameEnds = [];

    public static void Add(Routine routine, Wait wait)
    {
        if (ReferenceEquals(wait, Wait.PhysicsStep)) perStep.Add(routine);
        else if (ReferenceEquals(wait, Wait.EndOfFrame)) frameEnds.Add(routine);
        else perFrame.Add(routine);
    }

    public static void RunFrame() => Run(perFrame, static r => r.IsDue);

    public static void RunStep() => Run(perStep, static _ => true);

    public static void RunFrameEnd() => Run(frameEnds, static _ => true);

    /// <summary>
    /// Walks what waited when the round began. A resumed routine that waits again lands behind that mark and
    /// so keeps for the next round; those that wait on close up in order.
    /// </summary>
    private static void Run(List<Routine> waiting, Func<Routine, bool> isDue)
    {
        var count = waiting.Count;
        var kept = 0;
        for (var i = 0; i < count; i++)
        {
            var routine = waiting[i];
            if (routine.IsDone) continue;
            if (IsOver(routine, isDue)) routine.Resume();
            else if (!routine.IsDone) waiting[kept++] = routine;
        }
        waiting.RemoveRange(kept, count - kept);
    }

    /// <summary>A wait whose condition fails would fail for ever: it ends its routine.</summary>
    private static bool IsOver(Routine routine, Func<Routine, bool> isDue)
    {
        try
        {
            return isDue(routine);
        }
        catch (Exception e)
        {
            Log.Exception(e);
            routine.Stop();
            return false;
        }
    }
}

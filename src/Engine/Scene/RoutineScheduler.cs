namespace Ostrelle.Engine;

/// <summary>Resumes the waiting routines at their places in the frame, in the order in which their waits began.</summary>
internal static class RoutineScheduler
{
    private static readonly List<Routine> perFrame = [];
    private static readonly List<Routine> perStep = [];
    private static readonly List<Routine> frameEnds = [];

    public static void Add(Routine routine)
    {
        if (ReferenceEquals(routine.Pending, Wait.PhysicsStep)) perStep.Add(routine);
        else if (ReferenceEquals(routine.Pending, Wait.EndOfFrame)) frameEnds.Add(routine);
        else perFrame.Add(routine);
    }

    /// <summary>A wait that began in this frame is over in the next one at the earliest.</summary>
    public static void RunFrame() => Run(perFrame, static r => r.WaitingSince < Clock.Frame && r.Pending.IsOver);

    public static void RunStep() => Run(perStep, static _ => true);

    public static void RunFrameEnd() => Run(frameEnds, static _ => true);

    public static void Clear()
    {
        perFrame.Clear();
        perStep.Clear();
        frameEnds.Clear();
    }

    /// <summary>
    /// Walks what waited when the round began. A resumed routine that waits again lands behind that mark and
    /// so keeps for the next round; the survivors close up in order.
    /// </summary>
    private static void Run(List<Routine> waiting, Func<Routine, bool> isDue)
    {
        var count = waiting.Count;
        var kept = 0;
        for (var i = 0; i < count && i < waiting.Count; i++)
        {
            var routine = waiting[i];
            if (routine.IsDone) continue;
            if (IsOver(routine, isDue)) routine.Resume();
            else waiting[kept++] = routine;
        }
        if (kept < count && waiting.Count >= count) waiting.RemoveRange(kept, count - kept);
    }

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

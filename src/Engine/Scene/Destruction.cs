namespace Ostrelle.Engine;

/// <summary>Objects and components that go at the end of a frame.</summary>
internal static class Destruction
{
    private static readonly List<(EngineObject Target, double Due)> queue = [];

    public static void Queue(EngineObject target, float delay)
    {
        if (target) queue.Add((target, delay > 0 ? Clock.PreciseTime + delay : 0));
    }

    /// <summary>What is destroyed meanwhile without a delay goes in the same round.</summary>
    public static void Run()
    {
        for (var i = 0; i < queue.Count; i++)
        {
            var (target, due) = queue[i];
            if (due > Clock.PreciseTime) continue;
            queue.RemoveAt(i--);
            if (target is SceneObject o) o.DestroyNow();
            else if (target is Component c) c.DestroyNow();
        }
    }
}

namespace Ostrelle.Tests;

internal static class Allocations
{
    /// <summary>
    /// The bytes that steady work allocates: the least of three times, as the runtime sometimes starts its compiler's thread in the
    /// midst of it and charges that to the one that runs.
    /// </summary>
    public static long Of(Action work)
    {
        var least = long.MaxValue;
        for (var i = 0; i < 3; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            work();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return least;
    }
}

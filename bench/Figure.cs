using System.Diagnostics;

namespace Ostrelle.Bench;

/// <summary>Something that is worth measuring. Every class that derives from this one is found and run.</summary>
internal abstract class Figure
{
    /// <summary>Lower case with hyphens; the unit comes last.</summary>
    public abstract string Name { get; }

    public abstract double Aim { get; }

    /// <summary>Sets up what it needs and measures it; the engine is in its first state.</summary>
    public abstract double Measure();

    /// <summary>The milliseconds of the quickest of several runs, which other work on the machine disturbs least.</summary>
    protected static double Best(int runs, Action action)
    {
        var best = double.MaxValue;
        for (var i = 0; i < runs; i++)
        {
            var start = Stopwatch.GetTimestamp();
            action();
            best = Math.Min(best, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        return best;
    }

    /// <summary>
    /// What is usual among several measurements. Frames have no quickest one that tells anything: on a busy machine some leave their picture to
    /// the next.
    /// </summary>
    protected static double Median(int runs, Func<double> measure) => Enumerable.Range(0, runs).Select(_ => measure()).Order().ElementAt(runs / 2);

    /// <summary>The milliseconds that all processor cores together spend on something.</summary>
    protected static double Work(Action action)
    {
        var before = Environment.CpuUsage.TotalTime;
        action();
        return (Environment.CpuUsage.TotalTime - before).TotalMilliseconds;
    }

    /// <summary>The bytes that a frame allocates.</summary>
    protected static long StepForBytes(float seconds)
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        FrameLoop.Step(seconds);
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }

    /// <summary>What nine of ten frames stay below or reach. The few in which something happens, such as a kick, may cost more.</summary>
    protected static long NineOfTen(List<long> frames) => frames.Order().ElementAt(frames.Count * 9 / 10);
}

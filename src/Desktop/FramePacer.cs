using System.Diagnostics;

namespace Ostrelle.Desktop;

/// <summary>
/// Keeps the cap on frames a second on any monitor, and evens out the measured frame times: a monitor shows frames at
/// equal steps, so the small errors of the clock would only make motion stutter.
/// </summary>
internal sealed class FramePacer
{
    private long last = Stopwatch.GetTimestamp();
    private double due;
    private double owed;

    /// <summary>
    /// For how many of a monitor's pictures each frame is to stay, so that motion is even: the rate is then as near to the wanted one as
    /// possible, but never much lower.
    /// </summary>
    public static int CountPictures(float monitorRate, int wanted)
    {
        // Five sixths; monitors fall a little short of their round rates.
        const float least = 0.83f;
        var most = Math.Max((int)(monitorRate / (wanted * least)), 1);
        return most > 1 && monitorRate / (most - 1) - wanted < wanted - monitorRate / most ? most - 1 : most;
    }

    /// <summary>Waits for the next frame's turn and tells how long the last one took, in seconds.</summary>
    /// <param name="cap">The frames a second that are wanted.</param>
    /// <param name="monitorPace">Those that the monitor lets pass; 0 if nobody waits for it.</param>
    public float Next(float cap, float monitorPace)
    {
        // Where the monitor sets nearly the same pace, it does the waiting; this only guards against one that doesn't.
        var pace = monitorPace > 0 && Math.Abs(monitorPace - cap) <= 2 ? cap * 1.04 : cap;
        Wait(due + 1 / pace);
        var now = Stopwatch.GetTimestamp();
        var time = now / (double)Stopwatch.Frequency;
        due = Math.Max(due + 1 / pace, time - 1 / pace);
        var measured = Stopwatch.GetElapsedTime(last, now).TotalSeconds;
        last = now;
        return (float)Even(measured, 1.0 / cap);
    }

    private double Even(double measured, double step)
    {
        if (Math.Abs(measured + owed - step) > step * 0.2)
        {
            measured += owed;
            owed = 0;
            return measured;
        }
        owed += measured - step;
        return step;
    }

    /// <summary>Sleeps most of the time and spins through the rest, for sleep is not exact.</summary>
    private static void Wait(double until)
    {
        while (until - Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency is var left and > 0)
            if (left > 0.002) Thread.Sleep((int)((left - 0.0015) * 1000));
            else Thread.SpinWait(50);
    }
}

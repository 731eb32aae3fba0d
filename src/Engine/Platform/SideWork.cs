using System.Runtime.InteropServices;

namespace Ostrelle.Engine;

/// <summary>Long work beside the frames.</summary>
internal static partial class SideWork
{
    /// <summary>So that a thread gets a tenth of the time of others where all processors are busy.</summary>
    private const int Niceness = 10;

    /// <summary>In milliseconds. Until the first menu stands, everything waits for such work.</summary>
    private const long StartTime = 5_000;

    private static readonly long start = Environment.TickCount64;

    /// <summary>
    /// Called by a thread with such work: it leaves the processors to the frames while these need them all. The main thread may help with it and
    /// keeps its place.
    /// </summary>
    public static void GiveWay()
    {
        // Linux alone lets a thread choose for itself. It stays so there, and the next work on it will hardly mind.
        if (Thread.CurrentThread.IsBackground && OperatingSystem.IsLinux() && Environment.TickCount64 - start > StartTime) SetPriority(which: 0, who: 0, Niceness);
    }

    [LibraryImport("libc", EntryPoint = "setpriority")]
    private static partial int SetPriority(int which, int who, int niceness);
}

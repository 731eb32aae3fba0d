using System.Runtime.InteropServices;

namespace Ostrelle.Tests;

/// <summary>What a shell's "kill" tells a process. Not every system has a program of that name.</summary>
internal static partial class ProcessSignal
{
    public const int HangUp = 1, Terminate = 15, Continue = 18, Stop = 19;

    /// <returns>0 if there is such a process.</returns>
    [LibraryImport("libc", EntryPoint = "kill")]
    public static partial int Send(int process, int signal);
}

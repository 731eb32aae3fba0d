using System.Runtime.InteropServices;

namespace Ostrelle.Engine;

/// <summary>
/// Where the processor draws, the driver brings a whole compiler along. The system keeps code that has run longer than what was only read: here
/// 50 MB that nobody needs before the next new shader.
/// </summary>
internal static partial class CompilerCode
{
    private static readonly Lazy<(nint Start, nint Length)[]> pieces = new(Find);

    /// <summary>It comes back from the file when it runs again.</summary>
    public static void LetGo()
    {
        const int unneeded = 4;
        foreach (var (start, length) in pieces.Value) Advise(start, length, unneeded);
    }

    private static (nint, nint)[] Find() =>
    [
        .. from line in File.ReadLines("/proc/self/maps")
            where line.Contains(" r-xp ", StringComparison.Ordinal) && line.Contains("libLLVM", StringComparison.Ordinal)
            let ends = Array.ConvertAll(line[..line.IndexOf(' ')].Split('-'), static end => (nint)Convert.ToInt64(end, 16))
            select (ends[0], ends[1] - ends[0]),
    ];

    [LibraryImport("libc", EntryPoint = "madvise")]
    private static partial int Advise(nint start, nint length, int advice);
}

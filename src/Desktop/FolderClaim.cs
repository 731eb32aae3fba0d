using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Ostrelle.Desktop;

/// <summary>
/// The right to play in a player's folder. One game at a time has it: two would write their progress over each other's. Whoever
/// comes second, as after an impatient double click, calls for the window of the first. A game that was killed has no claim any more.
/// </summary>
internal sealed partial class FolderClaim : IDisposable
{
    private const int MillisecondsBetweenLooks = 200;
    private const int AnyProcess = -1;

    /// <summary>A game that comes up, or ends, needs some seconds until it answers, or makes room.</summary>
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(20);

    private readonly FileStream? held;
    private readonly string call;
    private long lastLook;

    private FolderClaim(FileStream? held, string call) => (this.held, this.call) = (held, call);

    /// <summary>None if another game plays here; its window has come forward.</summary>
    public static FolderClaim? Take(string folder)
    {
        var call = Path.Combine(folder, "show-window");
        var start = Stopwatch.StartNew();
        for (var hasCalled = false; ; Thread.Sleep(MillisecondsBetweenLooks / 4))
        {
            if (!IsTaken(folder, out var held))
            {
                Try(() => File.Delete(call));
                return new FolderClaim(held, call);
            }
            if (!hasCalled) hasCalled = Call(call);
            else if (!File.Exists(call) || start.Elapsed > patience) return null;
        }
    }

    /// <summary>Whether the game has been started once more: its window should come forward.</summary>
    public bool IsCalled()
    {
        if (Environment.TickCount64 - lastLook < MillisecondsBetweenLooks) return false;
        lastLook = Environment.TickCount64;
        return File.Exists(call) && Try(() => File.Delete(call));
    }

    public void Dispose() => held?.Dispose();

    /// <summary>In a folder that can't be written nothing is kept, so nobody gets in anybody's way there.</summary>
    private static bool IsTaken(string folder, out FileStream? held)
    {
        held = null;
        try
        {
            Directory.CreateDirectory(folder);
            held = new FileStream(Path.Combine(folder, "in-use"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            return false;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The systems' own numbers for a file that somebody else has locked.
            return (e.HResult & 0xFFFF) == (OperatingSystem.IsWindows() ? 32 : OperatingSystem.IsMacOS() ? 35 : 11);
        }
    }

    private static bool Call(string call)
    {
        // Windows lets only the program that the player has just started say whose window comes forward.
        if (OperatingSystem.IsWindows()) AllowSetForegroundWindow(AnyProcess);
        return Try(() => File.WriteAllBytes(call, []));
    }

    private static bool Try(Action change)
    {
        try
        {
            change();
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    [LibraryImport("user32")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool AllowSetForegroundWindow(int process);
}

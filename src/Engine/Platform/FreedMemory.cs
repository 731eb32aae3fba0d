using System.Runtime.InteropServices;

namespace Ostrelle.Engine;

/// <summary>
/// Pictures come and go in large pieces, some through the graphics driver. On Linux the C library would keep much of what is freed for
/// later, a hundred megabytes in all.
/// </summary>
internal static partial class FreedMemory
{
    private const int TrimThreshold = -1, MapThreshold = -3, MostArenas = -8;

    /// <summary>
    /// Where the processor draws, the driver takes and frees megabytes with each frame: had it to ask the system for them, the menu would
    /// have a third of its frames.
    /// </summary>
    private const int Kept = 16 << 20;

    /// <summary>From now on the system gets large pieces back as soon as they are free. The earlier it is called, the better.</summary>
    public static void GiveBack() => Try(static () =>
    {
        SetOption(MapThreshold, 256 << 10);
        SetOption(TrimThreshold, Kept);
        SetOption(MostArenas, 2);
    });

    /// <summary>
    /// The small pieces as well, such as the driver leaves when it has compiled shaders. Whoever needs memory waits for it, on any thread, for
    /// some milliseconds: for quiet moments.
    /// </summary>
    public static void GiveBackAll() => Try(static () => Trim(Kept));

    private static void Try(Action action)
    {
        if (!OperatingSystem.IsLinux()) return;
        try
        {
            action();
        }
        catch (Exception e) when (e is EntryPointNotFoundException or DllNotFoundException)
        {
            // Other C libraries give it back by themselves.
        }
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);

    [LibraryImport("libc", EntryPoint = "malloc_trim")]
    private static partial int Trim(nuint kept);
}

using System.Runtime.InteropServices;

namespace Ostrelle.Engine;

/// <summary>
/// How the C library on Linux deals with the system's memory. Pictures come and go there in large pieces, most of them through the graphics
/// driver. Left alone, it would ask the system for each new piece, and keep a hundred megabytes of what is freed.
/// </summary>
public static partial class LibraryMemory
{
    private const int TrimThreshold = -1, MapThreshold = -3, MostMaps = -4, MostArenas = -8;

    /// <summary>More than the driver takes for the first screens, where the processor draws: what is left over is never there.</summary>
    private const int Stock = 256 << 20;

    /// <summary>Much of what is small is never used, but a large page is there as a whole: it goes into pieces of their own, in small pages.</summary>
    private const int SmallPiece = 1 << 20, SmallPieces = 24;

    /// <summary>
    /// Where the processor draws, the driver takes and frees megabytes with each frame: had it to ask the system for them, the menu would
    /// have a third of its frames.
    /// </summary>
    private const int Kept = 16 << 20;

    /// <summary>
    /// In such pieces the driver takes what it needs to draw a frame, at most as many, and frees them after it. They stay there: page by page,
    /// new memory would take the next frame 10 ms.
    /// </summary>
    private const int DrawingPiece = (64 << 10) + 16, DrawingPieces = 200;

    /// <summary>The next screen's new pictures find their room there, too.</summary>
    private const int RoomForPictures = 8 << 20;

    /// <summary>In bytes. What is smaller isn't worth the trouble.</summary>
    private const int Much = 256 << 10;

    /// <summary>How many need large pieces to stay as they are.</summary>
    private static int keepers;

    /// <summary>Until then the stock serves.</summary>
    private static volatile bool isStartForgotten;

    private static readonly TimeSpan untilMenuStands = TimeSpan.FromSeconds(8), untilStartIsForgotten = TimeSpan.FromSeconds(16);

    /// <summary>
    /// To be called before anything else. Left alone, each thread would get an arena of its own, and each arena keeps what the threads have
    /// freed there. With the ninth of them the library stops asking how many there may be.
    /// </summary>
    public static void ShareArenas() => Try(static () => SetOption(MostArenas, 2));

    /// <summary>
    /// To be called before the driver is there. What that needs for the start lies ready, in large pages: page by page it would take an eighth
    /// of a second. Later the system gets large pieces back as soon as they are free.
    /// </summary>
    internal static void StockUp() => Try(static () =>
    {
        KeepLargePieces();
        var pieces = new nint[SmallPieces];
        for (var i = 0; i < SmallPieces; i++)
        {
            pieces[i] = Marshal.AllocHGlobal(SmallPiece);
            // It stays between them: free pieces that touch become one.
            Marshal.AllocHGlobal(1);
        }
        var stock = Marshal.AllocHGlobal(Stock);
        LargePages.Want(stock, Stock, true);
        Marshal.FreeHGlobal(stock);
        Array.ForEach(pieces, Marshal.FreeHGlobal);
        _ = GiveBack(stock);
    });

    /// <summary>
    /// Lays room in large pages where the driver will look for some next, on the same thread. It copies pictures into memory of its own, and
    /// for new memory the system would stop it at each small page: 8 MB would take 20 ms, not one.
    /// </summary>
    /// <param name="isBeside">Nobody waits for the pages: they come beside the frames.</param>
    /// <returns>To be disposed of when the driver has taken it.</returns>
    internal static LaidRoom Lay(long size, bool isBeside = false)
    {
        if (!isStartForgotten || !Quality.IsDrawnByProcessor || size < Much) return default;
        KeepLargePieces();
        var length = (int)size;
        var room = Marshal.AllocHGlobal(length);
        Marshal.FreeHGlobal(room);
        // The first large page may begin before it.
        var (start, whole) = (room - LargePages.Size, length + LargePages.Size);
        LargePages.Want(start, whole, true);
        Task? filling = null;
        if (isBeside) filling = Task.Run(() => LargePages.Fill(room, length));
        else LargePages.Fill(room, length);
        return new LaidRoom(start, whole, filling);
    }

    /// <summary>
    /// Gives back what is free in small pieces as well, such as the driver leaves when it has compiled shaders. Whoever needs memory waits for
    /// it, on any thread, for some milliseconds: for quiet moments.
    /// </summary>
    /// <returns>False as long as the stock serves, and where there is none.</returns>
    internal static bool GiveBackAll()
    {
        if (!isStartForgotten) return false;
        Try(static () =>
        {
            KeepLargePieces();
            nint[] kept = [.. Enumerable.Repeat(DrawingPiece, DrawingPieces).Append(RoomForPictures).Select(Take)];
            Trim(Kept);
            Array.ForEach(kept, Marshal.FreeHGlobal);
            GiveLargePiecesBack();
            CompilerCode.LetGo();
        });
        return true;

        static nint Take(int size)
        {
            var room = Marshal.AllocHGlobal(size);
            LargePages.Fill(room, size);
            return room;
        }
    }

    private static async Task GiveBack(nint stock)
    {
        await Task.Delay(untilMenuStands);
        SetOption(MapThreshold, 256 << 10);
        GiveLargePiecesBack();
        // Or the system would fill the holes in it again.
        LargePages.Want(stock, Stock, false);
        isStartForgotten = true;
        Trim(Kept);
        // By then the pictures that only the start has shown are gone.
        await Task.Delay(untilStartIsForgotten);
        Trim(Kept);
        CompilerCode.LetGo();
    }

    /// <summary>Left alone, the library would ask the system for each by itself, and give it back at once.</summary>
    private static void KeepLargePieces()
    {
        if (Interlocked.Increment(ref keepers) > 1) return;
        SetOption(MostMaps, 0);
        SetOption(TrimThreshold, int.MaxValue);
    }

    private static void GiveLargePiecesBack()
    {
        if (Interlocked.Decrement(ref keepers) > 0) return;
        SetOption(MostMaps, int.MaxValue);
        SetOption(TrimThreshold, Kept);
    }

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

    internal readonly record struct LaidRoom(nint Start, int Length, Task? Filling) : IDisposable
    {
        public bool IsFilled => Filling is not { IsCompleted: false };

        public void Dispose()
        {
            if (Length == 0) return;
            GiveLargePiecesBack();
            // Or the system would fill the holes in it later.
            LargePages.Want(Start, Length, false);
        }
    }
}

using System.Runtime.InteropServices;

namespace Ostrelle.Engine;

/// <summary>
/// Clear room for something large that soon goes again. Linux hands out new memory in pages of 4 KB, at a price for each, and the first screens
/// need seventy megabytes: asked for pages of 2 MB it is much quicker.
/// </summary>
internal static unsafe partial class LargePages
{
    public const int Size = 2 << 20;
    private const int Wanted = 14, Unwanted = 15, Filled = 23;

    public static void* Take(nuint size)
    {
        const int readAndWrite = 3, ownAndClear = 0x22;
        if (!Suit(size)) return NativeMemory.AllocZeroed(size);
        var room = (byte*)Map(null, Whole(size) + Size, readAndWrite, ownAndClear, -1, 0);
        if ((nint)room == -1) throw new OutOfMemoryException();
        // Nobody in the program gets memory while the first page of a new piece is made, and the driver needs some in the middle of
        // a frame: a small page behind the room comes first.
        room[Whole(size)] = 1;
        Advise(room, Whole(size), Wanted);
        return room;
    }

    /// <param name="size">The same as when it was taken.</param>
    public static void Free(void* room, nuint size)
    {
        if (Suit(size)) Unmap(room, Whole(size) + Size);
        else NativeMemory.Free(room);
    }

    /// <summary>Says which pages suit room that somebody else has taken. What is in use stays as it is.</summary>
    public static void Want(nint room, int size, bool areWanted)
    {
        var first = Whole((nuint)room);
        Advise((void*)first, (nuint)(room + size) - first, areWanted ? Wanted : Unwanted);
    }

    /// <summary>
    /// Has the system put all pages there, whatever their size; an old one does nothing. Between two large ones others get theirs: in a
    /// virtual machine one may take milliseconds.
    /// </summary>
    public static void Fill(nint room, int size)
    {
        const int smallPage = 4 << 10;
        var end = room + size;
        for (nint next, first = room & -smallPage; first < end; first = next)
        {
            next = Math.Min((first & -Size) + Size, end);
            Advise((void*)first, (nuint)(next - first), Filled);
        }
    }

    private static bool Suit(nuint size) => size >= Size && OperatingSystem.IsLinux();

    /// <summary>The system puts only whole ones where such pages can begin.</summary>
    private static nuint Whole(nuint size) => (size + Size - 1) / Size * Size;

    [LibraryImport("libc", EntryPoint = "mmap")]
    private static partial void* Map(void* where, nuint size, int access, int kind, int file, nint offset);

    [LibraryImport("libc", EntryPoint = "madvise")]
    private static partial int Advise(void* start, nuint size, int advice);

    [LibraryImport("libc", EntryPoint = "munmap")]
    private static partial int Unmap(void* start, nuint size);
}

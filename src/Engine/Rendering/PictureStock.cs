using System.Collections.Concurrent;

namespace Ostrelle.Engine;

/// <summary>The pictures that have been made ready to be drawn. One that is still not needed after a while is forgotten, and made ready anew.</summary>
internal static class PictureStock
{
    private const long Patience = 10_000;

    /// <summary>So few pictures aren't worth clearing up after, and play may go on unpacking them, such as one that changes on a wall.</summary>
    private const int Few = 8;

    private static readonly ConcurrentQueue<(Texture Texture, long Time)> waiting = new();
    private static int cleared;

    public static void Add(Texture texture) => waiting.Enqueue((texture, Environment.TickCount64));

    /// <summary>Called once a frame. When all is quiet again, the collector takes what the unpacking has left.</summary>
    public static void ForgetOld()
    {
        for (; waiting.TryPeek(out var oldest) && Environment.TickCount64 - oldest.Time > Patience && waiting.TryDequeue(out _); cleared++)
            oldest.Texture.ForgetReady();
        if (cleared < Few || waiting.Count >= Few) return;
        cleared = 0;
        Asset.WantCollection();
    }
}

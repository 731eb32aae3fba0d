using System.Runtime.CompilerServices;

namespace Ostrelle.Engine;

/// <summary>
/// Something loaded or made once and shared by reference: textures, meshes, materials, clips, data.
/// Clones keep the reference.
/// </summary>
public abstract class Asset : EngineObject
{
    /// <summary>In bytes: less isn't worth holding the game up for.</summary>
    private const long Much = 20 << 20;

    /// <summary>In milliseconds: the first frames of a new screen need all processors themselves.</summary>
    private const int UntilScreenStands = 1000;

    private static readonly ConditionalWeakTable<Asset, object?> loaded = [];
    private static long leastHeld;
    private static long collectionDue = long.MaxValue;

    protected Asset() => loaded.Add(this, null);

    /// <summary>All assets that something still refers to, for the memory pages and inspectors.</summary>
    public static IEnumerable<Asset> AllLoaded => loaded.Select(static entry => entry.Key).Where(static asset => asset);

    /// <summary>Run-time size, for the memory pages.</summary>
    public virtual long SizeInBytes => 0;

    /// <summary>Frees what the asset holds; from then on it reads as none.</summary>
    public void Unload()
    {
        if (IsDestroyed) return;
        Release();
        MarkDestroyed();
    }

    /// <summary>Frees the assets that nothing refers to any more, soon and beside the game.</summary>
    public static void CollectUnused()
    {
        Bundle.LetGoOfUnused();
        WantCollection();
    }

    /// <summary>Play allocates so little that the collector would never come by itself.</summary>
    internal static void WantCollection() => collectionDue = Environment.TickCount64 + UntilScreenStands;

    /// <summary>Called in each frame that has time for it: most is done beside the game, but it begins with a pause of up to 30 ms.</summary>
    /// <returns>Whether the collector has begun.</returns>
    internal static bool BeginCollection()
    {
        if (Environment.TickCount64 < collectionDue) return false;
        collectionDue = long.MaxValue;
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
        return true;
    }

    /// <summary>
    /// Gives the room back that loading has left, if it is much. What the collector does by itself leaves holes, and an hour of play would grow
    /// by them.
    /// </summary>
    /// <param name="isCovered">Nobody sees the game stand still: else what is in use stays where it is, and the holes serve what comes next.</param>
    /// <returns>Whether it was: that takes up to 60 ms behind a cover, else less than half as long.</returns>
    internal static bool GiveBackRoom(bool isCovered)
    {
        if (HeldByCollector < leastHeld + Much) return false;
        collectionDue = long.MaxValue;
        // The first time is behind the start's loading screen.
        if (isCovered || leastHeld == 0)
        {
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
            leastHeld = HeldByCollector;
        }
        else GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: true, compacting: false);
        return true;
    }

    /// <summary>What it had from the system after its last work.</summary>
    private static long HeldByCollector => GC.GetGCMemoryInfo().TotalCommittedBytes;

    protected virtual void Release() { }
}

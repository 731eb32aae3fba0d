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
    private static readonly Timer collection = new(static _ => GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false));
    private static long leastHeld;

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
        collection.Change(UntilScreenStands, Timeout.Infinite);
    }

    /// <summary>
    /// Gives the room back that loading has left, if it is much. What the collector does by itself leaves holes, and an hour of play would grow
    /// by them.
    /// </summary>
    /// <returns>Whether it was: that takes up to 40 ms.</returns>
    internal static bool GiveBackRoom()
    {
        if (HeldByCollector < leastHeld + Much) return false;
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        leastHeld = HeldByCollector;
        return true;
    }

    /// <summary>What it had from the system after its last work.</summary>
    private static long HeldByCollector => GC.GetGCMemoryInfo().TotalCommittedBytes;

    protected virtual void Release() { }
}

namespace Ostrelle.Engine;

/// <summary>The colliders that are switched on, in order of creation, with their boxes side by side for a quick search.</summary>
internal sealed class ColliderSet
{
    private readonly List<Collider> colliders = [];
    private Entry[] entries = new Entry[64];

    private struct Entry
    {
        public Vector3 Min;
        public int LayerBit;
        public Vector3 Max;
        public bool HasBody;
        public bool IsTrigger;
    }

    public List<Collider> All => colliders;

    public void Add(Collider collider)
    {
        var index = colliders.Count;
        while (index > 0 && colliders[index - 1].Order > collider.Order) index--;
        colliders.Insert(index, collider);
        if (colliders.Count > entries.Length) Array.Resize(ref entries, entries.Length * 2);
    }

    public void Remove(Collider collider) => colliders.Remove(collider);

    /// <summary>Brings everything to where the transforms are now.</summary>
    public void Refresh()
    {
        for (var i = 0; i < colliders.Count; i++)
        {
            var collider = colliders[i];
            collider.Refresh();
            ref var entry = ref entries[i];
            entry.Min = collider.Min;
            entry.Max = collider.Max;
            entry.LayerBit = 1 << collider.Object.Layer;
            entry.HasBody = collider.Body is not null;
            entry.IsTrigger = collider.IsTrigger;
        }
    }

    /// <summary>Adds what lies in a box and on one of the layers; needs a refresh before.</summary>
    public void Find(Vector3 min, Vector3 max, int layers, List<Collider> found)
    {
        for (var i = 0; i < colliders.Count; i++)
        {
            ref var entry = ref entries[i];
            if ((entry.LayerBit & layers) != 0 && Boxes.Meet(min, max, entry.Min, entry.Max)) found.Add(colliders[i]);
        }
    }

    /// <summary>Adds all pairs of a trigger and something else that overlap, where one of the two has a body.</summary>
    public void FindOverlaps(int[] ignoredLayers, List<TouchPair> found)
    {
        for (var i = 0; i < colliders.Count; i++)
        {
            ref var a = ref entries[i];
            if (!a.HasBody) continue;
            var layers = ~ignoredLayers[System.Numerics.BitOperations.TrailingZeroCount(a.LayerBit)];
            for (var j = 0; j < colliders.Count; j++)
            {
                ref var b = ref entries[j];
                if ((b.LayerBit & layers) == 0 || !(a.IsTrigger || b.IsTrigger) || (b.HasBody && j <= i)
                    || !Boxes.Meet(a.Min, a.Max, b.Min, b.Max))
                    continue;
                var pair = new TouchPair(colliders[i], colliders[j]);
                if (pair.First.Body != pair.Second.Body && pair.Overlaps) found.Add(pair);
            }
        }
    }
}

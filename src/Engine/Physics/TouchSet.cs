namespace Ostrelle.Engine;

/// <summary>Two colliders that touch, the older one first.</summary>
internal readonly record struct TouchPair
{
    public TouchPair(Collider a, Collider b) => (First, Second) = a.Order < b.Order ? (a, b) : (b, a);

    public Collider First { get; }

    public Collider Second { get; }

    public bool HasTrigger => First.IsTrigger || Second.IsTrigger;

    public bool Overlaps => Gap(0) <= 0;

    public bool IsClose => Gap(Closeness) <= Closeness;

    private const float Closeness = 0.01f;

    /// <summary>The gap between the two if one is a ball; else 0 or more than the margin, as their shapes or boxes meet.</summary>
    private float Gap(float margin)
    {
        if (First is SphereCollider a) return Second.Distance(a.ShapePosition, out _) - a.PlacedRadius;
        if (Second is SphereCollider b) return First.Distance(b.ShapePosition, out _) - b.PlacedRadius;
        var near = new Vector3(margin);
        if (!Boxes.Meet(First.Min - near, First.Max + near, Second.Min, Second.Max)) return float.MaxValue;
        if (margin > 0) return 0;
        return (First is MeshCollider ? First.Overlaps(new ColliderHull(Second)) : Second.Overlaps(new ColliderHull(First))) ? 0 : float.MaxValue;
    }
}

/// <summary>Remembers who touches whom, so that each touch is reported once.</summary>
internal sealed class TouchSet
{
    private readonly Dictionary<TouchPair, int> lastSeen = [];
    private int step;

    /// <summary>Notes a touch in this step; true if it has just begun.</summary>
    public bool Note(TouchPair pair)
    {
        ref var seen = ref System.Runtime.InteropServices.CollectionsMarshal.GetValueRefOrAddDefault(lastSeen, pair, out var known);
        seen = step;
        return !known;
    }

    public bool Contains(TouchPair pair) => lastSeen.ContainsKey(pair);

    /// <summary>
    /// Forgets the touches that this step has not seen. Solid ones last until the two have come apart, or a ball
    /// that rolls would touch the ground anew all the time.
    /// </summary>
    public void EndStep()
    {
        foreach (var (pair, seen) in lastSeen)
            if (seen != step && (pair.HasTrigger || !pair.IsClose)) lastSeen.Remove(pair);
        step++;
    }

    /// <summary>Ends a collider's touches without a word; what leans on it wakes up.</summary>
    public void Forget(Collider collider)
    {
        foreach (var pair in lastSeen.Keys)
        {
            if (!ReferenceEquals(pair.First, collider) && !ReferenceEquals(pair.Second, collider)) continue;
            lastSeen.Remove(pair);
            var other = ReferenceEquals(pair.First, collider) ? pair.Second : pair.First;
            if (!pair.HasTrigger && other.Body is { } body) body.WakeUp();
        }
    }
}

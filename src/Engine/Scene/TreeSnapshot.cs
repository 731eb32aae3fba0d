namespace Ostrelle.Engine;

/// <summary>
/// The components of a tree, depth first, taken down before their callbacks run: a callback may add, move and
/// destroy objects of the tree. All snapshots share one buffer, so that taking one allocates nothing.
/// </summary>
internal readonly ref struct TreeSnapshot
{
    private static readonly List<Component> buffer = [];

    private readonly int start;

    private TreeSnapshot(int start, int count)
    {
        this.start = start;
        Count = count;
    }

    public int Count { get; }

    public Component this[int index] => buffer[start + index];

    public static TreeSnapshot Of(SceneObject root) => Take(root, onlyActive: false);

    public static TreeSnapshot OfActive(SceneObject root) => Take(root, onlyActive: true);

    public void Dispose() => buffer.RemoveRange(start, buffer.Count - start);

    private static TreeSnapshot Take(SceneObject root, bool onlyActive)
    {
        var start = buffer.Count;
        Collect(root, onlyActive);
        return new TreeSnapshot(start, buffer.Count - start);
    }

    private static void Collect(SceneObject o, bool onlyActive)
    {
        if (onlyActive && !o.Active) return;
        var components = o.Components;
        for (var i = 0; i < components.Count; i++) buffer.Add(components[i]);
        var children = o.Children;
        for (var i = 0; i < children.Count; i++) Collect(children[i], onlyActive);
    }
}

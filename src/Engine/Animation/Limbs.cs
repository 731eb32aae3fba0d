namespace Ostrelle.Engine;

/// <summary>The objects below a figure by name, each looked up once; and which of them its clips move.</summary>
internal sealed class Limbs(SceneObject figure)
{
    private readonly Dictionary<string, Transform?> found = [];
    private readonly List<Transform> moved = [];

    /// <summary>Everything that a clip bound so far may pose.</summary>
    public IReadOnlyList<Transform> Moved => moved;

    /// <summary>An object by name or by path "A/B"; the figure itself by an empty name.</summary>
    public Transform? Find(string name)
    {
        if (found.TryGetValue(name, out var known)) return known;
        var match = name.Length == 0 ? figure : name.Contains('/') ? figure.Find(name) : figure.FindDeep(name);
        return found[name] = match ? match.Transform : null;
    }

    public Transform? FindMoved(string name)
    {
        var limb = Find(name);
        if (limb && !moved.Contains(limb)) moved.Add(limb);
        return limb;
    }
}

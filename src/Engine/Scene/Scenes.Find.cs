namespace Ostrelle.Engine;

/// <summary>Look-ups over all loaded scenes. They find active objects only: what is parked must not be taken for the live one.</summary>
public static partial class Scenes
{
    /// <summary>The first object of a path "A/B/C" from a root, or of a name anywhere.</summary>
    public static SceneObject? Find(string path) =>
        SceneObject.FindIn(roots, path, onlyActive: true) ?? First(roots, path);

    /// <summary>The first component of a type.</summary>
    public static T? FindFirst<T>() where T : class
    {
        foreach (var root in roots)
            if (root.GetInChildren<T>() is { } match) return match;
        return null;
    }

    /// <summary>All components of a type; on request those of inactive objects too.</summary>
    public static List<T> FindAll<T>(bool includeInactive = false) where T : class
    {
        var found = new List<T>();
        foreach (var root in roots) root.Collect(found, includeInactive);
        return found;
    }

    private static SceneObject? First(IReadOnlyList<SceneObject> objects, string name)
    {
        foreach (var o in objects)
            if (o.Active && (o.Name == name ? o : First(o.Children, name)) is { } found) return found;
        return null;
    }
}

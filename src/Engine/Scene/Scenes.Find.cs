namespace Ostrelle.Engine;

/// <summary>Look-ups over all loaded scenes. They find active objects only: what is parked must not be taken for the live one.</summary>
public static partial class Scenes
{
    /// <summary>The first object of a path "A/B/C" from a root, or of a name anywhere.</summary>
    public static SceneObject? Find(string path) =>
        SceneObject.FindIn(roots, path, onlyActive: true) ?? First(path, static (o, name) => o.Name == name);

    public static SceneObject? FindByTag(string tag) => First(tag, static (o, t) => o.Tag == t);

    public static List<SceneObject> FindAllByTag(string tag)
    {
        var found = new List<SceneObject>();
        foreach (var root in roots) Collect(root, tag, found);
        return found;
    }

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

    private static SceneObject? First(string text, Func<SceneObject, string, bool> matches)
    {
        foreach (var root in roots)
            if (First(root, text, matches) is { } found) return found;
        return null;
    }

    private static SceneObject? First(SceneObject o, string text, Func<SceneObject, string, bool> matches)
    {
        if (!o.Active) return null;
        if (matches(o, text)) return o;
        foreach (var child in o.Children)
            if (First(child, text, matches) is { } found) return found;
        return null;
    }

    private static void Collect(SceneObject o, string tag, List<SceneObject> found)
    {
        if (!o.Active) return;
        if (o.Tag == tag) found.Add(o);
        foreach (var child in o.Children) Collect(child, tag, found);
    }
}

namespace Ostrelle.Engine;

/// <summary>The loaded objects, the look-ups over all of them and the change from one scene to the next.</summary>
public static class Scenes
{
    private static readonly List<SceneObject> roots = [];
    private static readonly Dictionary<string, Func<SceneObject>> definitions = [];
    private static SceneLoad? requested;

    /// <summary>Raised with the scene's name when all its objects have woken, before they start.</summary>
    public static readonly Signal<string> Loaded = new();

    public static string Current { get; private set; } = "";

    public static IReadOnlyList<SceneObject> Roots => roots;

    /// <summary>
    /// Names a scene and the way to its template: a sleeping tree whose children become the scene's root objects.
    /// </summary>
    public static void Define(string name, Func<SceneObject> template) => definitions[name] = template;

    public static bool IsDefined(string name) => definitions.ContainsKey(name);

    /// <summary>Replaces the scene at the end of this frame; the answer says when that is done.</summary>
    public static SceneLoad Load(string name)
    {
        var load = new SceneLoad(name);
        if (definitions.ContainsKey(name)) requested = load;
        else load.Fail($"There is no scene '{name}'.");
        return load;
    }

    /// <summary>The first active object of a name or path ("A/B/C" from a root).</summary>
    public static SceneObject? Find(string path)
    {
        foreach (var root in roots)
        {
            if (!root.Active) continue;
            if (root.Name == path) return root;
            if (path.Length > root.Name.Length && path[root.Name.Length] == '/' && path.StartsWith(root.Name, StringComparison.Ordinal)
                && root.Find(path[(root.Name.Length + 1)..]) is { Active: true } inside)
                return inside;
        }
        return First(path, static (o, name) => o.Name == name);
    }

    public static SceneObject? FindByTag(string tag) => First(tag, static (o, t) => o.Tag == t);

    public static List<SceneObject> FindAllByTag(string tag)
    {
        var found = new List<SceneObject>();
        foreach (var root in roots) Visit(root, o => { if (o.Tag == tag) found.Add(o); });
        return found;
    }

    /// <summary>The first active component of a type in the loaded scenes.</summary>
    public static T? FindFirst<T>() where T : class
    {
        foreach (var root in roots)
            if (root.GetInChildren<T>() is { } match) return match;
        return null;
    }

    /// <summary>All components of a type in the loaded scenes.</summary>
    public static List<T> FindAll<T>(bool includeInactive = false) where T : class
    {
        var found = new List<T>();
        foreach (var root in roots) root.Collect(found, includeInactive);
        return found;
    }

    internal static void AddRoot(SceneObject root) => roots.Add(root);

    internal static void RemoveRoot(SceneObject root) => roots.Remove(root);

    /// <summary>The last step of a frame: the old objects go, the new ones wake; they start in the next frame.</summary>
    internal static void ApplyRequest()
    {
        if (requested is not { } load) return;
        requested = null;
        try
        {
            var template = definitions[load.Name]().CloneAsleep();
            foreach (var root in roots.ToArray())
                if (!root.SurvivesSceneLoads) root.DestroyNow();
            Current = load.Name;
            Clock.MarkSceneLoad();
            template.WakeChildrenAsRoots();
            Loaded.Raise(load.Name);
            load.Finish();
        }
        catch (Exception e)
        {
            Log.Exception(e);
            load.Fail(e.Message);
        }
    }

    internal static void Clear()
    {
        requested = null;
        foreach (var root in roots.ToArray()) root.DestroyNow();
        roots.Clear();
        Current = "";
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

    private static void Visit(SceneObject o, Action<SceneObject> visit)
    {
        if (!o.Active) return;
        visit(o);
        foreach (var child in o.Children) Visit(child, visit);
    }
}

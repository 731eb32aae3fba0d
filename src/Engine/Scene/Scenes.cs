namespace Ostrelle.Engine;

/// <summary>The loaded objects and the change from one scene to the next.</summary>
public static partial class Scenes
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

    public static IEnumerable<string> Names => definitions.Keys;

    /// <summary>Replaces the scene at the end of this frame; the answer says when that is done.</summary>
    public static SceneLoad Load(string name)
    {
        var load = new SceneLoad(name);
        if (!IsDefined(name))
        {
            load.Fail($"There is no scene '{name}'.");
            return load;
        }
        requested?.Fail($"The scene '{requested.Name}' was not loaded, for '{name}' was asked for in the same frame.");
        return requested = load;
    }

    internal static void AddRoot(SceneObject root) => roots.Add(root);

    internal static void RemoveRoot(SceneObject root) => roots.Remove(root);

    /// <summary>
    /// The last step of a frame: the old objects go, the new ones wake; they start in the next frame. What they have
    /// destroyed while waking, such as a second manager, never starts.
    /// </summary>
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
            load.Fail($"The scene '{load.Name}' could not be loaded.");
        }
        Destruction.Run();
        Asset.CollectUnused();
    }

    /// <summary>Drops all objects without a callback.</summary>
    internal static void Abandon()
    {
        foreach (var root in roots) root.MarkTreeDestroyed();
        roots.Clear();
    }
}

namespace Ostrelle.Game.DebugPerformance;

/// <summary>
/// A developers' list of what stands in the scene, to switch parts of it off and see what they cost. This one shows the game's
/// main objects and the cameras; white is on, red is off.
/// </summary>
public class SceneObjects : BaseBehaviour
{
    private static readonly string[] mainObjects = ["Avatar", "Kicker", "Goalkeeper", "Goal", "Street"];

    public Engine.SceneObject _Template;
    public Grid _Grid;
    public Engine.SceneObject _ScrollGroup;
    public Button _VisibilityBtn;

    /// <param name="tag">"r" lists renderers, "c" cameras, "s" scripts, anything else the objects.</param>
    public static void Show(string tag)
    {
        var name = "PfUiSceneObjects" + tag.ToLowerInvariant() switch { "r" => "-Renderers", "c" => "-Cameras", "s" => "-Scripts", _ => "" };
        Log.Message("Showing SceneObjects : " + name);
        Utilities.Instantiate<SceneObjects>(ResourceManager.LoadFromResources<Engine.SceneObject>(name), name, null);
    }

    public static int SortByName(EngineObject go1, EngineObject go2) => string.CompareOrdinal(go1.Name, go2.Name);

    public virtual void OnClickRefresh() => Fill<SceneObject, Engine.SceneObject>(FindObjects(), static o => o.Name, static (row, o) => row.Init(o));

    public void OnClickVisibility()
    {
        _ScrollGroup.SetActive(!_ScrollGroup.ActiveSelf);
        _VisibilityBtn.Normal = Tint(_ScrollGroup.ActiveSelf);
    }

    public void Hide()
    {
        Log.Message("Hiding : " + Name);
        Object.Destroy();
    }

    private static readonly Color red = Color.Parse("#FF4050");

    internal static Color Tint(bool isOn) => isOn ? Color.White : red;

    protected override void OnBegin() => _Template.SetActive(false);

    protected static List<T> FindAllInScene<T>() where T : EngineObject
    {
        var found = Scenes.Roots.Where(static root => !root.SurvivesSceneLoads && IsOfGame(root))
            .SelectMany(static root => root.GetAllInChildren<T>(includeInactive: true)).ToList();
        found.Sort(SortByName);
        return found;
    }

    /// <summary>A row for each thing in place of those before.</summary>
    protected List<TRow> Fill<TRow, T>(IEnumerable<T> things, Func<T, string> getName, Action<TRow, T> init) where TRow : Component
    {
        foreach (var old in _Grid.Object.Children.ToArray()) old.DestroyNow();
        var rows = new List<TRow>();
        foreach (var thing in things)
        {
            var row = Utilities.Instantiate<TRow>(_Template, getName(thing), _Grid.Object);
            row.Object.SetActive(true);
            init(row, thing);
            rows.Add(row);
        }
        _Grid.Reposition();
        return rows;
    }

    private static IEnumerable<Engine.SceneObject> FindObjects()
    {
        foreach (var name in mainObjects)
            if (Scenes.Find(name) is { } found && found) yield return found;
            else ZVDebug.LogError("Could not find : " + name);
        foreach (var camera in Scenes.FindAll<Camera>(includeInactive: true))
            if (!camera.Name.Contains("Art_") && !camera.Name.Contains("UIAtlasAdditive") && !camera.Object.Get<GuiPanel>() && IsOfGame(camera.Object))
                yield return camera.Object;
    }

    /// <summary>Who switches everything off still needs the developers' own screens.</summary>
    private static bool IsOfGame(Engine.SceneObject thing) => thing.Layer != Layers.Number("Developer");
}

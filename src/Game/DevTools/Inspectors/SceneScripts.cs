/*
 * Lists the components that pass IsListed, then enables, disables or stops the routines of the
 * whole set. Enabling goes through the rows, so each repaints itself; stopping goes straight to
 * the components.
 */
namespace Ostrelle.Game.DebugPerformance;

/// <summary>The list of the game's components.</summary>
public sealed class SceneScripts : SceneObjects
{
    private static readonly string[] leftOut = ["MemoryManager", "DebugPerformance.", "Console", "ZVButtonSound", "Anim3D"];

    public bool _Active = true;
    public Button _EnableAllBtn;

    private List<Component> mAllScripts = [];
    private List<SceneScript> mScripts = [];

    public override void OnClickRefresh()
    {
        mAllScripts = FindAllInScene<Component>().FindAll(IsListed);
        mScripts = Fill<SceneScript, Component>(mAllScripts, static script => script.Name, static (row, script) => row.Init(script));
    }

    public void OnClickDesableAll()
    {
        // Computed before the flip, so it shows the coming state: the first press gives red and
        // disables.
        _EnableAllBtn.Normal = Tint(!_Active);
        _Active = !_Active;
        foreach (var row in mScripts) row.OnChangeEnableState(_Active);
    }

    public void OnClickStopAllCoroutines()
    {
        foreach (var script in mAllScripts)
            if (script) script.StopAllRoutines();
    }

    /// <summary>The engine's own are what the others stand on: nobody finds a slow one by switching all labels off.</summary>
    private static bool IsListed(Component script)
    {
        var type = script.GetType();
        // The names in leftOut match any part of the full name, namespace included, so
        // "DebugPerformance." leaves out these lists and their rows.
        return type.Assembly != typeof(Component).Assembly && !type.Name.StartsWith("UI", StringComparison.Ordinal)
            && !Array.Exists(leftOut, type.FullName!.Contains);
    }
}

namespace Ostrelle.Game;

/// <summary>
/// The way to every panel that isn't part of a scene. There is one panel of a template at a time: whoever asks again, as
/// a double click does, gets the same. What was asked for goes with the scene.
/// </summary>
public sealed partial class GuiManager
{
    private readonly Dictionary<string, GuiPanel> mOpenPanels = new(StringComparer.OrdinalIgnoreCase);
    private readonly Dictionary<string, PanelLoad> mPanelLoads = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Panels that wait for their 3D things.</summary>
    private static int mRehearsals;

    /// <summary>Whether a panel is on its way that the player doesn't see yet.</summary>
    public static bool IsOpening => mRehearsals > 0 || (HasInstance() && Instance.mPanelLoads.Count > 0);

    /// <summary>Loads a panel, places it and shows it. Its data is let go of when it is destroyed.</summary>
    /// <param name="path">A template in a bundle ("mainmenu.gpak/Panel - Settings") or in the program ("Panel - Credits").</param>
    /// <param name="fill">Gets the panel before it shows, and again whenever it is asked for while it is open.</param>
    /// <param name="parent">Where it hangs, if not among the full screens. If this goes meanwhile, nothing opens.</param>
    /// <param name="name">The object's name, if not the template's.</param>
    /// <param name="isAwaited">False for what nobody asked for: the player may go on while it loads.</param>
    /// <param name="onFailed">Called in place of the error in the log.</param>
    /// <param name="onReady">Gets what shows the panel, and calls it when there is room for it.</param>
    public static void Open<T>(
        string path, Action<T> fill = null, SceneObject parent = null, string name = null, bool isAwaited = true, Action onFailed = null, Action<Action> onReady = null)
        where T : GuiPanel
    {
        if (!HasInstance())
        {
            ZVDebug.LogError("There is no screen manager to open " + path);
            return;
        }
        Instance.Open(new PanelLoad(path, parent ? parent : Instance._Root, name, isAwaited, onFailed), panel =>
        {
            fill?.Invoke((T)panel);
            if (panel && !panel.isShown) Present(panel, isAwaited, onReady ?? (static show => show()));
        });
    }

    /// <summary>Makes a panel ready that will be asked for soon, and comes at once then. The player goes on meanwhile.</summary>
    /// <param name="path">A template that isn't destroyed when it hides.</param>
    public static void Expect(string path) => Open<GuiPanel>(path, isAwaited: false, onReady: static _ => { });

    /// <summary>To be called by a panel that goes.</summary>
    internal static void Forget(GuiPanel panel)
    {
        if (HasInstance() && Instance.mOpenPanels.GetValueOrDefault(panel.pTemplatePath) == panel) Instance.mOpenPanels.Remove(panel.pTemplatePath);
    }

    /// <summary>
    /// 3D things are more to draw than one frame has time for: a panel that has some waits for them. If the player waits for it, he can press nothing
    /// until then.
    /// </summary>
    private static void Present(GuiPanel panel, bool isAwaited, Action<Action> onReady)
    {
        if (panel.IsRehearsed || !ShowsModels(panel))
        {
            onReady(Show);
            return;
        }
        mRehearsals++;
        if (isAwaited) UiLoadingCursor.Show(true);
        Rendering.Rehearse(panel.GetInParents<Camera>(), () =>
        {
            mRehearsals--;
            panel.IsRehearsed = true;
            onReady(Show);
            if (isAwaited) UiLoadingCursor.Show(false);
        }, hidden: panel.Object);

        void Show()
        {
            if (!panel || panel.isShown) return;
            panel.IsRehearsed = false;
            panel.Show(true);
        }
    }

    /// <summary>What only flies up later isn't waited for.</summary>
    private static bool ShowsModels(GuiPanel panel) => panel.GetAllInChildren<ModelWidget>(includeInactive: true)
        .Exists(static place => place.GetAllInChildren<Renderer>(includeInactive: true).Exists(static thing => thing is not ParticleSystem { PlaysOnWake: false }));

    private void Open(PanelLoad load, Action<GuiPanel> present)
    {
        if (mOpenPanels.TryGetValue(load.Path, out var panel) && panel && !panel.pIsGoing) present(panel);
        else if (mPanelLoads.TryGetValue(load.Path, out var running)) running.Waiting.Add(present);
        else
        {
            load.Waiting.Add(present);
            mPanelLoads[load.Path] = load;
            Start(load);
        }
    }

    private void Start(PanelLoad load)
    {
        if (ResourceManager.GetBundleName(load.Path) is null)
        {
            Finish(load, ResourceManager.LoadFromResources<SceneObject>(load.Path));
            return;
        }
        if (load.IsAwaited) UiLoadingCursor.Show(true);
        ResourceManager.Load<SceneObject>(load.Path, template =>
        {
            if (this) Finish(load, template);
            else ResourceManager.Unload(load.Path);
            if (this && load.IsAwaited) UiLoadingCursor.Show(false);
        });
    }

    private void Finish(PanelLoad load, SceneObject template)
    {
        mPanelLoads.Remove(load.Path);
        var panel = load.Parent ? Utilities.Instantiate<GuiPanel>(template, load.Name, load.Parent) : null;
        if (panel)
        {
            mOpenPanels[load.Path] = panel;
            panel.pTemplatePath = load.Path;
            foreach (var present in load.Waiting) present(panel);
            return;
        }
        if (template) ResourceManager.Unload(load.Path);
        if (!load.Parent) return;
        if (load.OnFailed is null) ZVDebug.LogError("Failed to load : " + load.Path);
        else load.OnFailed();
    }

    private sealed record PanelLoad(string Path, SceneObject Parent, string Name, bool IsAwaited, Action OnFailed)
    {
        /// <summary>What is to be done with the panel, in the order of the requests.</summary>
        public List<Action<GuiPanel>> Waiting { get; } = [];
    }
}

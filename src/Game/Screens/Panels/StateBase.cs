namespace Ostrelle.Game;

/// <summary>
/// Drives one state of the application and keeps the panels that were opened for it. Subclasses do their work in
/// <see cref="Init"/> and <see cref="DeInit"/>.
/// </summary>
public class StateBase : BaseBehaviour
{
    /// <summary>The parent object's machine unless another one is set.</summary>
    [Optional] public GraskFSM fsm;

    /// <summary>The name of the state; without one the object "HomeLogic" drives "Home".</summary>
    public string stateID = "";

    [Runtime] public bool isRunning;

    [Runtime] public List<GuiPanel> activePanels = [];

    [Runtime] public GuiPanel lastPanel;

    public virtual void OnAwake() { }

    public virtual void Init()
    {
        isRunning = true;
        activePanels = [];
    }

    public virtual void DeInit()
    {
        isRunning = false;
        UiLoadingCursor.Show(false, this);
    }

    public void AddPanel(GuiPanel panel, bool animate = false)
    {
        lastPanel = panel;
        activePanels.Add(panel);
        panel.Show(animate);
    }

    public void RemovePanel(GuiPanel panel, bool animate = false)
    {
        if (activePanels.Remove(panel)) panel.Hide(animate);
    }

    public void RemoveLastPanel(bool animate)
    {
        if (!lastPanel) return;
        activePanels.Remove(lastPanel);
        lastPanel.Hide(animate);
        lastPanel = null;
    }

    public void RemoveAllPanels(bool animate)
    {
        foreach (var panel in activePanels) panel.Hide(animate);
        activePanels = [];
    }

    public void DeactivateAllPanels() => SetInteractive(false);

    public void ActivateAllPanels() => SetInteractive(true);

    protected override void OnWake()
    {
        if (string.IsNullOrEmpty(stateID)) stateID = Name.IndexOf("Logic", StringComparison.Ordinal) is > 0 and var cut ? Name[..cut] : Name;
        if (!fsm && Object.Parent) fsm = Object.Parent.Get<GraskFSM>();
        if (!fsm) ZVDebug.LogWarning("No controlling FSM was set.");
        else if (fsm[stateID] is { } state) state.Subscribe(Init, DeInit);
        OnAwake();
    }

    private void SetInteractive(bool isInteractive)
    {
        foreach (var panel in activePanels) panel.isInteractive = isInteractive;
    }
}

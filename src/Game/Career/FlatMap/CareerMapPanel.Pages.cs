/*
 * When the panel is shown, Fill rebuilds the row from the career's order: page, gate, page, gate,
 * page. A pressed page opens the city's levels, and the level chosen there is raised through this
 * panel's own signal. An opened gate makes the pages read their state again.
 */
namespace Ostrelle.Game;

/// <summary>A page for each city, and the gate before each closed one.</summary>
public sealed partial class CareerMapPanel
{
    private const string Template = "matchselect.gpak/Panel - FlatMap";

    public MapScrollView _Pages;
    public Table _Table;
    public MapItemSlot _CityTemplate;
    public GateSlot _GateTemplate;

    /// <summary>A level has been chosen.</summary>
    public readonly Signal<int> OnMatchButtonPressed = new();
    public readonly Signal OnBackButtonPressed = new();

    public static void ShowUi(Action<CareerMapPanel> fill, Action onFailed) =>
        GuiManager.Open(Template, fill, GuiManager.Instance._StatePanels.Object, onFailed: onFailed);

    public void GoBack() => OnBackButtonPressed.Raise();

    protected override void OnShown()
    {
        base.OnShown();
        Fill();
    }

    private void Fill()
    {
        // Showing the panel again would otherwise append a second row. The array is a copy, as
        // destroying changes the children.
        foreach (var old in _Table.Object.Children.ToArray()) old.DestroyNow();
        var isLocked = false;
        // Ends at the first stage without levels. The first city has no gate before it.
        for (var city = Stage.Street; StageManager.GetMatches(city) is { Length: > 0 }; city = StageManager.GetNextStage(city))
        {
            if (city != Stage.Street) AddGate(StageManager.GetPreviousStage(city));
            var page = Add(_CityTemplate);
            page.SetItemSlot(StageManager.Instance.Database.GetStageDataFromStage(city));
            page.OnPressed.Add(OpenCity);
            // Overwritten at every city, so the last one decides: open, open, closed shows the
            // cloud.
            isLocked = !CareerStage.HasOpenGate(city);
        }
        _Pages._LockedCloud.Object.SetActive(isLocked);
        _Table.Reposition();
    }

    private void AddGate(Stage owner)
    {
        var gate = Add(_GateTemplate);
        // Init works out the city behind the gate from its owner, so the owner comes first.
        gate.gateOwner = owner;
        gate.Init();
        gate.OnGateUnlocked.Add(RefreshCities);
    }

    /// <summary>
    /// Refreshes all pages and does not need the name.
    /// </summary>
    private void RefreshCities(string opened)
    {
        foreach (var page in _Table.Object.GetAllInChildren<MapItemSlot>()) page.UpdateSlot();
    }

    private void OpenCity(Stage city) => MatchSelectPanel.ShowUi(city, Object, OnMatchButtonPressed.Raise);

    private T Add<T>(T template) where T : Component
    {
        var copy = Utilities.AddChild(_Table.Object, template.Object);
        copy.SetActive(true);
        return copy.Get<T>();
    }
}

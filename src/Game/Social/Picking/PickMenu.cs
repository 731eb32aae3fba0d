namespace Ostrelle.Game;

/// <summary>
/// A long list of people, two to a row, of whom the player picks some. Whom he has picked stays picked while he scrolls and
/// searches.
/// </summary>
public sealed class PickMenu : ZVUIMenu
{
    private const int Columns = 2;

    /// <summary>Raised with the number of those picked.</summary>
    public readonly Signal<int> OnChoice = new();

    public CheckBox _SelectAll;

    /// <summary>Does what the list is for, as soon as somebody is picked.</summary>
    public Button _Done;

    /// <summary>Says on it what each of those picked gets, or else how many they are.</summary>
    public Label _Hint;

    /// <summary>What else the player can do, in that button's place as long as he has picked nobody.</summary>
    public Panel _Instead;

    /// <summary>The search has found none of them.</summary>
    public SceneObject _Nobody;

    private readonly HashSet<string> picked = [];
    private List<Person> everybody = [];
    private List<Person> listed = [];
    private Predicate<string> canPick = static _ => true;
    private string search = "";

    /// <summary>What each of those picked gets, if he gets anything.</summary>
    public string Promise { get; set; } = "";

    /// <summary>The ids of those picked, in the order of the list.</summary>
    public List<string> Picked => [.. everybody.Select(static person => person.ID).Where(IsPicked)];

    /// <param name="mayPick">Asked again whenever somebody is shown: who may be picked can change.</param>
    public void Fill(IEnumerable<Person> people, Predicate<string> mayPick)
    {
        (everybody, canPick) = ([.. people], mayPick);
        OnSearch(search);
    }

    /// <summary>Bound to the field above the list.</summary>
    public void OnSearch(string text)
    {
        search = text.Trim();
        listed = everybody.FindAll(person => person.Name?.Contains(search, StringComparison.CurrentCultureIgnoreCase) == true);
        ShowRows((listed.Count + Columns - 1) / Columns);
        _Nobody.SetActive(listed.Count == 0 && everybody.Count > 0);
        ShowChoice();
    }

    /// <summary>Everybody who is listed now, or nobody at all.</summary>
    public void OnSelectAll()
    {
        if (_SelectAll.Value) picked.UnionWith(listed.Select(static person => person.ID).Where(id => canPick(id)));
        else picked.Clear();
        Refresh();
    }

    public void PickEverybody()
    {
        _SelectAll.SetSilently(true);
        OnSelectAll();
    }

    public void Pick(string id, bool isWanted)
    {
        if (isWanted) picked.Add(id);
        else picked.Remove(id);
        ShowChoice();
    }

    /// <summary>What was picked is done.</summary>
    public void PickNobody()
    {
        picked.Clear();
        Refresh();
    }

    /// <summary>Who may be picked has changed.</summary>
    public void Refresh()
    {
        foreach (var row in _Grid.Object.Children) FillRow(row, row.Get<ZVWidget>().GetIndex());
        ShowChoice();
    }

    protected override void FillRow(SceneObject item, int index)
    {
        var place = index * Columns;
        foreach (var cell in item.GetAllInChildren<PickCell>(includeInactive: true))
        {
            var person = place < listed.Count ? listed[place++] : null;
            cell.Show(person, person is not null && IsPicked(person.ID), person is not null && canPick(person.ID));
        }
    }

    private bool IsPicked(string id) => picked.Contains(id) && canPick(id);

    private void ShowChoice()
    {
        var count = Picked.Count;
        _Done.Object.SetActive(count > 0);
        // The first half of a double click has sent what was picked.
        if (count == 0 && !_Instead.Object.Active) _Instead.Arrive(Panel.SlowDoubleClick);
        _Instead.Object.SetActive(count == 0);
        _Hint.Text = Promise.Length > 0 ? Promise : $"{Localization.Get("friends")}: {Localization.Number(count)}";
        _SelectAll.SetSilently(count > 0 && listed.TrueForAll(person => IsPicked(person.ID) || !canPick(person.ID)));
        OnChoice.Raise(count);
    }

    /// <param name="PictureURL">None for those whose picture the game knows by their id.</param>
    public sealed record Person(string ID, string Name, string PictureURL = null);
}

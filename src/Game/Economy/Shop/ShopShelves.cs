namespace Ostrelle.Game;

/// <summary>
/// A long list in parts, each below its headline, with a button for each part: the buttons follow the scrolling, and lead
/// to their parts. In a wide window the parts stand beside each other and need no buttons.
/// </summary>
public sealed class ShopShelves : BaseBehaviour
{
    private const float QuickGlide = 80;
    private const float SlowGlide = 8;

    /// <summary>Raised with a part's place when the player has come to it.</summary>
    public readonly Signal<int> OnSelected = new();

    public ScrollView _ScrollView;

    /// <summary>Holds the headlines and, below each, its goods. Those can't be pressed while they fly by.</summary>
    public Table _ParentTable;
    public Grid _ToggleSubGroupGrid;

    /// <summary>The first label below it is the name.</summary>
    public SceneObject _CategoryRibbonTemplate;
    public SceneObject _TableTemplate;
    public SceneObject _ToggleTemplate;

    private readonly List<Shelf> shelves = [];

    /// <summary>What the list is on its way to, and how fast. Above the first headline there may be more.</summary>
    private (SceneObject Place, float Strength) goal;

    /// <summary>Where the list stood when it was last looked at: a finger moves it, and so does the mouse wheel.</summary>
    private float seenHeight;

    public int Count => shelves.Count;

    private float Height => shelves.Count > 0 ? shelves[0].Header.Transform.Position.Y : 0;

    private int Selected => shelves.FindIndex(static shelf => shelf.Toggle.Value);

    public void Clear()
    {
        foreach (var child in _ParentTable.Object.Children.Concat(_ToggleSubGroupGrid.Object.Children).ToArray()) child.DestroyNow();
        shelves.Clear();
    }

    /// <summary>Adds a part; its goods belong into the grid that it gives back.</summary>
    /// <param name="tint">The colour of its ribbon.</param>
    public Shelf Add(string name, string tint = "blue")
    {
        var shelf = new Shelf(
            Copy(_CategoryRibbonTemplate, _ParentTable.Object, name), Copy(_TableTemplate, _ParentTable.Object, "Grid"),
            Copy(_ToggleTemplate, _ToggleSubGroupGrid.Object, "Toggle-" + name).Get<CheckBox>());
        shelf.Header.Find("Ribbon").Get<SpriteWidget>().SpriteName = "ribbon-" + tint;
        Write(shelf.Header, name);
        Write(shelf.Toggle.Object, name);
        shelves.Add(shelf);
        return shelf;
    }

    /// <summary>Whether the player looks at a part.</summary>
    public bool IsInSight(int index) => Screen.IsWide || index == Selected;

    /// <summary>Tells beside a part's button how much is new there.</summary>
    public void SetNews(int index, int count)
    {
        var news = shelves[index].Toggle.Object.FindDeep("News").Get<Label>();
        news.Text = count.ToString();
        news.Object.Parent.SetActive(count > 0);
    }

    public void Select(int index, bool isSlow = true)
    {
        if (index < 0 || index >= shelves.Count) return;
        Mark(index);
        if (!Screen.IsWide) goal = (index == 0 ? _ScrollView.Object.Children[0] : shelves[index].Header, isSlow ? SlowGlide : QuickGlide);
        if (shelves[index].Header.GetInChildren<Anim3D>() is { } anim && anim) anim.PlayAnim();
    }

    /// <summary>Bound to the buttons of the parts.</summary>
    public void OnTabButtonClicked(SceneObject button) => Select(shelves.FindIndex(shelf => shelf.Toggle.Object == button));

    protected override void OnBegin()
    {
        _ScrollView.DragStarted.Add(() => goal = default);
        // The part to which it was sent keeps its button, wherever in the view it came to rest.
        _ScrollView.Stopped.Add(() =>
        {
            if (goal.Place) seenHeight = Height;
            goal = default;
        });
    }

    protected override void OnFrame()
    {
        _ParentTable.Get<Panel>().TakesTouches = !_ScrollView.IsGliding || goal.Place;
        // The way is measured anew in each frame, since new goods may still be on their way to their places.
        if (goal.Place) _ScrollView.GlideTo(goal.Place, goal.Strength);
        else if (!Screen.IsWide && Height != seenHeight) FollowScrolling();
        seenHeight = Height;
    }

    private void FollowScrolling()
    {
        var middle = _ScrollView.Transform.Position.Y;
        var index = shelves.FindLastIndex(shelf => shelf.Header.Transform.Position.Y > middle);
        if (index >= 0 && index != Selected) Mark(index);
    }

    private void Mark(int index)
    {
        shelves[index].Toggle.Value = true;
        OnSelected.Raise(index);
    }

    private static SceneObject Copy(SceneObject template, SceneObject parent, string name)
    {
        var copy = Utilities.AddChild(parent, template);
        copy.Name = name;
        copy.SetActive(true);
        return copy;
    }

    private static void Write(SceneObject part, string name)
    {
        foreach (var label in part.GetAllInChildren<Label>(includeInactive: true))
            if (label.Object.Name == "Name") label.Text = name;
    }

    public sealed record Shelf(SceneObject Header, SceneObject Goods, CheckBox Toggle);
}

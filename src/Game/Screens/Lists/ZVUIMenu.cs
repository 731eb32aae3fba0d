namespace Ostrelle.Game;

/// <summary>
/// The base of long lists. Only as many items exist as fit the view and a few more; an item that is far out of view
/// moves round to the other end and shows another row. A subclass says how many rows there are (<see cref="ShowRows"/>), and
/// fills an item whenever it has been given another row (<see cref="FillRow"/>).
/// </summary>
public partial class ZVUIMenu : ZVUI, ITemplated
{
    private const string PoolName = "Pool";

    /// <summary>The scrolled area, whose height decides how many items there are.</summary>
    [Optional] public Panel _Panel;

    /// <summary>Holds the items, in as many columns as it has: each of them moves its items round by itself.</summary>
    [Optional] public Grid _Grid;
    [Optional] public ScrollView _ScrollView;

    /// <summary>Copied for each item; it stands outside the grid.</summary>
    [Optional] public SceneObject _TemplateWidget;

    /// <summary>Moves items round instead of making one for each row.</summary>
    public bool _OptimizedMenu;

    /// <summary>Items beyond those that fit the view, in each column.</summary>
    public int _BufferItemsCount = 5;

    /// <summary>Holds the items that are not in use.</summary>
    [Optional] public SceneObject _Pool;

    /// <summary>Items that fit the view; 0 when each row has an item of its own.</summary>
    protected int mItemsInMenu;

    /// <summary>Above 0 while the rows go up, below while they go down.</summary>
    protected float mDirection;

    private int maxItems;

    /// <summary>How many items and columns fitted when the rows were shown.</summary>
    private (int Items, int Columns) shownFor;

    /// <summary>The number of rows that there is data for.</summary>
    protected int mMaxItems
    {
        get => maxItems;
        set
        {
            (maxItems, shownFor) = (value, (mItemsInMenu, Columns));
            if (_OptimizedMenu && _ScrollView && _Grid) _ScrollView.ContentLength = -_Grid.TopOf((maxItems + Columns - 1) / Columns);
        }
    }

    /// <summary>The items that exist at the same time.</summary>
    protected int Window => mItemsInMenu + _BufferItemsCount * Columns;

    private int Columns => _Grid ? Math.Max(_Grid.Columns, 1) : 1;

    private bool IsActive => Enabled && Object.Active;

    public void CreatePool()
    {
        if (!_Pool) _Pool = Object.Find(PoolName);
        if (!_Pool) _Pool = new SceneObject(PoolName, Object, widget: true);
        _Pool.SetActive(false);
        if (_Pool.Children.Count > 0) return;
        for (var i = 0; i < Window; i++)
        {
            if (CreateWidget() is not { } item) return;
            Place(item, _Pool);
            item.Get<ZVWidget>().SetIndex(i);
        }
    }

    /// <summary>A new item, out of sight, that tells the list how it is dragged.</summary>
    public virtual SceneObject CreateWidget()
    {
        if (!_TemplateWidget) return null;
        var item = _TemplateWidget.Clone(new Vector3(0, 1000, 0), Quaternion.Identity);
        var events = EventListener.Of(item);
        events.Dragged.Add(OnDrag);
        events.DragEnded.Add(OnDragOver);
        events.DraggedOut.Add(this, (o, _) => OnDragOver(o));
        events.DraggedOver.Add(this, (o, _) => OnDragOver(o));
        events.Scrolled.Add(OnScroll);
        item.GetOrAdd<ZVWidget>();
        return item;
    }

    /// <summary>An item below the grid, to be filled, given its row's number and switched on.</summary>
    public virtual SceneObject AddTemplateWidget()
    {
        if (!_TemplateWidget)
        {
            Log.Error("Template widget is null in " + Name);
            return null;
        }
        var item = _Pool && _Pool.Children.Count > 0 ? _Pool.Children[0] : CreateWidget();
        ListenTo(item);
        if (_Grid) item.SetParent(_Grid.Object, keepWorldPose: false);
        else Log.Error("grid is null in " + Name);
        (item.Transform.LocalScale, item.Transform.LocalPosition) = (Vector3.One, Vector3.Zero);
        return item;
    }

    /// <summary>The first item that waits in the pool, switched on below the grid, or none.</summary>
    public ZVWidget GetPoolItem()
    {
        if (!_Pool || _Pool.Children.Count == 0) return null;
        var item = AddTemplateWidget();
        item.SetActive(true);
        _Grid.Reposition();
        return item.Get<ZVWidget>();
    }

    /// <summary>Begins anew with so many rows.</summary>
    public void ShowRows(int count)
    {
        var isFirst = mMaxItems == 0;
        ClearMenu();
        CountItems();
        mMaxItems = count;
        for (var index = 0; index < Math.Min(count, _OptimizedMenu ? Window : count); index++)
        {
            var item = AddTemplateWidget();
            item.Get<ZVWidget>().SetIndex(index);
            item.SetActive(true);
            FillRow(item, index);
        }
        _Grid.Reposition();
        if (isFirst && _Grid.Get<Cascade>() is { } entrance) entrance.Play();
        if (!_ScrollView) return;
        _ScrollView.ResetPosition();
        // What stands in the place of an empty list must be within reach.
        if (_ScrollView.Get<WidgetCollider>() is { } area) area.Enabled = count > 0;
    }

    /// <summary>The item shows the row from now on.</summary>
    protected virtual void FillRow(SceneObject item, int index) { }

    /// <summary>Takes all items out of the grid. Each hears "Reset" before it is used again.</summary>
    public void ClearMenu()
    {
        mDirection = 0;
        if (!_Grid) return;
        foreach (var item in _Grid.Object.Children.ToArray())
            if (_Pool)
            {
                item.Send("Reset");
                item.SetParent(_Pool);
            }
            else item.DestroyNow();
    }

    public static int GetItemIndex(Widget widget) => widget && widget.Get<ZVWidget>() is { } item ? item.GetIndex() : 0;

    /// <summary>Lists place their templates themselves, so one inside the grid would be taken for a row.</summary>
    public virtual void OnTemplateRead(Action<string> report)
    {
        if (!_ScrollView && _Panel) _ScrollView = _Panel.Get<ScrollView>();
        TemplateRules.CheckOutside(_TemplateWidget, _Grid, report);
    }

    protected override void OnWake()
    {
        base.OnWake();
        if (!_OptimizedMenu || !_Panel) return;
        CountItems();
        CreatePool();
        PrepareRecycling();
        Screen.ShapeChanged.Add(FollowShape);
    }

    /// <summary>Whoever shows rows while the screen wakes does so before all that it holds has its size.</summary>
    protected override void OnBegin()
    {
        base.OnBegin();
        FollowShape();
    }

    private void CountItems()
    {
        if (_OptimizedMenu && _Panel) mItemsInMenu = (int)MathF.Ceiling(_Panel.Height / _TemplateWidget.Get<BoxCollider>().Size.Y) * Columns;
    }

    /// <summary>In a wide window there may be more columns. The player goes on reading where he was.</summary>
    private void FollowShape()
    {
        CountItems();
        if (mMaxItems == 0 || shownFor == (mItemsInMenu, Columns)) return;
        var first = _ScrollView ? MathF.Round(_ScrollView.Offset.Y / _Grid.CellHeight) * shownFor.Columns : 0;
        KeepItems();
        ShowRows(mMaxItems);
        if (first > 0) _ScrollView.GlideTo(new Vector2(0, MathF.Floor(first / Columns) * _Grid.CellHeight), strength: 80);
    }

    /// <summary>The next rows get the items that they have now: a lesson may be pointing at a button in one.</summary>
    private void KeepItems()
    {
        SceneObject[] items = [.. _Grid.Object.Children];
        ClearMenu();
        if (!_Pool) return;
        for (var i = 0; i < items.Length; i++) items[i].SetSiblingIndex(i);
    }

    private void ListenTo(SceneObject item) => item.GetOrAdd<ZVUIVisibilityNotify>()._OnVisibilityChanged = HandleOnVisibilityChanged;

    private static void Place(SceneObject item, SceneObject parent)
    {
        item.SetParent(parent, keepWorldPose: false);
        item.Transform.LocalPosition = Vector3.Zero;
    }
}

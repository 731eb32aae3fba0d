namespace Ostrelle.Game;

/// <summary>How items move round while the list scrolls.</summary>
public partial class ZVUIMenu
{
    private Vector2 seenOffset;

    public virtual void OnDrag(SceneObject obj, Vector2 delta)
    {
        // A finger that moves sideways for a moment does not stop the list.
        if (IsActive && delta.Y != 0) mDirection = delta.Y;
    }

    public virtual void OnDragOver(SceneObject obj) { }

    public virtual void OnScroll(SceneObject obj, float delta)
    {
        if (IsActive) mDirection = -delta;
    }

    /// <summary>An item that has left the view sends one from beyond it to the other end.</summary>
    protected virtual void HandleOnVisibilityChanged(Widget widget, bool isVisible)
    {
        FollowScrolling();
        if (isVisible || mDirection == 0 || !_OptimizedMenu) return;
        var index = GetItemIndex(widget);
        var (kept, columns) = (_BufferItemsCount / 2, Columns);
        if (mDirection > 0 ? index < columns : index > mMaxItems - kept * columns) return;
        for (var distance = _BufferItemsCount; distance > kept; distance--)
            if (FindItem(index + (mDirection > 0 ? -distance : distance) * columns) is { } item)
            {
                SetNextItemInMenu(item);
                return;
            }
    }

    /// <summary>Gives an item the next row that none shows yet, if there is one.</summary>
    protected virtual void SetNextItemInMenu(ZVWidget widget)
    {
        if (!widget || mDirection == 0) return;
        var next = widget.GetIndex() + (mDirection > 0 ? Window : -Window);
        if (next < 0 || (mDirection > 0 && next >= mMaxItems)) return;
        widget.SetIndex(next);
        PutIntoRow(widget);
        FillRow(widget.Object, next);
    }

    /// <summary>Rows that pop up as the list comes back haven't been scrolled there.</summary>
    protected override void OnSwitchedOn()
    {
        base.OnSwitchedOn();
        mDirection = 0;
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        FollowScrolling();
    }

    /// <summary>More than two rows at once would leave the items behind.</summary>
    private void PrepareRecycling()
    {
        if (!_Grid) return;
        if (_ScrollView) _ScrollView.LongestStep = 2 * _Grid.CellHeight;
        _Grid.Repositioned.Add(PutIntoRows);
    }

    /// <summary>Momentum and springs move the list too, so what counts is which way it really goes.</summary>
    private void FollowScrolling()
    {
        if (!_ScrollView || _ScrollView.Offset == seenOffset) return;
        mDirection = _ScrollView.Offset.Y - seenOffset.Y;
        seenOffset = _ScrollView.Offset;
    }

    /// <summary>Only the grid's own items have a row; other widgets of the list have no number.</summary>
    private ZVWidget FindItem(int index)
    {
        if (index < 0 || !_Grid) return null;
        foreach (var child in _Grid.Object.Children)
            if (child.Get<ZVWidget>() is { } item && item.GetIndex() == index) return item;
        return null;
    }

    /// <summary>The grid places its children by their order, which is no longer that of the rows.</summary>
    private void PutIntoRows()
    {
        foreach (var child in _Grid.Object.Children)
            if (child.Get<ZVWidget>() is { } item && item.GetIndex() >= 0) PutIntoRow(item);
    }

    private void PutIntoRow(ZVWidget item)
    {
        var (row, column) = Math.DivRem(item.GetIndex(), Columns);
        item.transform.LocalPosition = new Vector3(column * _Grid.CellWidth, _Grid.TopOf(row), item.transform.LocalPosition.Z);
        if (!Screen.IsWide && _TemplateWidget) Grow((WidgetTransform)item.transform, (WidgetTransform)_TemplateWidget.Transform);
    }

    /// <summary>Only an upright page asks its rows to fill it. The template never wakes, and keeps the height that they have there.</summary>
    private void Grow(WidgetTransform item, WidgetTransform template)
    {
        var height = template.SizeRule.Height;
        item.SizeRule = item.SizeRule with { Height = height with { Units = height.Units + _Grid.Spread } };
    }
}

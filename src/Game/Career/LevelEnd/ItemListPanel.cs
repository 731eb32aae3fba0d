/*
 * Clones a row from the slot for each prize; switching off destroys the rows but keeps _dataList,
 * from which they can be rebuilt.
 */
namespace Ostrelle.Game;

/// <summary>Lists rewards, a row for each kind.</summary>
public sealed class ItemListPanel : BaseBehaviour
{
    public Table grid;
    public ItemListSlot slot;

    [Runtime] public List<Prize> _dataList;

    public void SetDataList(List<Prize> list)
    {
        Close();
        _dataList = list;
        slot.Object.SetActive(false);
        foreach (var prize in list)
        {
            var row = Utilities.AddChild(grid.Object, slot.Object).Get<ItemListSlot>();
            // The data comes before SetActive, as the row's OnSwitchedOn reads the kind.
            row.SetData(prize);
            row.Object.SetActive(true);
        }
        grid.Reposition();
    }

    public void Close()
    {
        foreach (var row in grid.Object.Children.ToArray()) row.DestroyNow();
    }

    protected override void OnSwitchedOff() => Close();
}

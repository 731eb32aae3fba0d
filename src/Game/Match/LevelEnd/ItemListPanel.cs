/*
 * Copies a template slot into a table for each reward. Filling a row also grants its reward, but
 * ItemListData.Grant pays only once, so the same list can be set again.
 */
namespace Ostrelle.Game;

/// <summary>Lists rewards; each is the player's when its row is filled.</summary>
public sealed class ItemListPanel : BaseBehaviour
{
    public Table grid;
    public ItemListSlot slot;

    [Runtime] public List<ItemListData> _dataList;

    public void SetDataList(List<ItemListData> list)
    {
        Close();
        _dataList = list;
        slot.Object.SetActive(false);
        foreach (var data in list ?? [])
        {
            var row = Utilities.AddChild(grid.Object, slot.Object).Get<ItemListSlot>();
            row.SetData(data);
            // Comes after SetData, because the row's OnSwitchedOn reads its data to decide whether
            // it listens for taps.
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

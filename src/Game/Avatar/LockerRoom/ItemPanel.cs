using System.Collections;

namespace Ostrelle.Game;

/// <summary>The shelf: the articles of one kind, or all outfits. Its tiles are used again for whatever lies on it next.</summary>
public sealed partial class ItemPanel : Component
{
    /// <summary>Between two rows.</summary>
    private const float Gap = 10;

    public readonly Signal<ItemSlot> OnOutfitClicked = new();
    public readonly Signal<ItemSlot> OnItemClicked = new();

    public SceneObject itemSlotPrefab;
    public Grid _ItemTable;
    public ScrollView _ScrollView;

    /// <summary>The heights of their tiles: an outfit is shown by a whole man.</summary>
    public float _ArticleHeight;
    public float _OutfitHeight;

    /// <summary>So many tiles are filled in one frame.</summary>
    public int _InitialItemsToLoad = 10;

    /// <summary>All tiles there are; the first ones lie on the shelf.</summary>
    private readonly List<ItemSlot> tiles = [];
    private int count;
    private Routine filling;
    private ItemSlot mPreviousLockedSlot;

    /// <summary>What lies on the shelf, in its order.</summary>
    public IEnumerable<ItemSlot> mSlotsList => tiles.Take(count);

    /// <summary>The last owned article or outfit that was chosen.</summary>
    [Runtime] public ItemSlot pCurrentSelectedItem { get; private set; }

    public void AddToItems(AbstractArticle[] articles)
    {
        var ordered = SortItems(articles);
        Fill(ordered.Count, _ArticleHeight, (tile, i) => tile.SetItem(ordered[i]));
        BeginShirtLesson();
    }

    public void AddToItems(OutfitData[] outfits, bool purchasable)
    {
        var ordered = SortOutFitItems(outfits).Where(static outfit => outfit.isActive).ToArray();
        Fill(ordered.Length, _OutfitHeight, (tile, i) => tile.SetOutfit(ordered[i], purchasable));
    }

    public void RemoveAllItems()
    {
        StopRoutine(filling);
        (pCurrentSelectedItem, mPreviousLockedSlot) = (null, null);
        foreach (var tile in mSlotsList) tile.Object.SetActive(false);
        count = 0;
    }

    public ItemSlot GetItemWithID(string id) => mSlotsList.FirstOrDefault(tile => tile.keyID == id);

    public void SelectItemWithID(string id)
    {
        if (GetItemWithID(id) is { } tile) Select(tile);
    }

    public void UpdateUI()
    {
        foreach (var tile in mSlotsList) tile.UpdateUI();
    }

    /// <summary>Bound to the tiles.</summary>
    public void Choose(SceneObject tile) => Select(tile.Get<ItemSlot>());

    protected override void OnWake()
    {
        itemSlotPrefab.SetActive(false);
        Screen.ShapeChanged.Add(ArrangeColumns);
        TutorialManager.OnTutorialFinsihed.Add(HandleOnTutorialFinsihed);
    }

    private void Fill(int number, float height, Action<ItemSlot, int> fill)
    {
        RemoveAllItems();
        _ItemTable.CellHeight = height + Gap;
        ArrangeColumns();
        filling = StartRoutine(FillInSteps(number, height, fill));
        _ScrollView.ResetPosition();
    }

    private void ArrangeColumns()
    {
        _ItemTable.Columns = Math.Max((int)(_ScrollView.Area.Size.X / _ItemTable.CellWidth), 1);
        _ItemTable.RepositionLater();
    }

    private IEnumerator FillInSteps(int number, float height, Action<ItemSlot, int> fill)
    {
        while (count < number)
        {
            for (var end = Math.Min(count + _InitialItemsToLoad, number); count < end; count++)
            {
                if (count == tiles.Count) tiles.Add(Utilities.AddChild(_ItemTable.Object, itemSlotPrefab).Get<ItemSlot>());
                var place = (WidgetTransform)tiles[count].Transform;
                place.Size = place.Size with { Y = height };
                tiles[count].Object.SetActive(true);
                fill(tiles[count], count);
            }
            _ItemTable.Reposition();
            yield return null;
        }
    }

    /// <summary>What is worn keeps its mark until something else that the player owns is put on.</summary>
    private void Select(ItemSlot slot)
    {
        if (!pCurrentSelectedItem && tiles[0].IsEquipped) pCurrentSelectedItem = tiles[0];
        if (pCurrentSelectedItem && pCurrentSelectedItem.keyID == slot.keyID) return;
        if (pCurrentSelectedItem) pCurrentSelectedItem.OnDeSelected(slot.Locked);
        if (mPreviousLockedSlot) mPreviousLockedSlot.OnDeSelected(slot.Locked);
        if (slot.Locked) mPreviousLockedSlot = slot;
        else pCurrentSelectedItem = slot;
        slot.OnSelected();
        (slot.isOutfit ? OnOutfitClicked : OnItemClicked).Raise(slot);
    }
}

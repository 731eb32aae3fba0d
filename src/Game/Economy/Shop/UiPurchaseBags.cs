/*
 * Builds the shelf anew whenever it is shown: clears the grid, puts the last bag for sale on the
 * fixed best tile and copies the template for each of the others.
 */
namespace Ostrelle.Game;

/// <summary>The shop's shelf of loot bags, the best one first.</summary>
public sealed class UiPurchaseBags : GuiPanel
{
    private static readonly string[] notForSale = [BagManager.BagID_Free, BagManager.BagID_FTUE, BagManager.BagID_National];

    public UiPurchaseBagTemplate _BestTile;

    /// <summary>For all others.</summary>
    public Table _Grid;
    public UiPurchaseBagTemplate _BagTemplate;

    public void PopulateBagItems()
    {
        // The array keeps the loop steady while children leave the grid.
        foreach (var tile in _Grid.Object.Children.ToArray()) tile.DestroyNow();
        if (BagManager.GetAllBags(BagManager.Prob_RuleKey_Default) is not { Count: > 0 } bags)
        {
            ZVDebug.LogError("Failed to populate bag items, required bags types are null or no bags present");
            return;
        }
        // Last comes first: of Free, A and B, the best tile gets B and the grid A. A List's own
        // Reverse would reorder it in place.
        var sold = Enumerable.Reverse(bags).Where(static bag => !notForSale.Contains(bag.ID)).ToArray();
        _BestTile.UpdateBagInfo(sold[0]);
        foreach (var bag in sold.Skip(1)) AddPurchasableBag(bag);
    }

    public void AddPurchasableBag(ProbabilityRule.Declaration.Bag bag)
    {
        var tile = Utilities.AddChild(_Grid.Object, _BagTemplate.Object);
        tile.Get<UiPurchaseBagTemplate>().UpdateBagInfo(bag);
        tile.SetActive(true);
    }

    protected override void OnShown()
    {
        base.OnShown();
        PopulateBagItems();
    }
}

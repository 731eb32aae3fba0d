namespace Ostrelle.Game;

/// <summary>The shop's shelf of loot bags, the best one first.</summary>
public sealed class UiPurchaseBags : GuiPanel
{
    private static readonly string[] notForSale = [BagManager.BagID_Free, BagManager.BagID_FTUE, BagManager.BagID_National];

    /// <summary>Who clicks on after the last card of a bag must not buy the next one.</summary>
    private const float PauseAfterBag = 1.5f;

    public Table _Grid;
    public UiPurchaseBagTemplate _BagTemplate;

    private float lastBagEnd = float.NegativeInfinity;

    public bool CanSell => Clock.RealTime - lastBagEnd >= PauseAfterBag;

    public void PopulateBagItems()
    {
        foreach (var tile in _Grid.Object.Children.ToArray()) tile.Destroy();
        if (BagManager.GetAllBags(BagManager.Prob_RuleKey_Default) is not { Count: > 0 } bags)
        {
            ZVDebug.LogError("Failed to populate bag items, required bags types are null or no bags present");
            return;
        }
        foreach (var bag in Enumerable.Reverse(bags))
            if (!notForSale.Contains(bag.ID)) AddPurchasableBag(bag);
    }

    public void AddPurchasableBag(ProbabilityRule.Declaration.Bag bag)
    {
        var tile = Utilities.AddChild(_Grid.Object, _BagTemplate.Object);
        tile.Name = bag.ID;
        tile.Get<UiPurchaseBagTemplate>().UpdateBagInfo(bag);
        tile.SetActive(true);
    }

    protected override void OnWake()
    {
        base.OnWake();
        UiRewardsBagScreen.OnOpenBagPanelClosed.Add(this, _ => lastBagEnd = Clock.RealTime);
    }

    protected override void OnShown()
    {
        base.OnShown();
        PopulateBagItems();
    }
}

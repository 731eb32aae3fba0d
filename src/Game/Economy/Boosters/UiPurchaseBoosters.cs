namespace Ostrelle.Game;

/// <summary>The shop's shelf of boosters. Those that only the career gives aren't sold here.</summary>
public sealed class UiPurchaseBoosters : GuiPanel
{
    /// <summary>The offer that is on stands above the boosters.</summary>
    public Table _GrandParentTable;
    public Grid _Grid;
    public PurchaseBoosterTemplate _BoosterTemplate;
    public PurchaseBoosterPopup _PurchaseBoosterPopup;

    /// <summary>Bound to a tile.</summary>
    public void OnTileClicked(PurchaseBoosterTemplate tile) => _PurchaseBoosterPopup.ShowPanel(tile.Rule);

    protected override void OnWake()
    {
        base.OnWake();
        _PurchaseBoosterPopup.OnBought.Add(Refresh);
    }

    protected override void OnShown()
    {
        base.OnShown();
        foreach (var tile in _Grid.Object.Children.ToArray()) tile.DestroyNow();
        foreach (var rule in BoosterManager.GetRulesList() ?? [])
        {
            if (rule._ForSagaMode) continue;
            var tile = Utilities.AddChild(_Grid.Object, _BoosterTemplate.Object);
            tile.Get<PurchaseBoosterTemplate>().UpdateTemplate(rule);
            tile.SetActive(true);
        }
        ShopSalePromoItem.ShowSalePromoBanner(_GrandParentTable);
    }

    private void Refresh()
    {
        foreach (var tile in _Grid.Object.GetAllInChildren<PurchaseBoosterTemplate>()) tile.UpdateCharges(tile.Rule);
    }
}

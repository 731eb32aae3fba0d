using System.Globalization;

namespace Ostrelle.Game;

/// <summary>One booster with a button for each way to pay for it.</summary>
public sealed class PurchaseBoosterPopup : GuiPanel
{
    /// <summary>Charges have been bought.</summary>
    public readonly Signal OnBought = new();

    public Label _Title;
    public SpriteWidget _Card;
    public TextureWidget _BoosterIcon;
    public Label _BoosterDescription;

    /// <summary>In the order of the prices; those without a price stay away.</summary>
    public List<BoosterCostInfo> _BoosterCostInfo = [];

    private BoosterRuleSet rule;

    public static string GetIcon(BoosterCostDetails.Details option) => Money.GetIcon(option._CurrencyType);

    public void ShowPanel(BoosterRuleSet booster)
    {
        rule = booster;
        _Title.Text = Localization.Get(rule._Type.ToString()).InCapitals();
        rule.Show(_Card, _BoosterIcon);
        _BoosterDescription.Text = Localization.Get(rule._BoosterDescriptionKey);
        for (var i = 0; i < _BoosterCostInfo.Count; i++)
        {
            var (row, option) = (_BoosterCostInfo[i], rule._CostDetails._Details.ElementAtOrDefault(i));
            row._Button.Object.SetActive(option is not null);
            if (option is null) continue;
            row._CurrencySprite.SpriteName = GetIcon(option);
            row._CostLabel.Text = option._Amount.ToString(CultureInfo.InvariantCulture);
            ShowGoods(row._Goods, option._Charges);
            row._xCharges.Text = string.Create(CultureInfo.InvariantCulture, $"×{option._Charges}");
            var saving = GetSaving(option);
            row._Saving.Text = string.Create(CultureInfo.InvariantCulture, $"-{saving}%");
            row._Saving.Object.Parent.SetActive(saving > 0);
        }
        Show(true);
    }

    /// <summary>Bound to the buttons of the prices. There is one purchase in a showing.</summary>
    public void HandleOnBuyClick(int index)
    {
        if (!isShown || rule?._CostDetails._Details.ElementAtOrDefault(index) is not { } option) return;
        Hide(true);
        if (Buy(rule, option) == Purchase.Result.TooPoor) UiPurchase.SendForMore(option._CurrencyType, option._Amount);
        else OnBought.Raise();
    }

    public void OnBack() => Hide(true);

    /// <summary>Sells charges of a booster, wherever that is offered.</summary>
    public static Purchase.Result Buy(BoosterRuleSet rule, BoosterCostDetails.Details option)
    {
        var result = new Purchase(option._CurrencyType, option._Amount, () => BoosterManager.AddQuantityToInventory(option._Charges, rule._Type, inSave: true)).Pay();
        if (result != Purchase.Result.Paid) return result;
        if (option._CurrencyType == Money.Gold) AudioController.PlaySFX(Sounds.PurchaseWithGold);
        ZVAnalyticsManager.SendCustomEvent(ZVAnalyticEventsData.pInstance._SoftPurchaseEvent, new Dictionary<string, object>
        {
            ["booster_purchase_cost"] = option._Amount, ["booster_type"] = rule._Type.ToString(),
        });
        return result;
    }

    /// <summary>A picture for each charge, as far as there is room.</summary>
    private void ShowGoods(SceneObject goods, int charges)
    {
        for (var i = 0; i < goods.Children.Count; i++)
        {
            goods.Children[i].SetActive(i < charges);
            ResourceManager.Show(Rewards.GetPicture(rule._Key), goods.Children[i].Get<TextureWidget>());
        }
    }

    /// <summary>How many percent less it costs than the same charges one by one.</summary>
    private int GetSaving(BoosterCostDetails.Details option) =>
        rule._CostDetails._Details.Find(other => other._CurrencyType == option._CurrencyType && other._Charges == 1) is { _Amount: > 0 } single
            ? 100 - (int)MathF.Round(100f * option._Amount / (single._Amount * option._Charges))
            : 0;

    /// <summary>One price: so many charges for so much.</summary>
    public sealed class BoosterCostInfo
    {
        public SpriteWidget _CurrencySprite;
        public Button _Button;
        public Label _CostLabel;
        public Label _xCharges;

        /// <summary>Pictures of what one gets.</summary>
        public SceneObject _Goods;

        /// <summary>The object around it is its badge.</summary>
        public Label _Saving;
    }
}

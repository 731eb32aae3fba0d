using System.Globalization;

namespace Ostrelle.Game;

/// <summary>A booster that can be taken into an online match: the player has it, or buys it here.</summary>
public sealed class SelectBoosterTemplate : BaseBehaviour
{
    public SpriteWidget _Card;
    public TextureWidget _BoosterSprite;
    public Label _Name;
    public Label _Effect;

    /// <summary>The object around the number is its badge.</summary>
    public Label _NumberOfChargers;
    public SpriteWidget _CurrencySprite;

    /// <summary>The object around the price is its button.</summary>
    public SceneObject _CostButton;
    public Label _Cost;
    [Optional] public SceneObject _SelectGo;
    [Optional] public SceneObject _Tick;

    [Runtime] public BoosterRuleSet Rule { get; private set; }

    /// <summary>None for a booster that the player has.</summary>
    [Runtime] public BoosterCostDetails.Details Price { get; private set; }

    [Runtime] public bool IsPicked { get; private set; }

    public void UpdateTemplate(BoosterRuleSet rule, BoosterCostDetails.Details option)
    {
        (Rule, Price, Object.Name) = (rule, option, rule._Key);
        rule.Show(_Card, _BoosterSprite);
        _Name.Text = Localization.Get(rule._Type.ToString());
        _Effect.Text = Localization.Get(rule._BoosterDescriptionKey);
        _CostButton.SetActive(option is not null);
        if (_SelectGo) _SelectGo.SetActive(option is null);
        if (option is not null) (_Cost.Text, _CurrencySprite.SpriteName) = (option._Amount.ToString(CultureInfo.InvariantCulture), PurchaseBoosterPopup.GetIcon(option));
        UpdateCharges(option is null ? BoosterManager.GetQuantityForItem(rule._Type) : 0);
    }

    public void UpdateCharges(int charges)
    {
        _NumberOfChargers.Text = string.Create(CultureInfo.InvariantCulture, $"×{charges}");
        _NumberOfChargers.Object.Parent.SetActive(charges > 0);
    }

    public void UpdateTemplateOnEquip()
    {
        IsPicked = true;
        _CostButton.SetActive(false);
        UpdateCharges(0);
        if (_SelectGo) _SelectGo.SetActive(false);
        if (_Tick) _Tick.SetActive(true);
    }
}

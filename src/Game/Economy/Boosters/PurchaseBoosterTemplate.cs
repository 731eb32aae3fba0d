/*
 * Fills one tile of the booster shop from a BoosterRuleSet. UpdateTemplate sets up the whole tile
 * and keeps the rule, which the shelf reads when the tile is clicked. After a purchase the shelf
 * calls only UpdateCharges, with that kept rule, so pictures and price stay as they were while the
 * count changes.
 */
using System.Globalization;

namespace Ostrelle.Game;

/// <summary>A booster for sale: what it does, what it costs at least and how many the player has.</summary>
public sealed class PurchaseBoosterTemplate : BaseBehaviour
{
    public SpriteWidget _Card;
    public TextureWidget _BoosterIcon;
    public Label _BoosterName;
    public Label _BoosterDescription;

    /// <summary>The object around the number is its badge.</summary>
    public Label _NumberOfBoosters;
    [Clips("Add")] public Anim3D _NumberAnim;

    /// <summary>The bonus of the booster that has one.</summary>
    public Label _SupportingText;
    public SceneObject _CostButton;
    public Label _Cost;
    public SpriteWidget _CurrencySprite;

    [Runtime] public BoosterRuleSet Rule { get; private set; }

    public void UpdateTemplate(BoosterRuleSet rule)
    {
        Rule = rule;
        Object.Name = rule._Key;
        rule.Show(_Card, _BoosterIcon);
        _BoosterName.Text = Localization.Get(rule._Type.ToString()).InCapitals();
        _BoosterDescription.Text = Localization.Get(rule._BoosterDescriptionKey);
        // Null when there is no price to show. The button is then hidden, and its old texts may
        // stay because nobody sees them.
        var cheapest = BoosterManager.GetMinCostDetailsFor(rule._Type);
        _CostButton.SetActive(cheapest is not null);
        if (cheapest is not null) (_Cost.Text, _CurrencySprite.SpriteName) = (cheapest._Amount.ToString(CultureInfo.InvariantCulture), PurchaseBoosterPopup.GetIcon(cheapest));
        UpdateCharges(rule);
    }

    public void UpdateCharges(BoosterRuleSet rule)
    {
        var charges = BoosterManager.GetQuantityForItem(rule._Type);
        var text = string.Create(CultureInfo.InvariantCulture, $"×{charges}");
        // Must be worked out before the next line overwrites the old text. Going from "×2" to "×3"
        // on an active tile plays the animation; a refresh that finds "×3" again doesn't.
        var isMore = Object.Active && charges > 0 && _NumberOfBoosters.Text != text;
        _NumberOfBoosters.Text = text;
        _NumberOfBoosters.Object.Parent.SetActive(charges > 0);
        if (isMore) _NumberAnim.Play("Add");
        _SupportingText.Object.SetActive(rule._Type == PowerupType.ComboBooster);
        _SupportingText.Text = string.Create(CultureInfo.InvariantCulture, $"+{rule._PercentageIncreaseInStat}%");
    }
}

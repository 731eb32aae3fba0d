using System.Globalization;

namespace Ostrelle.Game;

/// <summary>One powerup button: it shows the charges that the player owns or got for the match, or else the price, and a lock.</summary>
public sealed class PowerupSlot : BaseBehaviour
{
    private const string HideAnim = "Hide";

    public PowerupType type = PowerupType.Undefined;

    /// <summary>The touch area.</summary>
    [Optional] public BoxCollider buttonCollider;

    public SpriteWidget powerIcon;
    public SpriteWidget _CurrencyIcon;
    public Label _Cost;

    /// <summary>Its parent shows and hides with it.</summary>
    [Optional] public Label _Charges;

    /// <summary>While it is disabled, the button is locked.</summary>
    public ZVWidget _LockedWidget;

    [Optional] public ButtonTip _Tip;

    [Clips(HideAnim)] public Anim3D _Anim;

    [Runtime] public int _Price = 5;

    /// <summary>The button in the career.</summary>
    public void UpdateUI()
    {
        if (!Object.Active) return;
        var charges = BoosterManager.GetQuantityForItem(type) + PowerupManager.CountFreeCharges(type);
        var cost = charges < 1 ? BoosterManager.GetMinCostDetailsFor(type) : null;
        ShowPrice(cost);
        ShowCharges(charges);
        Explain(BoosterManager.GetRuleSetFor(type));
        _LockedWidget.SetDisabled(charges < 1 && (!CanPay(cost) || PowerupManager.PowerupIsActive(type)));
    }

    /// <summary>The button for a booster that was picked before an online match; hidden for none and for passive ones.</summary>
    public void UpdateUI(BoosterRuleSet rule)
    {
        Object.Parent.SetActive(rule is { _IsActiveBooster: true });
        if (rule is null) return;
        type = rule._Type;
        powerIcon.SpriteName = rule._Key;
        ShowPrice(null);
        ShowCharges(0);
        Explain(rule);
        _LockedWidget.SetDisabled(false);
        _Anim.SilentReset(HideAnim, toBeginning: true);
    }

    public void DisablePowerUpSlot() => _LockedWidget.SetDisabled(true);

    public void PlayHide() => _Anim.Play(HideAnim);

    private void Explain(BoosterRuleSet rule)
    {
        if (_Tip && rule is not null) _Tip.Text = $"{Localization.Get(rule._Type.ToString())}\n{Localization.Get(rule._BoosterDescriptionKey)}";
    }

    private void ShowPrice(BoosterCostDetails.Details cost)
    {
        var hasPrice = cost is not null;
        _CurrencyIcon.Object.SetActive(hasPrice);
        _Cost.Object.SetActive(hasPrice);
        _Price = hasPrice ? cost._Amount : 0;
        if (!hasPrice) return;
        _CurrencyIcon.SpriteName = Money.GetIcon(cost._CurrencyType);
        _Cost.Text = _Price.ToString(CultureInfo.InvariantCulture);
    }

    private void ShowCharges(int charges)
    {
        if (!_Charges) return;
        _Charges.Object.Parent.SetActive(charges > 0);
        _Charges.Text = charges.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>What has no price can't be bought.</summary>
    private static bool CanPay(BoosterCostDetails.Details cost) => cost is not null && cost._CurrencyType switch
    {
        Money.Gold => UserData.pInstance.HardCurrency >= cost._Amount,
        Money.Cash => UserData.pInstance.SoftCurrency >= cost._Amount,
        _ => true,
    };
}

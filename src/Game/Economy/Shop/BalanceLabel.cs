/*
 * Writes the player's amount of one currency into the Label on its own object, again whenever
 * UserData calls Tell. It listens from OnBegin until it is removed. SaveFor sets a goal and writes
 * the text at once.
 */
namespace Ostrelle.Game;

/// <summary>A text that always tells how much the player has of a currency.</summary>
public sealed class BalanceLabel : BaseBehaviour
{
    public CurrencyType _Currency = Money.Gold;

    private int goal;

    /// <summary>
    /// Any currency but cash and energy is read as hard currency.
    /// </summary>
    public static int GetAmount(UserData user, CurrencyType currency) => currency switch
    {
        Money.Cash => user.pSoftCurrency,
        CurrencyType.Energy => EnergyManager.GetInstance().EnergyCount,
        _ => user.pHardCurrency,
    };

    /// <summary>Red until there is so much.</summary>
    public void SaveFor(int price)
    {
        goal = price;
        Tell(UserData.pInstance);
    }

    protected override void OnBegin() => UserData.AddListener(Tell);

    protected override void OnRemoved() => UserData.RemoveListener(Tell);

    private void Tell(UserData user)
    {
        if (user is null) return;
        var (label, amount) = (Get<Label>(), GetAmount(user, _Currency));
        label.Text = _Currency == CurrencyType.Energy ? $"{amount}/{EnergyManager.GetInstance().MaxEnergy}" : Localization.Number(amount);
        // The goal is 0 until SaveFor is called; with a goal of 100, 60 is red and 100 is white.
        label.Color = amount < goal ? Color.Parse("#FF5A5A") : Color.White;
    }
}

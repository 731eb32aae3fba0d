namespace Ostrelle.Game;

/// <summary>A text that always tells how much the player has of a currency.</summary>
public sealed class BalanceLabel : BaseBehaviour
{
    public CurrencyType _Currency = Money.Gold;

    /// <summary>Had so much when it wasn't enough.</summary>
    private int? tooLittle;

    /// <summary>It wasn't enough: red until there is more.</summary>
    public void Warn()
    {
        tooLittle = GetAmount(UserData.pInstance);
        Tell(UserData.pInstance);
    }

    protected override void OnBegin() => UserData.AddListener(Tell);

    protected override void OnRemoved() => UserData.RemoveListener(Tell);

    private void Tell(UserData user)
    {
        if (user is null) return;
        var (label, amount) = (Get<Label>(), GetAmount(user));
        label.Text = _Currency == CurrencyType.Energy ? $"{amount}/{EnergyManager.GetInstance().MaxEnergy}" : Localization.Number(amount);
        label.Color = amount <= tooLittle ? Color.Parse("#FF5A5A") : Color.White;
    }

    private int GetAmount(UserData user) => _Currency switch
    {
        Money.Cash => user.pSoftCurrency,
        CurrencyType.Energy => EnergyManager.GetInstance().EnergyCount,
        _ => user.pHardCurrency,
    };
}

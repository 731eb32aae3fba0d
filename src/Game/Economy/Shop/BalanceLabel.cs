namespace Ostrelle.Game;

/// <summary>A text that always tells how much the player has of a currency.</summary>
public sealed class BalanceLabel : BaseBehaviour
{
    public CurrencyType _Currency = Money.Gold;

    protected override void OnBegin() => UserData.AddListener(Tell);

    protected override void OnRemoved() => UserData.RemoveListener(Tell);

    private void Tell(UserData user)
    {
        if (user is not null) Get<Label>().Text = Localization.Number(_Currency == Money.Cash ? user.pSoftCurrency : user.pHardCurrency);
    }
}

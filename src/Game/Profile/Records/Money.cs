namespace Ostrelle.Game;

/// <summary>
/// The player has cash and gold. Records, files and templates call them soft and hard currency, crowns, coins, and gold often "cash":
/// where such a name comes in, <c>Of</c> says which of the two it means, or none if it is no money.
/// </summary>
public static partial class Money
{
    public const CurrencyType Cash = CurrencyType.SoftCurrency;

    /// <summary>The dear one.</summary>
    public const CurrencyType Gold = CurrencyType.HardCurrency;

    public static string GetIcon(CurrencyType money) => money == Gold ? "CoinIcon 1" : "CashIcon";

    /// <summary>"100 cash", for sentences; energy counts as money here.</summary>
    public static string Write(int amount, CurrencyType money) =>
        string.Format(Localization.Get(money == CurrencyType.Energy ? "amount_energy" : "amount_" + GetName(money)), Localization.Number(amount));

    /// <summary>The key of its text.</summary>
    public static string GetName(CurrencyType money) => money == Gold ? "hardcurrency" : "softcurrency";
}

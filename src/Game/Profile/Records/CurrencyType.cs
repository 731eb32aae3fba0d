/*
 * Tells kinds of value apart; Money maps cash to SoftCurrency and gold to HardCurrency.
 */
namespace Ostrelle.Game;

public enum CurrencyType
{
    None = 0, SoftCurrency = 1, HardCurrency = 2, Ads = 3, Energy = 4, Bag = 5,
}

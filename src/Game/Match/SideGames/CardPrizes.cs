/*
 * Folds the cards won in a run into four totals, cash and gold by amount, bags by number.
 */
namespace Ostrelle.Game;

/// <summary>What has been won in a run of the card game.</summary>
public readonly record struct CardPrizes(int Cash, int Gold, int CommonBags, int PremiumBags)
{
    /// <summary>
    /// A bag counts as one whatever its Reward, and other types leave the sum alone; no cards give
    /// zeros.
    /// </summary>
    public static CardPrizes Sum(IEnumerable<MiniGameStageData> won) => won.Aggregate(default(CardPrizes), static (sum, prize) => prize.Type switch
    {
        Money.Cash => sum with { Cash = sum.Cash + prize.Reward },
        Money.Gold => sum with { Gold = sum.Gold + prize.Reward },
        CurrencyType.Bag when prize.IsCommonBag => sum with { CommonBags = sum.CommonBags + 1 },
        CurrencyType.Bag => sum with { PremiumBags = sum.PremiumBags + 1 },
        _ => sum,
    });
}

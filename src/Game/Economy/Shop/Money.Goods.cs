/*
 * Turns the goods of the store, of rewards and of timed offers into a CurrencyType. Only cash and
 * gold are mapped and the rest gives None, so GetUserDataCurrencyTypeFor sorts out energy before
 * it calls here.
 */
namespace Ostrelle.Game;

public static partial class Money
{
    public static CurrencyType Of(StorePurchaseCurrencyType goods) => goods switch
    {
        StorePurchaseCurrencyType.SoftCurrency => Cash,
        StorePurchaseCurrencyType.HardCurrency => Gold,
        _ => CurrencyType.None,
    };

    public static CurrencyType Of(Rewards.Item.Type content) => content switch
    {
        Rewards.Item.Type.Cash => Cash,
        Rewards.Item.Type.Gold => Gold,
        _ => CurrencyType.None,
    };

    public static CurrencyType Of(SalePromoItemData.SaleRewardType reward) => reward switch
    {
        SalePromoItemData.SaleRewardType.SoftCurrency => Cash,
        SalePromoItemData.SaleRewardType.HardCurrency => Gold,
        _ => CurrencyType.None,
    };
}

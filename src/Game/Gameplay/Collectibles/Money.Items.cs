/*
 * Maps reward and item kinds to currencies: CROWNS and GAME_CURRENCY are Cash, CASH and
 * CASH_CURRENCY are Gold, others None.
 */
namespace Ostrelle.Game;

public static partial class Money
{
    public static CurrencyType Of(ItemListType reward) => reward switch
    {
        ItemListType.CROWNS => Cash,
        ItemListType.CASH => Gold,
        _ => CurrencyType.None,
    };

    public static CurrencyType Of(CollectibleType item) => item switch
    {
        CollectibleType.GAME_CURRENCY => Cash,
        CollectibleType.CASH_CURRENCY => Gold,
        _ => CurrencyType.None,
    };
}

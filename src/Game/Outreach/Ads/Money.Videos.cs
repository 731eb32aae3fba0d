/*
 * Translates video rewards into currencies and back, under names that cross.
 */
namespace Ostrelle.Game;

public static partial class Money
{
    /// <summary>
    /// A Coins video maps to Cash and a Cash video to Gold; Energy, like other kinds without a
    /// currency, gives None.
    /// </summary>
    public static CurrencyType Of(VideoRewardTypes reward) => reward switch
    {
        VideoRewardTypes.Coins or VideoRewardTypes.FreeCoins => Cash,
        VideoRewardTypes.Cash => Gold,
        _ => CurrencyType.None,
    };

    /// <summary>What videos and their popup call it.</summary>
    public static VideoRewardTypes GetVideo(CurrencyType money) => money == Gold ? VideoRewardTypes.Cash : VideoRewardTypes.Coins;
}

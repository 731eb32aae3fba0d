/*
 * Makes sure that each name for money in the game's enums is translated to the right one of the
 * two currencies. The main test finds the names by reflection, asks the fitting overload of
 * Money.Of and compares the answers with a fixed list. The others check the same translation where
 * it matters: for the gifts on the map and for the videos.
 */
using System.Reflection;
using System.Text.RegularExpressions;

namespace Ostrelle.Game.Tests;

public sealed partial class MoneyTests : GameTest
{
    /// <summary>All that is called money somewhere, and what it is. Half of the names say the opposite.</summary>
    private static readonly string[] names =
    [
        "CollectibleType.CASH_CURRENCY = Gold", "CollectibleType.GAME_CURRENCY = Cash",
        "ItemListType.CASH = Gold", "ItemListType.CROWNS = Cash",
        "SaleRewardType.HardCurrency = Gold", "SaleRewardType.SoftCurrency = Cash",
        "ServerAwardType.Cash = Cash", "ServerAwardType.Coins = Gold",
        "StorePurchaseCurrencyType.HardCurrency = Gold", "StorePurchaseCurrencyType.SoftCurrency = Cash",
        "Type.Cash = Cash", "Type.Gold = Gold",
        "VideoRewardTypes.Cash = Gold", "VideoRewardTypes.Coins = Cash", "VideoRewardTypes.FreeCoins = Cash",
    ];

    /// <summary>Looks through all lists of names, so that a new one can't be forgotten.</summary>
    [Fact]
    public void Each_name_of_money_means_cash_or_gold()
    {
        // CurrencyType is left out because it is the answer and not a question.
        var enums = typeof(Money).Assembly.GetTypes().Where(static type => type.IsEnum && type != typeof(CurrencyType));
        // A name that Money.Of has no overload for comes out as "?", which no line of the list
        // has, so the test fails until somebody decides its meaning. The two ServerAwardType names
        // are added by hand, since they are asked through OfAward.
        var found = enums.SelectMany(static type => Enum.GetValues(type).Cast<object>()).Where(static value => MoneyWord().IsMatch($"{value}"))
            .Select(static value => $"{value.GetType().Name}.{value} = {Tell(Ask(value))}")
            .Concat(new[] { ServerAwardType.Cash, ServerAwardType.Coins }.Select(static award => $"ServerAwardType.{award} = {Tell(Money.OfAward(award))}"));
        // The order counts too: a new entry of the list has to go where ordinal sorting puts it,
        // with capitals before small letters.
        Assert.Equal(names, found.Order(StringComparer.Ordinal));
    }

    /// <summary>The recipes of the levels say "cash" and "gold".</summary>
    [Fact]
    public void Gifts_on_the_map_hold_what_their_recipe_says()
    {
        ShippedCareer.Load();
        var gifts = Enumerable.Range(1, 20).SelectMany(static level => QuestManager.Instance.GetXMLQuestData(level)._QuestRoundData)
            .SelectMany(static round => round._SagaRound).SelectMany(static asked => asked._GiftBoxData)
            .Where(static gift => gift._RewardType != ItemListType.EQUIPMENT);
        // The gifts come in the order of the levels, so a changed amount, currency or place shows
        // up here.
        Assert.Equal("20 Cash, 25 Cash, 30 Cash, 25 Cash, 40 Cash, 50 Cash, 5 Gold", string.Join(", ", gifts.Select(static gift => $"{gift._Reward} {Tell(Money.Of(gift._RewardType))}")));
    }

    /// <summary>
    /// Goes from the currency to the kind of video and back, which fails if the two directions
    /// disagree.
    /// </summary>
    [Theory]
    [InlineData(Money.Cash)]
    [InlineData(Money.Gold)]
    public void A_video_pays_what_its_popup_shows(CurrencyType money) => Assert.Equal(money, Money.Of(Money.GetVideo(money)));

    /// <summary>None where nobody says what the name means.</summary>
    private static object Ask(object value) => typeof(Money).GetMethod(nameof(Money.Of), BindingFlags.Public | BindingFlags.Static, [value.GetType()])?.Invoke(null, [value]);

    private static string Tell(object money) => money switch { Money.Cash => "Cash", Money.Gold => "Gold", _ => "?" };

    /// <summary>
    /// Finds the words anywhere in a name and in any case. "Golden" doesn't count as gold.
    /// </summary>
    [GeneratedRegex("cash|gold(?!en)|coin|crown|currency", RegexOptions.IgnoreCase)]
    private static partial Regex MoneyWord();
}

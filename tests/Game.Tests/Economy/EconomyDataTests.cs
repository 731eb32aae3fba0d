/*
 * Holds the shipped catalogue, bags, sales and timers against rules that any change of the values
 * must respect, such as that trading back and forth loses money and that each bag's chances add
 * up. The constructor starts the services, so the tests read the same data through the same
 * managers as the game. Where chance plays a part, a test draws some hundred bags or more and
 * compares averages or shares with generous limits.
 */
using Xunit.Abstractions;

namespace Ostrelle.Game.Tests;

/// <summary>What the shipped values must keep to, whoever tunes them.</summary>
public class EconomyDataTests : EconomyTest
{
    private readonly ITestOutputHelper output;

    public EconomyDataTests(ITestOutputHelper output)
    {
        this.output = output;
        StartServices();
    }

    /// <summary>
    /// Free items are left out because the tests divide by the price.
    /// </summary>
    private static IEnumerable<ZVMarkeItem> Exchanges => ZVStoreData.pCatalogue._MarketItems.Where(static item => item._Price > 0);

    /// <summary>Round all trades and back: cash for gold, gold for cash.</summary>
    [Fact]
    public void No_trade_makes_money_from_nothing()
    {
        // Multiplies the rates of both directions. If 1 gold brought 10 cash and 20 cash brought 1
        // gold, the product would be 10 × 1/20 = 0.5. At 1 a player would lose nothing, above it
        // he would gain, and the limit of 0.9 demands a loss of at least a tenth.
        Assert.All(Exchanges, there => Assert.All(Exchanges.Where(back => back._SpendingCurrencyType == there._RewardingCurrencyType && back._RewardingCurrencyType == there._SpendingCurrencyType),
            back => Assert.InRange(there._RewardCount / there._Price * back._RewardCount / back._Price, 0, 0.9)));
        Assert.Contains(Exchanges, static item => item._RewardingCurrencyType == StorePurchaseCurrencyType.Energy);
    }

    /// <summary>Cash counts as what it costs to buy it, which is the most that it can be worth.</summary>
    [Theory]
    [InlineData(BagManager.BagID_Common)]
    [InlineData(BagManager.BagID_Rare)]
    [InlineData(BagManager.BagID_Premium)]
    [InlineData(BagManager.BagID_National)]
    public void No_bag_gives_back_what_it_costs(string bag)
    {
        // Takes the best rate, the most cash for one gold. Dividing an amount of cash by it tells
        // how much gold it costs at its cheapest.
        var cashForGold = Exchanges.Where(static item => item._SpendingCurrencyType == StorePurchaseCurrencyType.HardCurrency && item._RewardingCurrencyType == StorePurchaseCurrencyType.SoftCurrency)
            .Max(static item => item._RewardCount / item._Price);
        var rewards = Enumerable.Range(0, 300).SelectMany(_ => BagManager.GetRewardsFor("Normal", bag)).ToList();
        Assert.All(rewards, static reward => Assert.True(reward.Quantity > 0));
        // The average worth of one bag in gold: the sum over 300 bags divided by 300. Cards,
        // clothes and boosters count as 0 because they can't be turned back into currency here.
        var value = rewards.Sum(reward => reward.Type switch
        {
            Rewards.Item.Type.Gold => reward.Quantity,
            Rewards.Item.Type.Cash => reward.Quantity / cashForGold,
            _ => 0,
        }) / 300;
        // The reduced price counts where the bag is on sale, since that is the cheapest way to get
        // it; other bags have their normal cost. The average must stay at or below 70 percent of
        // that.
        var price = SaleBagManager.pSaleData._RuleSet._SaleData.Find(sale => sale._BagID == bag)?.PriceAfterDiscount ?? BagManager.GetBag("Normal", bag).Cost;
        Assert.InRange(value, 0, price * 0.7);
    }

    /// <summary>An offer is bought once by its id, so two that share one would be one.</summary>
    [Fact]
    public void Timed_offers_come_and_go_and_save_what_they_say()
    {
        new SceneObject("Sales").Add<SalePromoManager>();
        Step(3);
        var offers = SalePromoManager.pSalePromoItems.Items;
        Assert.Distinct(offers.Select(static offer => offer._SaleId));
        // The discount shown must fit the two prices: from 10 down to 5 is 100 - 100 × 5 / 10 = 50
        // percent. Half a point of tolerance allows for rounding.
        Assert.All(offers, static offer => Assert.Equal(offer._Discount, 100 - 100 * offer._SalePrice / offer._OriginalPrice, 0.5));
        var days = Enumerable.Range(0, 5 * 365).Select(static day => new DateTime(2026, 12, 1).AddDays(day)).ToArray();
        // Counted over the whole span of 1825 days, each offer is on for one to four weeks in
        // total. The next check allows at most one offer on any day.
        Assert.All(offers, offer => Assert.InRange(days.Count(offer.IsOn), 7, 28));
        Assert.All(days, day => Assert.True(offers.Count(offer => offer.IsOn(day)) < 2, $"{day:d}"));
    }

    /// <summary>By a count of what a thousand bags of each kind bring to a new player; the output tells it.</summary>
    [Fact]
    public void The_dearer_a_bag_the_more_it_brings_for_each_gold()
    {
        // Must be ordered from the cheapest bag to the dearest, because the loop below compares
        // each bag with the one before it.
        var bags = new[] { BagManager.BagID_Common, BagManager.BagID_Rare, BagManager.BagID_Premium };
        // ToArray draws the bags once, so the printed figures and the assertions speak of the same
        // rewards. A lookup gives an empty sequence for a kind that never came, which sums to 0
        // instead of throwing.
        var counts = bags.Select(static bag => Enumerable.Range(0, 1000).SelectMany(_ => BagManager.GetRewardsFor("Normal", bag)).ToLookup(static reward => reward.Type, static reward => reward.Quantity)).ToArray();
        var costs = bags.Select(static bag => BagManager.GetBag("Normal", bag).Cost).ToArray();
        for (var i = 0; i < bags.Length; i++)
            output.WriteLine($"{bags[i]}, {costs[i]} gold: {string.Join(", ", counts[i].Select(static kind => $"{kind.Sum() / 1000f:0.00} {kind.Key}"))}; {CostOf(i, Rewards.Item.Type.BallCard):0} gold a card");
        for (var i = 1; i < bags.Length; i++)
            foreach (var kind in new[] { Rewards.Item.Type.BallCard, Rewards.Item.Type.Cash, Rewards.Item.Type.AvatarItem })
                Assert.True(CostOf(i, kind) < CostOf(i - 1, kind), $"{bags[i]} brings less {kind}");

        // Gold paid for all 1000 bags, divided by what they brought. At 50 gold a bag and 2000
        // cards this is 25 gold a card. A kind that never came costs infinity, as the division is
        // one of floats, and then the bag fails the comparison.
        float CostOf(int bag, Rewards.Item.Type kind) => costs[bag] * 1000f / counts[bag][kind].Sum();
    }

    /// <summary>The best balls come out of the best bag from the first one on.</summary>
    [Fact]
    public void A_premium_bag_brings_premium_balls()
    {
        // The list is counted twice below, so it is fixed here; a lazy query would draw new bags
        // each time.
        var cards = Enumerable.Range(0, 200).SelectMany(static _ => BagManager.GetRewardsFor("Normal", BagManager.BagID_Premium)).Where(static reward => reward.Type == Rewards.Item.Type.BallCard).ToList();
        // At least half of the cards must be for balls of the rarity "Premium". The bag may hold
        // others, so all of them is allowed but not required.
        Assert.InRange(cards.Count(static card => CatalogueManager.GetArticleByID(card.ID)._RarityType == "Premium"), cards.Count / 2, cards.Count);
    }

    [Fact]
    public void A_full_refill_has_a_price_for_every_balance()
    {
        var energy = EnergyManager.GetInstance();
        // Runs from 0 to one below the maximum, since a full balance needs no refill. Each of
        // these balances needs a range that covers it with a cost above 0, or the refill would
        // have no price or be free.
        Assert.All(Enumerable.Range(0, energy.MaxEnergy), count => Assert.Contains(energy._FullRefillValues, price => price._EnergyRange.IsInRange(count) && price._Cost > 0));
    }

    /// <summary>A button in a match asks for the smallest amount, whatever the currency, and gives one charge.</summary>
    [Fact]
    public void The_smallest_amount_buys_one_charge() =>
        Assert.All(BoosterManager.GetRulesList(), static rule => Assert.Equal(1, BoosterManager.GetMinCostDetailsFor(rule._Type)._Charges));

    [Fact]
    public void Every_bag_is_declared_and_its_chances_add_up_to_a_hundred()
    {
        var bags = BagManager.GetAllBagIDs("Normal");
        var (rule, sales) = (BagManager.GetRule("Normal"), SaleBagManager.pSaleData._RuleSet);
        // Guaranteed kinds are left out of the sum: they come anyway, and their chance is a mark,
        // not a share.
        Assert.All(bags, bag => Assert.Equal(100, rule._TypeProbability.GetItemTypesInBag(bag).Where(static type => !type.IsGuaranteed).Sum(static type => type._Probabilty)));
        // Comparing sorted lists demands one appearance rule for each bag, with none missing, none
        // twice and none for an unknown bag.
        Assert.Equal(bags.Order(), sales._AppearanceRules._Rules.Select(static sale => sale._PrecededBag).Order());
        Assert.All(sales._AppearanceRules._Rules, static sale => Assert.Equal(100, sale._ProbabilityCriterias.Sum(static bag => bag._Probability)));
        Assert.All(sales._AppearanceRules._Rules.SelectMany(static sale => sale._ProbabilityCriterias), bag => Assert.Contains(sales._SaleData, sale => sale._BagID == bag._BagID));
        // Gathers the bags that play can bring: by the levels 1 to 120, as the bonus drop, and in
        // each game type for the tiers 0 to 5.
        var dropped = Enumerable.Range(1, 120).Select(BagManager.GetSagaBagFor).Append(BagManager.GetBonusDropBagID())
            .Concat(Enum.GetNames<GameType>().SelectMany(static game => Enumerable.Range(0, 6).Select(tier => BagManager.GetMultiplayerDrop(game, tier).RewardBagID)));
        // OfType drops the nulls of levels and matches that bring no bag, so just the named ones
        // must be declared.
        Assert.All(dropped.OfType<string>(), bag => Assert.Contains(bag, bags));
    }

    /// <summary>The first bag's ball is complete with its cards: the shop's lesson puts it to use.</summary>
    [Fact]
    public void Everything_in_a_bag_is_there_to_be_had()
    {
        var rewards = BagManager.GetAllBagIDs("Normal").SelectMany(BagManager.GetAllRewards).ToList();
        // A booster's id must lead to a known type. Any other id needs an article, and that
        // article must be a ball exactly when the item is a ball card, so a hat listed as a card
        // fails as well as a ball listed as clothing.
        Assert.All(rewards, static item => Assert.True(item._Type == Rewards.Item.Type.Booster ? BoosterManager.GetPowerupTypeByID(item.ID) != PowerupType.Undefined
            : CatalogueManager.GetArticleByID(item.ID) is { } article && article is BallStyle == (item._Type == Rewards.Item.Type.BallCard), item.ToString()));
        var ball = BagManager.GetRewardItemsOfType("Normal", BagManager.BagID_FTUE, Rewards.Item.Type.BallCard).Single();
        Assert.Equal(3, CardManager.GetRequiredQuantityForItem(ball.ID));
    }

    /// <summary>63 pieces lay in the locker room behind a lock that nothing opened.</summary>
    [Fact]
    public void Everything_that_can_be_worn_can_be_had()
    {
        new SceneObject("Quests").Add<QuestManager>();
        Step(3);
        var quests = QuestManager.Instance;
        // Gift boxes are taken from the first round of each level. A level without any has null
        // there, which counts as an empty list.
        var gifts = Enumerable.Range(1, quests.GetTotalQuestMatches()).SelectMany(level => quests.GetXMLQuestData(level)._QuestRoundData[0]._SagaRound[0]._GiftBoxData ?? []);
        string[] ways =
        [
            .. BagManager.GetAllBagIDs("Normal").SelectMany(BagManager.GetAllRewards).Select(static item => item.ID),
            .. LockerRoomLogic.outfitCat.outfits.SelectMany(static outfit => outfit.Parts).Select(static part => part.ID),
            .. gifts.Where(static gift => gift._RewardType == ItemListType.EQUIPMENT).Select(static gift => gift._Reward),
        ];
        // Balls come by cards and are checked elsewhere, default items belong to everybody, and
        // items with storeLockOverride are exempt. Whatever else remains must be in a bag, an
        // outfit or a gift box.
        var articles = Enum.GetValues<ArticleType>().SelectMany(CatalogueManager.GetArticleList).Where(static article => article is not BallStyle && !article.defaultItem && !article.storeLockOverride);
        Assert.Empty(articles.Select(static article => article.ID).Except(ways));
        Assert.Equal("Rare", BagManager.FindBagWith("Afro"));
    }

    /// <summary>
    /// The wins 3 and 6 earn a bag and 2 doesn't. 0 is a case of its own: it is divisible by 3 too,
    /// yet must bring nothing.
    /// </summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(2, false)]
    [InlineData(3, true)]
    [InlineData(6, true)]
    public void Every_third_win_among_beginners_earns_a_bag(int wins, bool isEarned)
    {
        var opened = new List<string>();
        // The listener has to be there before the bag is shown. It records the id of the bag when
        // its panel closes, so an empty list means that none was opened.
        UiRewardsBagScreen.OnOpenBagPanelClosed.Add(opened.Add);
        UIBagController.ShowTierBagForWins(0, wins, GameType.OneVsOne);
        Assert.Equal(isEarned ? ["Common"] : [], opened);
    }

    /// <summary>Both only draw: the player gets nothing yet.</summary>
    [Fact]
    public void What_a_levels_bag_and_the_free_bag_hold_can_be_drawn_without_opening_them()
    {
        Assert.Equal((true, false, true), (BagManager.GetRewardSaga(5).Count > 0, BagManager.GetRewardSaga(6).Count > 0, BagManager.GetRewardsForBonus().Count > 0));
        // The balances a new player starts with. If one of the draws above had paid out its
        // rewards, they would be higher.
        Assert.Equal((10, 100), (Player.HardCurrency, Player.SoftCurrency));
    }

    [Fact]
    public void The_free_bag_comes_back_every_four_hours()
    {
        Assert.True(BagManager.CanShowBonus());
        BagManager.ResetBonusTimer();
        // Four hours are 4 × 3600 = 14400 seconds. The tolerance of a second covers the time that
        // passes between the reset and this call.
        Assert.Equal(14400, BagManager.GetBonusRemainingTime(), 1.0);
        Wait(14401);
        Assert.True(BagManager.CanShowBonus());
    }

    [Fact]
    public void Nobody_waits_longer_for_the_free_bag_because_the_clock_once_ran_ahead()
    {
        BagManager.ResetBonusTimer();
        // Sets the clock back by thirty days after the bag was taken, as when a clock that ran
        // ahead is corrected. Counted plainly, the wait would now be thirty days and four hours;
        // it must be cut to the full 14400 seconds and then run down as usual.
        Wait(-TimeSpan.FromDays(30).TotalSeconds);
        Assert.Equal(14400, BagManager.GetBonusRemainingTime());
        Wait(14401);
        Assert.True(BagManager.CanShowBonus());
    }
}

/*
 * Checks the card game that hands out prizes stage by stage. Card and Deck build small decks in
 * which a card holds one entry per stage, and a reward of -1 marks the joker. Draw picks from the
 * current stage without leaving it, while Win books a prize and moves the run on. Buy, Keep and
 * End change CardPrizes in the profile, so their test creates a profile first.
 */
namespace Ostrelle.Game.Tests;

public sealed class CardRunTests : GameTest
{
    private static MiniGameStageData Card(int reward, int[] weights, CurrencyType type = CurrencyType.SoftCurrency, string bag = null) =>
        new() { Reward = reward, Probability = [.. weights], Type = type, SubType = bag };

    private static FreeKickMiniGameData Deck(params ReadOnlySpan<MiniGameStageData[]> cards)
    {
        var deck = new FreeKickMiniGameData();
        foreach (var stages in cards) deck.MiniGameCard.Add(new() { StageData = [.. stages] });
        return deck;
    }

    /// <summary>How often each card comes in so many draws.</summary>
    private static Dictionary<int, int> Count(CardRun run, FreeKickMiniGameData deck, CardLessons lessons = CardLessons.None) =>
        Enumerable.Range(0, 4000).GroupBy(_ => run.Draw(deck, lessons)?.Reward ?? 0).ToDictionary(static g => g.Key, static g => g.Count());

    [Fact]
    public void Cards_come_as_often_as_their_weights_say_and_the_joker_more_often_after_each_continue()
    {
        // The weights add up to 100, so 4000 draws bring about 1600 cards of weight 40 and 400
        // jokers. After a continue the joker weighs 110 of 200, which makes about 2200.
        var deck = Deck([Card(100, [40])], [Card(200, [30])], [Card(300, [20])], [Card(-1, [10, 110])]);
        var run = new CardRun();
        var first = Count(run, deck);
        Assert.InRange(first[100], 1450, 1750);
        Assert.InRange(first[-1], 300, 500);
        run.GoOn();
        Assert.InRange(Count(run, deck)[-1], 2050, 2350);
        // There is no third weight, so the joker's last one, 110, stays in force.
        run.GoOn();
        Assert.InRange(Count(run, deck)[-1], 2050, 2350);
    }

    [Fact]
    public void The_first_run_begins_with_a_prize_and_then_shows_the_joker()
    {
        // The weights speak against the results: the joker has 99 of 100 in the first stage and 1
        // of 51 in the second, so only the lessons can make all 4000 draws agree.
        var deck = Deck([Card(100, [1]), Card(200, [50])], [Card(-1, [99]), Card(-1, [1])]);
        var run = new CardRun();
        Assert.Equal([100], Count(run, deck, CardLessons.FirstRun | CardLessons.SafeStart).Keys);
        run.Win(deck.MiniGameCard[0].StageData[0]);
        Assert.Equal([-1], Count(run, deck, CardLessons.FirstRun | CardLessons.MeetsJoker).Keys);
        run.Win(deck.MiniGameCard[0].StageData[1]);
        // Two wins have used up both stages, and a draw past the end gives null.
        Assert.Null(run.Draw(deck, CardLessons.None));
        Assert.Null(run.Draw(null, CardLessons.None));
    }

    [Fact]
    public void Prizes_add_up_by_kind_and_the_first_one_makes_the_consolation()
    {
        var run = new CardRun();
        Assert.Equal(0, run.GetConsolation(0.5f));
        foreach (var prize in new[]
        {
            Card(125, [1]), Card(5, [1], CurrencyType.HardCurrency), Card(1, [1], CurrencyType.Bag, "common"), Card(1, [1], CurrencyType.Bag, "Rare"), Card(75, [1]),
        }) run.Win(prize);
        Assert.Equal(new CardPrizes(200, 5, 1, 1), run.Prizes);
        // Half of the first prize, 125, is 62.5 and loses its fraction; the later 75 counts
        // towards the 200 but not here.
        Assert.Equal((62, 5), (run.GetConsolation(0.5f), run.Stage));
    }

    [Fact]
    public void What_is_the_players_lies_in_the_profile_until_it_is_paid_once()
    {
        var user = UserData.CreateDefaultUserData();
        var (cash, gold) = (user.SoftCurrency, user.HardCurrency);
        var run = new CardRun();
        run.Buy(20);
        Assert.Equal([new(Money.Gold, 20, Bag: null)], user.CardPrizes);
        Assert.False(run.Use());
        run.Keep(share: 0);
        Assert.Null(user.CardPrizes);
        run.Win(Card(100, [1]));
        run.Win(Card(7, [1], Money.Gold));
        run.Keep(share: 0.5f);
        // Half of the first prize, 100, is kept; the gold won after it is not.
        Assert.Equal([new(Money.Cash, 50, Bag: null)], user.CardPrizes);
        // The first End pays the full prizes, and the second finds nothing left to pay.
        for (var presses = 0; presses < 2; presses++) run.End(share: 1);
        run.Keep(share: 0.5f);
        Assert.Null(user.CardPrizes);
        Assert.Equal((cash + 100, gold + 7), (user.SoftCurrency, user.HardCurrency));
    }

    [Fact]
    public void The_other_cards_show_what_was_not_drawn_in_the_stage_just_played()
    {
        var deck = Deck([Card(100, [1]), Card(1, [1])], [Card(200, [1]), Card(1, [1], CurrencyType.Bag, "Premium")], [Card(-1, [1]), Card(-1, [1])]);
        var run = new CardRun();
        var hit = deck.MiniGameCard[1].StageData[0];
        run.Win(hit);
        // Win has already moved the run on, yet the others come from the stage of the card that
        // was hit.
        Assert.Equal([100, -1], run.GetOthers(deck, hit).Select(static card => card.Reward));
        var joker = deck.MiniGameCard[2].StageData[1];
        // The joker was not won, so the run is still in its second stage, where both other cards
        // are worth 1.
        Assert.Equal([1, 1], run.GetOthers(deck, joker).Select(static card => card.Reward));
    }

    [Fact]
    public void The_shipped_deck_keeps_what_the_game_relies_on()
    {
        var deck = Utilities.DeserializeFromXml<FreeKickMiniGameData>(File.ReadAllText(Path.Combine(ShippedData.Files, "FreeKickMiniGameData.xml")));
        Assert.Equal(4, deck.MiniGameCard.Count);
        Assert.Equal(deck.StageLength, deck.ContinueCost.Count);
        Assert.Equal(2300, deck.MaximumReward);
        for (var stage = 0; stage < deck.StageLength; stage++)
        {
            var cards = deck.GetStage(stage).ToList();
            Assert.Equal(4, cards.Select(static card => card.Reward).Distinct().Count());
            Assert.All(cards, static card => Assert.True(card.Counts));
            Assert.Single(cards, static card => card.IsJoker);
        }
    }
}

/*
 * Tests how the contents of a bag are drawn, on a small rule and pool made by hand instead of the
 * shipped data. Declare adds a bag with a fixed number of rewards and the chances of each kind,
 * Add puts single items into the pool, and Draw runs a new BagDraw over both. Two further tests
 * call the helpers Lot.At and BagManager.WillExceedSaturation directly.
 */
using Kind = Ostrelle.Game.Rewards.Item.Type;

namespace Ostrelle.Game.Tests;

public class BagDrawTests : EconomyTest
{
    private readonly ProbabilityRule.Rule rule = new() { Key = "Normal" };
    private readonly Rewards pool = new();

    /// <summary>
    /// The order of the groups matters for borrowing: a group can borrow from those that stand
    /// after it.
    /// </summary>
    public BagDrawTests() => pool.pUnlockOrder.AddRange(["first", "second", "third"]);

    /// <summary>Two guaranteed kinds of card with one ball left used to draw for ever, and so did chances below 100.</summary>
    [Theory]
    [InlineData("street", "BallCard -1,BallCard -1,Cash 0", 3, "street")]
    [InlineData("", "BallCard -1,Cash 40,Gold 10", 3, "SoftCurrency HardCurrency")]
    [InlineData("street,comet", "BallCard -1,Cash 100", 2, "street SoftCurrency")]
    [InlineData("street", "BallCard 100", 0, "")]
    public void A_bag_gives_what_there_is_and_ends(string balls, string types, int count, string expected)
    {
        // A chance of -1 marks a guaranteed kind. With "BallCard -1,Cash 100" and a count of 2,
        // the card is given first and cash fills the other place. In the second case there is no
        // ball for the guaranteed card, so cash and gold both come, although their chances add up
        // to 50 only.
        Declare(types, count);
        foreach (var ball in balls.Split(',', StringSplitOptions.RemoveEmptyEntries)) Add(Kind.BallCard, ball, ball == "street" ? "first" : "second");
        // Both sides are sorted, so the order of drawing is free, but number and names must agree.
        Assert.Equal(expected.Split(' ', StringSplitOptions.RemoveEmptyEntries).Order(), Draw().Select(static reward => reward.ID).Order());
    }

    [Fact]
    public void What_the_player_has_is_not_drawn()
    {
        Declare("BallCard -1,AvatarItem -1", 2);
        Add(Kind.BallCard, "street", "first");
        Add(Kind.BallCard, "comet", "second");
        Add(Kind.AvatarItem, "hat", "first");
        Add(Kind.AvatarItem, "wig", "first");
        // Three cards complete a ball, so "street" is no longer worth drawing, just like the hat
        // that the player owns. One item of each kind is left, which makes the result certain.
        CardManager.SetQuantityForItem("street", 3);
        Player.AddToOwnedItems("hat", 1, inSave: false);
        Assert.Equal(["comet", "wig"], Draw().Select(static reward => reward.ID));
    }

    /// <summary>Each later group lends one: of the ten in the second and third groups, two can come.</summary>
    [Fact]
    public void A_group_that_runs_thin_borrows_one_from_each_later_group()
    {
        Declare("AvatarItem -1", 1);
        // The group "first" has one item, fewer than the threshold of 3, and so it borrows. The
        // pool then holds three items, and each should win about 100 of 300 draws.
        rule._TypeProbability._Items[0]._BorrowThreshold = 3;
        Add(Kind.AvatarItem, "own", "first");
        for (var i = 0; i < 5; i++)
        {
            Add(Kind.AvatarItem, "second" + i, "second");
            Add(Kind.AvatarItem, "third" + i, "third");
        }
        // Cutting off the digits counts "second0" to "second4" as one. The spread of such a count
        // is about 8, so the limits 70 and 130 leave ample room for chance.
        var drawn = Enumerable.Range(0, 300).Select(_ => Draw().Single().ID.TrimEnd("01234".ToCharArray())).CountBy(static id => id).ToDictionary();
        Assert.All(["own", "second", "third"], id => Assert.InRange(drawn[id], 70, 130));
    }

    /// <summary>
    /// The ids are given as common, rare, but rare has the smaller chance and takes the rolls 1 to
    /// 40. Common follows with 41 to 90, and 91 lies beyond the sum of 40 + 50.
    /// </summary>
    [Theory]
    [InlineData(1, "rare")]
    [InlineData(40, "rare")]
    [InlineData(41, "common")]
    [InlineData(90, "common")]
    [InlineData(91, null)]
    public void The_smallest_chance_comes_first_and_a_roll_beyond_all_draws_nothing(int roll, string expected) =>
        Assert.Equal(expected, Lot.At(roll, ["common", "rare"], static id => id == "rare" ? 40 : 50));

    /// <summary>The ball takes three cards, and two of them are in the bag.</summary>
    [Theory]
    [InlineData(Kind.BallCard, 1, false)]
    [InlineData(Kind.BallCard, 2, true)]
    [InlineData(Kind.AvatarItem, 0, true)]
    [InlineData(Kind.Booster, 50, false)]
    public void A_bag_can_tell_when_more_of_a_thing_would_be_too_much(Kind kind, int more, bool isTooMuch)
    {
        // With two cards in the bag, one more makes 3 and fits, while two make 4 and don't. An
        // avatar item is needed once, so its presence is enough even for 0 more, and boosters have
        // no such limit.
        List<BagManager.Reward> rewards = [new() { ID = "street", Type = kind, Quantity = 2 }];
        Assert.Equal(isTooMuch, BagManager.WillExceedSaturation(rewards, "street", more));
        // An id that isn't among the rewards is never too much here, even at 50.
        Assert.False(BagManager.WillExceedSaturation(rewards, "comet", 50));
    }

    private List<BagManager.Reward> Draw() => new BagDraw(rule, pool, "bag", tier: -1).Draw();

    private void Declare(string types, int count)
    {
        // Equal limits fix the number of rewards, so that a test can name the exact result.
        rule._Declaration._Bags.Add(new() { ID = "bag", MinQuantity = count, MaxQuantity = count });
        // Each entry is a kind and its chance with a blank between them, as in "Cash 40". The
        // quantity is 1 throughout.
        foreach (var type in types.Split(','))
            rule._TypeProbability._Items.Add(new()
            {
                BagID = "bag", _Type = Enum.Parse<Kind>(type.Split(' ')[0]), _Probabilty = int.Parse(type.Split(' ')[1]),
                _QuantityProbability = [new() { Quantity = 1 }],
            });
    }

    private void Add(Kind kind, string id, string group) => pool._Items.Add(new() { ID = id, BagID = "bag", _Type = kind, Group = group });
}

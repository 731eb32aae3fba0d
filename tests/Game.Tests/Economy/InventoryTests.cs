/*
 * Checks what happens to things the player is given: cards that fill a set or turn into a ball,
 * rewards that reach the profile, and the history that counts what is new. AwardPlayersReward
 * feeds both the profile and the history, so the history manager is brought up before it. The
 * numbers rest on the base class: 10 gold, 100 cash, and a "comet" that takes 10 cards.
 */
using Kind = Ostrelle.Game.Rewards.Item.Type;

namespace Ostrelle.Game.Tests;

/// <summary>Cards, the award of a bag, and what is new to the player.</summary>
public class InventoryTests : EconomyTest
{
    [Theory]
    [InlineData(7, 5, 10, 0)]
    [InlineData(10, 3, 10, 1)]
    public void Cards_fill_up_a_set_and_a_full_one_gives_the_ball(int owned, int added, int cards, int balls)
    {
        // 7 + 5 stops at 10 cards and gives no ball yet. Only cards added to a full set give one,
        // and the set stays at 10.
        CardManager.SetQuantityForItem("comet", owned);
        CardManager.AddQuanitityForItem("comet", added);
        Assert.Equal((cards, balls), (CardManager.GetOwnedForItem("comet"), Player.GetOwnedItemCount("comet")));
    }

    /// <summary>A reward whose quantity no chance covered used to take one away.</summary>
    [Fact]
    public void Rewards_reach_the_profile_and_new_things_are_noted()
    {
        new SceneObject("History").Add<ZVItemsHistoryManager>();
        BagManager.AwardPlayersReward(
        [
            new() { Type = Kind.Gold, ID = "HardCurrency", Quantity = 50 },
            new() { Type = Kind.Cash, ID = "SoftCurrency", Quantity = -1 },
            new() { Type = Kind.BallCard, ID = "comet", Quantity = 3 },
            new() { Type = Kind.BallCard, ID = "comet", Quantity = 2 },
            new() { Type = Kind.AvatarItem, ID = "hat", Quantity = 1 },
            new() { Type = Kind.Booster, ID = "FireBall", Quantity = 2 },
        ]);
        Assert.Equal((60, 100, 5), (Player.HardCurrency, Player.SoftCurrency, CardManager.GetOwnedForItem("comet")));
        // The profile keeps the booster under "Booster_FireBall", but the history knows it by its
        // plain ID.
        Assert.Equal((1, 2), (Player.GetOwnedItemCount("hat"), Player.GetOwnedItemCount("Booster_FireBall")));
        Assert.Equal((5, 1), (ZVItemsHistoryManager.GetCountForItem("comet"), ZVItemsHistoryManager.GetCountForType(ZVItemsHistoryManager._AvatarItemsID)));

        ZVItemsHistoryManager.RemoveItem("comet");
        // A second manager has to find what the first one stored, including that "comet" was
        // removed.
        new SceneObject("After a restart").Add<ZVItemsHistoryManager>();
        Assert.Equal((0, 2), (ZVItemsHistoryManager.GetCountForItem("comet"), ZVItemsHistoryManager.GetCountForItem("FireBall")));
    }

    /// <summary>The badge promised five new cards where three had been missing, and some for a set that was full.</summary>
    [Theory]
    [InlineData(7, 3)]
    [InlineData(10, 0)]
    public void Only_cards_that_a_ball_still_takes_are_new(int owned, int news)
    {
        new SceneObject("History").Add<ZVItemsHistoryManager>();
        CardManager.SetQuantityForItem("comet", owned);
        // With 7 of 10 cards only 3 of the 5 still fit, so 3 are new. With 10 of 10 none are.
        BagManager.AwardPlayersReward(new BagManager.Reward { Type = Kind.BallCard, ID = "comet", Quantity = 5 });
        Assert.Equal(news, ZVItemsHistoryManager.GetCountForItem("comet"));
    }

    [Fact]
    public void A_history_that_cannot_be_read_begins_anew()
    {
        // Has to be set before the manager is added, so that it meets the broken text when it
        // comes up.
        Preferences.Set("IHK", "{broken");
        new SceneObject("History").Add<ZVItemsHistoryManager>();
        ZVItemsHistoryManager.AddItem("IH_Gold", "gold", 1);
        Assert.Equal(1, ZVItemsHistoryManager.GetCountForItem("gold"));
    }
}

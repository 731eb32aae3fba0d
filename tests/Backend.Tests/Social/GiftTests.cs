/*
 * Sends gifts between friends and to invented players and checks what lies in /getGiftRequests
 * afterwards. A sender is told "true" even when a gift isn't delivered, so the tests judge by the
 * receiver's list. Clock.Now is moved to cross the limits of a day and to let invented players
 * give back.
 */
using Ostrelle.Backend.Boards;
using Ostrelle.Backend.World;

namespace Ostrelle.Backend.Tests.Social;

public sealed class GiftTests : SocialTest
{
    [Fact]
    public async Task A_gift_lies_with_each_receiver_once_until_he_takes_his()
    {
        await Join("ann", "bob", "cleo");
        foreach (var (asking, asked) in new[] { ("ann", "bob"), ("ann", "cleo"), ("cleo", "bob") }) await Befriend(asking, asked);
        // "the host" is no player who joined; the gift is accepted all the same and reaches the
        // other two.
        for (var i = 0; i < 2; i++) Assert.Equal("true", (await Ask("/sendGift", "ann", Gift("g1", "ann", "\"bob\",\"cleo\",\"the host\""))).ToJsonString());
        Clock.Now += TimeSpan.FromSeconds(1);
        await Post("/sendGift", "cleo", Gift("g0", "cleo", "\"bob\""));
        // The older gift comes first. Names would sort "g0" before "g1" and hide that.
        Assert.Equal(["g1", "g0"], (await Ask("/getGiftRequests", "bob")).AsArray().Select(static gift => (string)gift!["ID"]!));
        await Post("/deleteGiftRequests", "bob", """["g1"]""");
        await Post("/sendGift", "ann", Gift("g1", "ann", "\"bob\"")); // its answer was lost
        // The repeated "g1" doesn't return to Bob, who deleted it, while Cleo still has her own
        // copy.
        Assert.Equal(("g0", "g1"), (await Names("/getGiftRequests", "bob", "ID"), await Names("/getGiftRequests", "cleo", "ID")));
    }

    /// <summary>One game's clock may be some minutes ahead of the other's.</summary>
    [Theory]
    [InlineData(0, 0, false)]
    [InlineData(23, 0, false)]
    [InlineData(23, 55, true)]
    public async Task A_friend_gives_the_same_once_a_day(int hours, int minutes, bool arrives)
    {
        await Join("ann", "bob");
        await Befriend("ann", "bob");
        await Post("/sendGift", "bob", Gift("g1", "bob", "\"ann\""));
        await Post("/deleteGiftRequests", "ann", """["g1"]""");
        // After 23 hours the second gift is still held back, after 23 hours and 55 minutes it
        // arrives.
        Clock.Now += new TimeSpan(hours, minutes, 0);
        Assert.Equal("true", (await Ask("/sendGift", "bob", Gift("g2", "bob", "\"ann\""))).ToJsonString());
        // Another kind of gift has its own daily count, so "g3" arrives in all three cases.
        await Post("/sendGift", "bob", Gift("g3", "bob", "\"ann\"").Replace("CASH", "ENERGY"));
        Assert.Equal(arrives ? "g2 g3" : "g3", await Names("/getGiftRequests", "ann", "ID"));
    }

    [Fact]
    public async Task Nobody_sends_in_anothers_name()
    {
        await Join("ann", "bob");
        Assert.Equal(500, (int)await Ask("/sendGift", "ann", Gift("g1", "bob", "\"ann\"")));
        Assert.Equal("", await Names("/getGiftRequests", "ann", "ID"));
    }

    [Fact]
    public async Task An_invented_player_gives_back()
    {
        await Join("ann");
        var player = new Population(LeagueRules.Default).Players[3];
        await Post("/sendGift", "ann", Gift("g1", "ann", $"\"{player.Id}\""));
        Assert.Equal("", await Names("/getGiftRequests", "ann", "SenderName"));
        Clock.Now += TimeSpan.FromHours(2);
        Assert.Equal(player.Name, await Names("/getGiftRequests", "ann", "SenderName"));
        await Post("/sendGift", "ann", Gift("g2", "ann", $"\"{player.Id}\""));
        Clock.Now += TimeSpan.FromHours(2);
        // The first return gift was not deleted, so a second one within the day would show the
        // name twice.
        Assert.Equal(player.Name, await Names("/getGiftRequests", "ann", "SenderName"));
    }

    /// <summary>One press for 150 of them brought as much cash as a week of play.</summary>
    [Fact]
    public async Task Of_many_invented_friends_five_a_day_give_back()
    {
        await Join("ann", "bob");
        await Befriend("ann", "bob");
        var friends = string.Join(',', new Population(LeagueRules.Default).Players.Take(30).Select(static player => $"\"{player.Id}\""));
        for (var day = 1; day < 3; day++)
        {
            await Post("/sendGift", "ann", Gift($"a{day}", "ann", friends));
            await Post("/sendGift", "bob", Gift($"b{day}", "bob", "\"ann\""));
            Clock.Now += TimeSpan.FromHours(2);
            var gifts = (await Ask("/getGiftRequests", "ann")).AsArray().Select(static gift => (string)gift!["ID"]!).ToArray();
            // Thirty were given to, five give back, and Bob's own gift makes six: it doesn't count
            // among the five.
            Assert.Equal((6, true), (gifts.Length, gifts.Contains($"b{day}")));
            await Post("/deleteGiftRequests", "ann", System.Text.Json.JsonSerializer.Serialize(gifts));
            // Together with the two hours above this makes a full day, so the second round starts
            // with a new allowance.
            Clock.Now += TimeSpan.FromHours(22);
        }
    }
}

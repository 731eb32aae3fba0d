/*
 * Checks what happens when a week ends: who goes up a league, who gets a prize, and which boards
 * begin empty. The tests post scores, move Clock past the midnight between Saturday and Sunday,
 * UTC, and then read awards, ranks or past winners. Clock starts at 10:00 on a Sunday, so adding 7
 * days crosses just one such midnight. Awards turns the JSON of the award request into a short
 * line that can be compared.
 */
using System.Text.Json.Nodes;

namespace Ostrelle.Backend.Tests;

/// <summary>The clock begins on Sunday the 20th, ten hours after the leagues began anew.</summary>
public sealed class RoundTests : BoardTest
{
    /// <summary>From Beginner to Novice it takes winnings of 5 and one of the first three places.</summary>
    [Fact]
    public async Task The_best_of_a_week_go_up_a_league_and_everybody_learns_his_place_once()
    {
        // Only a and b meet both conditions: c is third but has 4, one short of 5, and d is fourth
        // with 3.
        foreach (var (player, winnings) in new[] { ("a", 90), ("b", 80), ("c", 4), ("d", 3) }) await PostWinnings(player, "Beginner", winnings);
        await PostWinnings("e", "Novice", 5000);
        Clock.Now = new(2026, 12, 26, 23, 59, 59, TimeSpan.Zero);
        Assert.Equal("[]", await Awards("a"));
        Clock.Now += TimeSpan.FromSeconds(1);
        Assert.Equal("a: Rare Novice 1", await Awards("a"));
        // The others ask only after a restart, so their results must come from the database and
        // not from memory.
        await RestartAsync();
        Assert.Equal("b: Rare Novice 2", await Awards("b"));
        Assert.Equal("c: None Beginner 3", await Awards("c"));
        Assert.Equal("e: None Novice 1", await Awards("e"));
        Assert.Equal("false", await Rank("a", Week, "Beginner"));
        Assert.Equal("1:a=90 2:b=80 3:c=4 4:d=3", await List("d", "getPastWinners", Week));
        Assert.Equal("1:e=5000", await List("e", "getPastWinners", Week));
    }

    [Fact]
    public async Task Weeks_in_which_nobody_asks_are_caught_up()
    {
        await PostWinnings("a", "Beginner", 90);
        await PostScore("a", Levels + "3", 700);
        await PostScore("a", "daily_top_players", 1);
        await PostScore("a", AllTime, 12);
        Clock.Now += TimeSpan.FromDays(30);
        // Thirty days cross four Sundays. His 700 in the levels earns a prize of its own, which
        // the filter leaves out.
        Assert.Equal("a: Rare Novice 1", await Awards("a", static award => (string)award["rewardName"]! == "LeagueReward"));
        Assert.Equal(("false", "1", "1"), (await Rank("a", "daily_top_players"), await Rank("a", AllTime), await Rank("a", Levels + "overall")));
        Assert.Equal("1:a=700", await List("b", "getPastWinners", Levels + "overall"));
    }

    /// <summary>A clock that was slow across a Sunday had the week end a second time, and what had been won in the new one was gone.</summary>
    [Theory]
    [InlineData(-1)]
    [InlineData(365)]
    public async Task A_clock_that_is_put_right_costs_no_winnings(int daysAhead)
    {
        Clock.Now += TimeSpan.FromDays(7);
        await PostWinnings("a", "Beginner", 90);
        // From Sunday the 27th, -1 goes back to Saturday and so into the week before, while 365
        // goes a year ahead. What is posted on the wrong date must not cost him what he won on the
        // right one.
        Clock.Now += TimeSpan.FromDays(daysAhead);
        await Awards("a");
        await PostWinnings("a", "Beginner", 90);
        Clock.Now -= TimeSpan.FromDays(daysAhead);
        Assert.Equal("1", await Rank("a", Week, "Beginner"));
        Clock.Now += TimeSpan.FromDays(7);
        Assert.EndsWith("1", await Awards("a"));
    }

    [Fact]
    public async Task The_three_best_of_all_levels_get_a_prize_but_nobody_who_is_banned()
    {
        await PostScore("eve", Levels + "0", 900);
        for (var i = 0; i < 4; i++) await PostScore("p" + i, Levels + "0", 100 - i);
        await Ask("eve", new() { ["leaderboard_name"] = Levels + "overall", ["country"] = "in", ["target"] = "setBlacklist" }, OperatorKey);
        // Eve posts again after the ban. If this put her back on the board she would be first, and
        // p2 with 98 would be fourth and get nothing.
        await PostScore("eve", Levels + "1", 900);
        Clock.Now += TimeSpan.FromDays(7);
        var prizes = new List<string>();
        for (var i = 0; i < 4; i++) prizes.Add((await Get("/requestAwardStatus", "p" + i))["data"]!.ToJsonString());
        Assert.StartsWith("""[{"rewardName":"LeaderboardAwards","rewardsType":"Coins","rewardsValue":1000,"score":100,"rank":1,"id":""", prizes[0]);
        Assert.Contains("\"rewardsValue\":500,", prizes[1]);
        Assert.Contains("\"rewardsValue\":250,", prizes[2]);
        Assert.Equal("[]", prizes[3]);
        Assert.Equal("[]", await Awards("eve"));
    }

    /// <summary>They waited for the guest, as whom he never came again. The second account has been in a league, and has a result of its own for the first week.</summary>
    [Fact]
    public async Task A_guest_who_connects_his_account_finds_his_awards_there()
    {
        foreach (var guest in (string[])["a", "b"]) await Post("/initGuest", guest, $$"""{"UUID":"{{guest}}"}""");
        await PostWinnings("18", "Novice", 0, "the key of b");
        await PostWinnings("b", "Beginner", 70);
        Clock.Now += TimeSpan.FromDays(7);
        await PostWinnings("b", "Beginner", 4);
        await PostWinnings("a", "Beginner", 90);
        Clock.Now += TimeSpan.FromDays(7);
        await Awards("a");
        await Post("/connect", "17", """{"UUID":"a"}""", key: "the key of a");
        await Post("/connect", "18", """{"UUID":"b"}""", key: "the key of b");
        Assert.Equal("17: Rare Novice 1", await Awards("17", key: "the key of a"));
        // For the first week the account's own place in Novice stands, not the guest's 70 in
        // Beginner. The second result is the guest's, who won 4 against a's 90.
        Assert.Equal("18: None Novice 1, None Novice 2", await Awards("18", key: "the key of b"));
        Assert.Contains("\"member\":\"17\"", await Ask("17", new() { ["leaderboard_name"] = Week, ["target"] = "getPastWinners" }, "the key of a"));
    }

    private async Task<string> Awards(string player, Func<JsonNode, bool>? which = null, string? key = null)
    {
        // Without a filter the call yields null, and null != false is true, so all awards stay.
        var awards = (await Get("/requestAwardStatus", player, key))["data"]!.AsArray().Where(award => which?.Invoke(award!) != false).ToList();
        return awards.Count == 0 ? "[]" : $"{player}: {string.Join(", ", awards.Select(static award => $"{award!["rewardsType"]} {award["Zone"]} {award["rank"]}"))}";
    }
}

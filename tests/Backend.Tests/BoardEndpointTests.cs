/*
 * Posts scores to the leaderboard endpoints and reads the boards back as short texts, so that each
 * test shows ranks, ties, leagues, level sums and rights in one line. The helpers inherited from
 * BoardTest send the requests: PostScore and PostWinnings write, Rank and List read, and Ask
 * carries the actions that have no helper. A refusal comes back as a text such as "refused 508".
 * Within a test the order of the calls matters, since equal scores are ranked by the turn in which
 * they were posted.
 */
using System.Text.Json.Nodes;

namespace Ostrelle.Backend.Tests;

public sealed class BoardEndpointTests : BoardTest
{
    [Fact]
    public async Task A_score_replaces_the_last_one_and_equals_stand_in_the_order_of_their_posts()
    {
        // Who isn't on the board gets "false" in place of a rank.
        Assert.Equal("false", await Rank("a", AllTime));
        Assert.Equal("true", await PostScore("a", AllTime, 50));
        await PostScore("b", AllTime, 70);
        await PostScore("c", AllTime, 50);
        // Repeating an unchanged score must not cost a his place: he stays before c, who reached
        // 50 after him.
        await PostScore("a", AllTime, 50); // the same request again
        Assert.Equal("1:b=70 2:a=50 3:c=50", await List("a", "getTopUsers", AllTime));
        // Falling from 70 to 50 is a change, so b starts a new turn and goes behind a and c, who
        // already had 50.
        await PostScore("b", AllTime, 50);
        Assert.Equal("1:a=50 2:c=50 3:b=50", await List("a", "getTopUsers", AllTime));
        // The lower score counts as well, since this board keeps the last score and not the best:
        // a falls from rank 1 to 3.
        await PostScore("a", AllTime, -3);
        Assert.Equal("3", await Rank("a", AllTime));
        // Ranks are counted among the asked friends alone, so a is second here and third on the
        // whole board. The unknown id is left out and the repeated one is listed once.
        Assert.Equal("1:c=50 2:a=-3", await List("a", "getFriends", AllTime, null, "a", "nobody", "c", "a"));
        Assert.Equal("1:c=50 2:b=50 3:a=-3", await List("b", "getNearbyUsers", AllTime));
    }

    [Fact]
    public async Task An_entry_holds_what_the_game_shows_of_a_player()
    {
        // Five billion doesn't fit into 32 bits, so this also proves that scores are kept and sent
        // as 64-bit numbers.
        await PostScore("a", AllTime, 5_000_000_000, OperatorKey);
        var top = await Ask("b", new() { ["leaderboard_name"] = AllTime, ["target"] = "getTopUsers", ["page"] = "1" });
        // The whole text is compared, so names, order and types of the members are fixed: the
        // goals posted as the text "4" return as a number, and the missing picture as an empty
        // text.
        Assert.Equal("""[{"score":5000000000,"rank":1,"member":"a","member_data":{"name":"Name of a","picUrl":"","country":"IN","goals":4,"levels":0}}]""", JsonNode.Parse(top)!.ToJsonString());
    }

    [Fact]
    public async Task A_player_stands_in_one_league_only()
    {
        await PostWinnings("a", "Beginner", 10);
        await PostWinnings("b", "Beginner", 5);
        // Winnings of 0 are enough to move a. He leaves Beginner, where b rises from rank 2 to 1,
        // and is first in Novice.
        await PostWinnings("a", "Novice", 0);
        Assert.Equal(("1", "false", "1"), (await Rank("b", Week, "Beginner"), await Rank("a", Week, "Beginner"), await Rank("a", Week, "Novice")));
        Assert.Equal("false", await Rank("a", Week)); // the world's board of that name is another one
    }

    [Fact]
    public async Task A_guest_who_connects_an_account_keeps_his_place_and_stands_there_once()
    {
        await Post("/initGuest", "a", """{"UUID":"a"}""");
        await PostWinnings("a", "Beginner", 10);
        await PostWinnings("b", "Beginner", 5);
        // The account's id is the caller here while the key is still the guest's, which ties the
        // two together. The entry with 10 must pass from a to 17; a copy left behind would push b
        // to rank 3.
        await Post("/connect", "17", """{"UUID":"a"}""", key: "the key of a");
        Assert.Equal("1:17=10 2:b=5", await List("b", "getTopUsers", Week, "Beginner"));
        Assert.Equal("2", await Rank("b", Week, "Beginner"));
    }

    /// <summary>His friends read "Guest-zk2yxmr" until he won something again. His game tells the name with the first save after he has connected.</summary>
    [Fact]
    public async Task Who_has_named_himself_is_called_so_on_all_boards()
    {
        await Post("/initGuest", "a", """{"UUID":"a","PlayerName":"Guest-1"}""");
        await PostWinnings("a", "Beginner", 10);
        await PostScore("a", AllTime, 10);
        await Post("/connect", "17", """{"UUID":"a","PlayerName":"Guest-1"}""", key: "the key of a");
        await Post("/save", "17", """{"UUID":"a","FBID":"17","PlayerName":"Ann"}""", key: "the key of a");
        // The named zone stands for the weekly league and null for the board of all time, so that
        // both kinds of board are checked for the new name.
        foreach (var zone in (string?[])["Beginner", null])
        {
            var top = JsonNode.Parse(await Ask("b", new() { ["leaderboard_name"] = zone is null ? AllTime : Week, ["target"] = "getTopUsers", ["page"] = 1, ["zone"] = zone }));
            Assert.Equal("Ann", (string)top![0]!["member_data"]!["name"]!);
        }
    }

    /// <summary>
    /// For a the better 300 outlasts the later 200, and with 50 from level 12 his sum is 350. The
    /// sum comes from the levels alone: the 9999 posted straight to the overall board neither
    /// changes b's 320 nor puts c on the list.
    /// </summary>
    [Fact]
    public async Task Levels_keep_the_best_score_and_add_up()
    {
        await PostScore("a", Levels + "0", 300);
        await PostScore("a", Levels + "0", 200);
        await PostScore("a", Levels + "12", 50);
        await PostScore("b", Levels + "0", 320);
        await PostScore("b", Levels + "overall", 9999);
        await PostScore("c", Levels + "overall", 9999);
        Assert.Equal("1:b=320 2:a=300", await List("a", "getTopUsers", Levels + "0"));
        Assert.Equal("1:a=350 2:b=320", await List("a", "getTopUsers", Levels + "overall"));
    }

    [Fact]
    public async Task The_board_of_all_levels_tells_how_many_levels_and_goals_stand_behind_a_score()
    {
        // Level 12 is posted twice but counts once, which leaves 2 levels. PostScore sends 4 goals
        // each time, so the goals are 2 * 4 = 8; those of the post to the all-time board are not
        // among them.
        foreach (var level in new[] { "0", "12", "12" }) await PostScore("a", Levels + level, 50);
        await PostScore("a", AllTime, 9);
        var first = JsonNode.Parse(await Ask("a", new() { ["leaderboard_name"] = Levels + "overall", ["target"] = "getTopUsers", ["page"] = 1 }))![0]!["member_data"]!;
        Assert.Equal((2, 8), ((int)first["levels"]!, (int)first["goals"]!));
    }

    [Fact]
    public async Task Friends_levels_come_from_their_profiles_in_the_order_that_they_have_there()
    {
        // Index 5 stands before index 3 on purpose: the answer must keep the profile's order and
        // not sort. It must also leave out bagAwarded, which the expected text in Check lacks.
        await Post("/initGuest", "a", """{"UUID":"a","CareerProgress":[{"highScore":9,"matchBalls":[true,false,false],"matchID":1,"stageID":0,"index":5,"bagAwarded":true},{"highScore":7,"index":3}]}""");
        await Post("/initGuest", "b", """{"UUID":"b","CareerProgress":null}""");
        await Check();
        // An older service kept nothing beside the profiles.
        using (var database = TestDatabase.Open(Options.Database)) await database.WriteAsync("DELETE FROM level_results");
        await Check();
        await Post("/save", "b", """{"UUID":"b","CareerProgress":[{"index":0}]}""");
        await Check("""{"index":0}""");
        // The body must be a list of ids; an object is refused.
        Assert.Equal(500, (int)(await Post("/levelLeaderboard", "a", "{}"))["code"]!);

        // Asks for an unknown player, b, and a twice. The answer follows the order of the request,
        // skips the unknown one and holds a once. The parameter is what is expected between the
        // brackets of b, empty as long as his profile has no levels.
        async Task Check(string levels = "")
        {
            var reply = await Post("/levelLeaderboard", "a", """["nobody","b","a","a"]""");
            Assert.Equal($$"""{"b":[{{levels}}],"a":[{"highScore":9,"matchBalls":[true,false,false],"matchID":1,"stageID":0,"index":5},{"highScore":7,"index":3}]}""", reply["data"]!.ToJsonString());
        }
    }

    [Fact]
    public async Task Players_take_only_themselves_off_a_board_and_operators_anybody()
    {
        await PostScore("a", Levels + "0", 300);
        await PostScore("a", Levels + "1", 100);
        await PostScore("b", Levels + "0", 200);
        // With an ordinary key the caller may remove only himself, so b is refused for a, while a
        // succeeds on the next line.
        Assert.Equal("refused 508", await Judge("deleteMember", "b", member: "a"));
        Assert.Equal("true", await Judge("deleteMember", "a", member: "a"));
        // Leaving level 0 takes its 300 out of the sum as well: a keeps the 100 from level 1 and
        // falls behind b.
        Assert.Equal("1:b=200 2:a=100", await List("a", "getTopUsers", Levels + "overall"));

        Assert.Equal("refused 508", await Judge("setBlacklist", "b"));
        Assert.Equal("true", await Judge("setBlacklist", "b", OperatorKey));
        // A barred player's post is still answered with "true"; only the list shows that it didn't
        // count.
        Assert.Equal("true", await PostScore("b", Levels + "0", 900));
        Assert.Equal("", await List("b", "getTopUsers", Levels + "0"));
        Assert.Equal("refused 508", await Judge("clearBlacklist", "b"));
        Assert.Equal("true", await Judge("clearBlacklist", "b", OperatorKey));
        await PostScore("b", Levels + "0", 900);
        Assert.Equal("1:b=900", await List("b", "getTopUsers", Levels + "0"));

        Assert.Equal("refused 508", await Judge("deleteLeaderboard", "b"));
        Assert.Equal("true", await Judge("deleteLeaderboard", "b", OperatorKey));
        Assert.Equal("", await List("b", "getTopUsers", Levels + "0"));

        // Every action is aimed at level 0 and sent in the name of the given player. Without a key
        // the request goes out with that player's own, which makes him no operator.
        Task<string> Judge(string target, string player, string? key = null, string? member = null) =>
            Ask(player, new() { ["leaderboard_name"] = Levels + "0", ["country"] = "in", ["target"] = target, ["UUID"] = member }, key);
    }

    [Fact]
    public async Task Only_operators_fill_the_board_of_a_country()
    {
        // The same post is refused with the player's key and accepted with the operator's, so the
        // key alone decides.
        Assert.Equal("refused 508", await PostScore("a", AllTime + "_in", 10));
        Assert.Equal("true", await PostScore("a", AllTime + "_in", 10, OperatorKey));
        Assert.Equal("1:a=10", await List("b", "getTopUsers", AllTime + "_in"));
    }

    [Fact]
    public async Task Operators_empty_the_leagues()
    {
        await PostWinnings("a", "Novice", 10);
        await PostScore("a", AllTime, 10);
        // The refusal comes first and must change nothing. After the operator's call the weekly
        // league is empty, but the all-time board still has a at rank 1.
        Assert.Equal(508, (int)(await Post("/testLB", "a", Scramble("{}")))["code"]!);
        Assert.Equal(200, (int)(await Post("/testLB", "a", Scramble("{}"), key: OperatorKey))["code"]!);
        Assert.Equal(("false", "1"), (await Rank("a", Week, "Novice"), await Rank("a", AllTime)));
    }

    /// <summary>
    /// Each body is scrambled properly, so the refusal is due to its content: a missing or
    /// malformed field, an unknown target, a list in place of an object, or no JSON. All of them
    /// give 500, unlike the 508 for missing rights.
    /// </summary>
    [Theory]
    [InlineData("""{"leaderboard_name":"x","target":"rankUser"}""")] // without a score
    [InlineData("""{"leaderboard_name":"x","target":"getTopUsers","page":"a"}""")]
    [InlineData("""{"leaderboard_name":"x","target":"dance"}""")]
    [InlineData("""{"target":"getRank"}""")]
    [InlineData("""["getRank"]""")]
    [InlineData("no JSON")]
    public async Task Nonsense_is_refused(string body) =>
        Assert.Equal(500, (int)(await Post("/globalLeaderboard", "a", Scramble(body)))["code"]!);

    /// <summary>
    /// The request would be a valid one if it were scrambled, so only the missing scrambling can
    /// cause the 500.
    /// </summary>
    [Fact]
    public async Task What_is_not_scrambled_is_refused() =>
        Assert.Equal(500, (int)(await Post("/globalLeaderboard", "a", """{"leaderboard_name":"x","target":"getRank"}"""))["code"]!);
}

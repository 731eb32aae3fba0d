/*
 * Sends requests to the service that overlap on a PostgreSQL database, and checks that what is
 * kept afterwards is the same as if they had come one by one. Most tests first bring players and
 * friendships in at full speed, then call SlowDownAsync for the one table whose writes matter, and
 * start the requests without awaiting them or with a short pause between. A second service or
 * connection opened with Options.Database works on the same data. The order counts: a table slowed
 * down earlier would delay the preparations too.
 */
using System.Text.Json.Nodes;
using Ostrelle.Backend.Boards;
using Ostrelle.Backend.Tests;
using Ostrelle.Backend.Tests.Social;

namespace Ostrelle.Cluster.Tests;

/// <summary>What comes in at the same moment. In a SQLite file one write follows the other; here each begins before the other has ended.</summary>
public sealed class SimultaneousTests : SocialTest
{
    private const string Social = "1000000000000017";

    /// <summary>Each would see that none is there yet.</summary>
    [Fact]
    public async Task Of_two_like_gifts_one_arrives()
    {
        // The ids differ, so the service can't recognise the second gift by its id: only giver and
        // receiver are alike. Each insert lingers for 0.3 seconds, so both requests are under way
        // together. Had both been kept, eve would be named twice.
        await Join("ann", "eve");
        await Befriend("ann", "eve");
        await SlowDownAsync("gifts");
        await Task.WhenAll(new[] { "g1", "g2" }.Select(id => Post("/sendGift", "eve", Gift(id, "eve", "\"ann\""))));
        Assert.Equal("eve", await Names("/getGiftRequests", "ann", "SenderUUID"));
    }

    /// <summary>The account would know nothing of the guest's gift, and give another.</summary>
    [Fact]
    public async Task A_gift_that_is_under_way_when_its_giver_connects_his_account_counts_as_given()
    {
        await Join("ann", "eve");
        await Befriend("ann", "eve");
        await SlowDownAsync("gifts");
        var giving = Post("/sendGift", "eve", Gift("g1", "eve", "\"ann\""));
        // After 100 ms the insert of g1, which takes at least 300, is still open when the account
        // is connected. The account then sends g2 to the same friend, and only g1 may arrive.
        await Task.Delay(100);
        await Post("/connect", Social, Profile("eve"), key: "the key of eve");
        await giving;
        await Post("/sendGift", Social, Gift("g2", Social, "\"ann\""), key: "the key of eve");
        Assert.Equal("g1", await Names("/getGiftRequests", "ann", "ID"));
    }

    [Fact]
    public async Task A_profile_that_has_to_lie_aside_can_come_twice()
    {
        // Neither lineage contains the other: b:2 is only in the kept profile, c:1 only in the one
        // that is sent. All four saves carry the same text, so their slow inserts into
        // profiles_aside meet. Each must be answered with false, and none may fail.
        await Post("/initGuest", "ann", Grown("a:5 b:2", goals: 9));
        await SlowDownAsync("profiles_aside");
        var answers = await Task.WhenAll(Enumerable.Range(0, 4).Select(_ => Ask("/save", "ann", Grown("a:5 c:1"))));
        Assert.All(answers, static answer => Assert.Equal("false", answer.ToJsonString()));
    }

    /// <summary>
    /// A write to an account's row takes 300 ms. A pause of 100 ms puts the save into the first
    /// such write, one of 450 ms behind it, into a second if connecting makes one.
    /// </summary>
    [Theory]
    [InlineData(100)]
    [InlineData(450)]
    public async Task What_a_guest_saves_while_he_connects_his_account_is_kept(int pause)
    {
        await Post("/initGuest", "ann", Grown("a:1"));
        await SlowDownAsync("accounts", "INSERT OR UPDATE");
        var connecting = Post("/connect", Social, Grown("a:1"), key: "the key of ann");
        await Task.Delay(pause);
        Assert.Equal("true", (await Ask("/save", "ann", Grown("a:2"))).ToJsonString());
        await connecting;
        using var database = TestDatabase.Open(Options.Database);
        // The guest's save with a:2 came after the request to connect, which carried a:1, so the
        // account has to end up with a:2. The texts are compared whole.
        Assert.Equal(Grown("a:2"), database.Read<string>("SELECT profile FROM accounts WHERE id = $0", Social));
    }

    [Fact]
    public async Task A_text_that_cannot_be_stored_takes_no_other_score_with_it()
    {
        // The emoji takes two UTF-16 units, so the text of player 20 has 501. A cut after 500
        // would leave half a pair, which UTF-8 can't express. The other 39 come at the same time
        // and must get through as well.
        var posts = Enumerable.Range(0, 40).Select(i => Ask($"p{i}", new JsonObject
        {
            ["leaderboard_name"] = AllTime, ["name"] = "x", ["score"] = "5", ["country"] = "IN", ["target"] = "rankUserSafeOff",
            ["picUrl"] = i == 20 ? new string('x', 499) + "😀" : null,
        }));
        Assert.All(await Task.WhenAll(posts), static answer => Assert.Equal("true", answer));
    }

    /// <summary>One service has counted his goals and then has to wait; meanwhile he shoots more on another.</summary>
    [Fact]
    public async Task Goals_of_levels_that_come_in_at_once_are_all_counted()
    {
        await using var second = await Backend.GameService.StartAsync(Options, Clock, database: TestDatabase.Open(Options.Database));
        using var holder = TestDatabase.Open(Options.Database);
        foreach (var player in (string[])["ann", "bob"]) await PostWinnings(player, "Beginner", 1);
        await SlowDownAsync("board_entries");
        // Holds the turn of the all-time board for two seconds. Bob's score for that board comes
        // in after about 100 ms and has to wait for it, and ann's second level reaches the other
        // service after about 500, well before the turn is free.
        var held = holder.WriteInTurnAsync(Board.Global(AllTime).Name, "SELECT pg_sleep(2)");
        var first = PostScore("ann", Levels + "0", 100);
        await Task.Delay(100);
        var waiting = PostScore("bob", AllTime, 5);
        await Task.Delay(400);
        var level = new JsonObject { ["leaderboard_name"] = Levels + "1", ["name"] = "x", ["score"] = "100", ["goals"] = "4", ["target"] = "rankUserSafeOff" };
        using (await Send(HttpMethod.Post, "/globalLeaderboard", "ann", Scramble(level.ToJsonString()), Secret, address: second.Address)) { }
        await Task.WhenAll(held, first, waiting);
        var entry = JsonNode.Parse(await Ask("ann", new JsonObject { ["leaderboard_name"] = Levels + "overall", ["target"] = "getTopUsers", ["page"] = 1 }))![0]!;
        // Two levels of 100 points each make 200. The second level brought 4 of the 8 goals, so a
        // total written over the other's would show here.
        Assert.Equal((200, 8), ((int)entry["score"]!, (int)entry["member_data"]!["goals"]!));
    }

    /// <summary>The later one would take the new day and the new week back, and end them a second time.</summary>
    [Fact]
    public async Task A_service_whose_clock_is_a_little_behind_leaves_the_new_week_alone()
    {
        await PostWinnings("ann", "Beginner", 100);
        Clock.Now = new(2026, 12, 27, 0, 0, 1, TimeSpan.Zero);
        await PostWinnings("bob", "Beginner", 7);
        await PostScore("bob", "daily_top_players", 5);
        // Two seconds before 00:00:01 is 23:59:59 of the day before, so this service starts in the
        // old week while the database is already in the new one. Its clock then passes midnight
        // too.
        var late = new FixedClock { Now = Clock.Now.AddSeconds(-2) };
        await using (await Backend.GameService.StartAsync(Options, late, database: TestDatabase.Open(Options.Database)))
        {
            late.Now = Clock.Now;
            Assert.Equal("1", await Rank("bob", "daily_top_players"));
        }
        await RestartAsync();
        // Bob is first with 7 only if ann's 100 stayed in the old week. She must be listed as its
        // winner just once, also after a restart.
        Assert.Equal(("1", "1"), (await Rank("bob", "daily_top_players"), await Rank("bob", Week, "Beginner")));
        Assert.Equal("1:ann=100", await List("ann", "getPastWinners", Week));
    }

    /// <summary>His friends learn his new id only when their games ask for their friends again.</summary>
    [Fact]
    public async Task What_friends_send_to_a_guest_finds_him_on_his_new_account()
    {
        await Join("ann", "eve");
        await Befriend("ann", "eve");
        await Post("/connect", Social, Profile("ann"), key: "the key of ann");
        // Eve still addresses ann by the guest's id, and both the gift and the challenge must be
        // found under the account's.
        await Post("/sendGift", "eve", Gift("g1", "eve", "\"ann\""));
        Assert.Equal("true", (await Ask("/sendChallenge", "eve", Challenge("eve", "ann", owner: "eve"))).ToJsonString());
        Assert.Equal("eve", (string)(await Post("/getGiftRequests", Social, key: "the key of ann"))["data"]![0]!["SenderUUID"]!);
        Assert.Equal("eve", (string)(await Post("/getChallenge", Social, key: "the key of ann"))["data"]![0]!["Challenger"]!);
    }

    private static string Grown(string past, int goals = 0) =>
        $$$"""{"UUID":"ann","FBID":"{{{Social}}}","BuddyCode":"ann-code","TotalGoals":{{{goals}}},"CustomData":{"Lineage":"{{{past}}}"}}""";

    /// <summary>Whatever is written to the table takes so long that the next request is there before it ends.</summary>
    private async Task SlowDownAsync(string table, string writes = "INSERT")
    {
        // The trigger runs for each row before it is written, so a statement with two rows takes
        // 0.6 seconds. The function is created without OR REPLACE: a second call on the same
        // database would fail.
        using var database = TestDatabase.Open(Options.Database);
        await database.WriteAsync($"""
            CREATE FUNCTION linger() RETURNS TRIGGER LANGUAGE plpgsql AS 'BEGIN PERFORM pg_sleep(0.3); RETURN NEW; END';
            CREATE TRIGGER linger BEFORE {writes} ON {table} FOR EACH ROW EXECUTE FUNCTION linger()
            """);
    }
}

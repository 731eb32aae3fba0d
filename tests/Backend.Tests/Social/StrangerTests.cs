/*
 * Sends forged, oversized and far too many requests, and checks both the answers and what the
 * other players see afterwards. Attacks lists single requests that must be refused; the theory
 * that uses it compares everything Ann and Bob see before and after. The later tests go through
 * stored profiles, buddy codes, answers to challenges, crowded lists, names and request limits.
 * Edit, Score and Winnings build the altered records, and Options puts the service's ordinary
 * limits in force, without which the tests of flooding would have nothing to run into.
 */
using System.Text.Json.Nodes;

namespace Ostrelle.Backend.Tests.Social;

/// <summary>
/// Eve plays with a changed game: she knows the secret that ships in every copy, and everybody's ids. Ann and Bob are friends in
/// the middle of things; whatever she sends, they see the same as before.
/// </summary>
public sealed class StrangerTests : SocialTest
{
    private const string Level = Levels + "0";

    protected override ServiceOptions Options
    {
        get
        {
            // Only the four limits are read from this object; all other options, the secret among
            // them, come from the base class.
            var normal = new ServiceOptions { Secret = "" };
            return base.Options with { LargestBody = normal.LargestBody, RequestsPerPlayer = normal.RequestsPerPlayer, RequestsPerAddress = normal.RequestsPerAddress, NewPlayersPerAddress = normal.NewPlayersPerAddress };
        }
    }

    /// <summary>
    /// Each pair is a path and the data Eve posts there. The first record names Ann as owner, so it
    /// poses as the answer to a challenge Eve never got. In the pictures, bytes 16 to 23 of a PNG
    /// hold width and height, and 0x36B0 is 14000. The first 33 bytes are the signature and the
    /// header chunk and the last 12 the end chunk, so the two text chunks are put in directly after
    /// the header and directly before the end.
    /// </summary>
    public static TheoryData<string, string> Attacks => new()
    {
        { "/sendChallenge", Edit(Challenge("eve", "ann", "Completed"), "RewardAmount", int.MaxValue) },
        { "/sendChallenge", Edit(Challenge("eve", "ann", "Completed", owner: "eve"), "RewardAmount", int.MaxValue) },
        { "/sendChallenge", Edit(Challenge("eve", "ann", owner: "eve"), "RewardAmount", int.MaxValue) },
        { "/sendChallenge", Edit(Challenge("eve", "ann", owner: "eve"), "BetAmount", 0) },
        { "/sendChallenge", Edit(Challenge("eve", "ann", owner: "eve"), "MatchData", 5) },
        { "/sendChallenge", Edit(Challenge("eve", "ann", owner: "eve"), "BuzzExpireTime", "soon") },
        { "/sendChallenge", Edit(Challenge("eve", "ann", owner: "eve"), "ChallengerScore", -1) },
        { "/sendChallenge", Edit(Challenge("eve", "ann", owner: "eve"), "ChallengerScore", 5000) }, // in a minute
        { "/sendGift", Edit(Gift("g2", "eve", "\"ann\""), "RequestType", "Stolen") },
        { "/sendGift", Edit(Gift("g2", "eve", "\"ann\""), "Data", "GOLD") },
        { "/sendGift", Edit(Gift("g2", "eve", "\"ann\""), "Time", "never") },
        { "/sendGift", Edit(Gift(new string('g', 1000), "eve", "\"ann\""), "Data", "CASH") },
        { "/storeUserImage", Convert.ToBase64String([.. Picture[..16], 0, 0, 0x36, 0xB0, 0, 0, 0x36, 0xB0, .. Picture[24..]]) }, // 14000 × 14000
        { "/storeUserImage", Convert.ToBase64String([.. Picture, .. new byte[310_000]]) },
        { "/storeUserImage", Convert.ToBase64String([.. Picture[..33], 0, 0, 0, 0, .. "zTXt"u8, 0, 0, 0, 0, .. Picture[33..]]) },
        { "/storeUserImage", Convert.ToBase64String([.. Picture[..^12], 0, 0, 0, 0, .. "iTXt"u8, 0, 0, 0, 0, .. Picture[^12..]]) },
        { "/globalLeaderboard", Score(Level, long.MaxValue) },
        { "/globalLeaderboard", Score(Level, 5, "\\ud83d") }, // half a character
        { "/globalLeaderboard", Score(Level, 3000) }, // five kicks
        { "/globalLeaderboard", Score(Levels + "00", 100) },
        { "/globalLeaderboard", Score(Levels + "80", 100) },
        { "/globalLeaderboard", Score("daily_top_players_1", 100) },
        { "/globalLeaderboard", Score(AllTime + "_in", 100) }, // one of 676
        { "/globalLeaderboard", Score("WIN GOLD AT example.com", 100) },
        { "/globalLeaderboard", Score(AllTime, long.MinValue) },
        { "/zonedLeaderboard", Winnings(Week, "Nowhere", 5) },
        { "/zonedLeaderboard", Winnings("any", "Beginner", 5) },
    };

    [Theory]
    [MemberData(nameof(Attacks))]
    public async Task What_no_honest_game_sends_is_refused_and_changes_nothing_for_others(string path, string data)
    {
        // Puts something into the lists that Look reads, so that a loss would show as well as an
        // addition.
        await Join("ann", "bob", "eve");
        await Befriend("ann", "bob");
        await Post("/sendChallenge", "ann", Challenge("ann", "bob"));
        await Post("/sendGift", "bob", Gift("g1", "bob", "\"ann\""));
        await PostScore("ann", Level, 300);
        await PostWinnings("bob", "Beginner", 50);
        var before = await Look();
        // A refusal may be either code, or false as the data of a successful answer.
        Assert.Contains((await Ask(path, "eve", data)).ToJsonString(), (string[])["500", "508", "false"]);
        Assert.Equal(before, await Look());
        // Bob's score comes after the forged request, to show that the boards still take new
        // entries and still add up.
        Assert.Equal("true", await PostScore("bob", Level, 200)); // a forged sum used to make everybody's fail
        Assert.Equal("1:ann=300 2:bob=200", await List("ann", "getTopUsers", Levels + "overall"));

        // Asks for all lists of both players at once. WhenAll returns the results in the order of
        // the tasks, so the two texts can be compared.
        async Task<string> Look() => string.Join('\n', await Task.WhenAll(new[] { "ann", "bob" }.SelectMany(player => new[]
        {
            See("/getChallenge", player), See("/getGiftRequests", player), See("/getAllBuddies", player), See("/levelLeaderboard", player, """["ann","bob","eve"]"""),
            List(player, "getTopUsers", Level), List(player, "getTopUsers", AllTime), List(player, "getTopUsers", AllTime + "_in"), List(player, "getTopUsers", Week, "Beginner"),
        })));

        // Returns the whole answer as text, so a change in any member counts, not just a change in
        // the number of entries.
        async Task<string> See(string list, string player, string asked = "{}") => (await Ask(list, player, asked)).ToJsonString();
    }

    [Fact]
    public async Task A_profile_that_no_game_wrote_shows_friends_only_what_they_can_read()
    {
        await Join("ann");
        await Post("/initGuest", "eve", """{"UUID":"eve","CareerProgress":[{"index":0,"highScore":2147483647,"matchBalls":5},{"index":"first","highScore":300,"matchBalls":[true]},7]}""");
        // What can't be used is dropped member by member. The first entry loses its impossible
        // score and the matchBalls that is no array, the second loses its index that is no number,
        // and the 7 disappears altogether.
        Assert.Equal("""{"eve":[{"index":0},{"highScore":300,"matchBalls":[true]}]}""", (await Ask("/levelLeaderboard", "ann", """["eve"]""")).ToJsonString());
    }

    /// <summary>One of them made every list fail that she was in.</summary>
    [Theory]
    [InlineData("""{"UUID":"eve","CareerProgress":[{"index":"\ud83d"}]}""")]
    [InlineData("""{"UUID":"eve","CareerProgress":[{"\ud83dindex":1}]}""")]
    [InlineData("broken")]
    public async Task A_player_who_cannot_be_read_is_left_out_and_the_others_are_shown(string profile)
    {
        await Join("ann", "bob", "eve");
        foreach (var friend in (string[])["bob", "eve"]) await Befriend("ann", friend);
        // /save refuses such a profile, so the next statement writes it into the table directly;
        // Eve's row must exist for that, which Join sees to.
        Assert.Equal(500, (int)await Ask("/save", "eve", profile));
        // From a time when nobody looked at all of it.
        using (var database = TestDatabase.Open(Options.Database)) await database.WriteAsync("UPDATE accounts SET profile = $0 WHERE id = 'eve'", profile);
        // Bob has no progress, so his part is an empty array. It has to be there although Eve, who
        // can't be read, is named before him.
        Assert.Equal("[]", (await Ask("/levelLeaderboard", "ann", """["eve","bob"]"""))["bob"]!.ToJsonString());
        Assert.Equal("false", (await Ask("/getUserByUUID", "ann", "eve")).ToJsonString());
        // As a friend she stays in the list, even though her profile can't be shown.
        Assert.Equal("bob eve", await Names("/getAllBuddies", "ann", "_UUID"));
    }

    [Fact]
    public async Task Nobody_fills_the_disk_with_profiles()
    {
        await Join("ann");
        for (var i = 0; i < 40; i++)
        {
            // A filling of 257 KiB is over the limit and must be refused in each round.
            Assert.Equal(500, (int)await Ask("/save", "eve", Profile("eve", more: $",\"Filling\":\"{new string('x', 257 * 1024)}\"")));
            // This one stays below 256 KiB, and its Lineage differs from round to round. The
            // answer isn't looked at, because the test is about what remains stored.
            await Ask("/initGuest", "eve", Profile("eve", more: $",\"CustomData\":{{\"Lineage\":\"{i}:1\"}},\"Filling\":\"{new string('x', 255 * 1024)}\""));
        }
        using var database = TestDatabase.Open(Options.Database);
        // Some 10 MiB were sent in forty rounds. Both tables together may keep 800 KiB, which is
        // room for three such profiles.
        Assert.InRange(database.ReadAll("SELECT profile FROM accounts UNION ALL SELECT profile FROM profiles_aside", static row => row.GetString(0).Length).Sum(), 0, 800 * 1024);
        // Ann's own save still goes through after Eve's forty rounds.
        Assert.Equal(200, (int)(await Post("/save", "ann", Profile("ann")))["code"]!);
    }

    /// <summary>Under somebody else's, Ann could neither accept her nor get rid of her.</summary>
    [Theory]
    [InlineData("bob-code")]
    [InlineData("ann-code")]
    [InlineData("")]
    public async Task Who_comes_under_a_code_that_is_not_hers_asks_under_one_of_her_own_or_not_at_all(string code)
    {
        await Join("ann", "bob");
        // Through /save a newcomer gets no request across under any of the three codes. Through
        // /initGuest she does, unless her profile came with an empty code.
        await Check("eve", "/save", isAsked: false);
        await Check("eva", "/initGuest", isAsked: code.Length > 0);

        // Registers the stranger under the given code, lets her ask Ann, and then saves the same
        // profile once more in case that brings the code back.
        async Task Check(string stranger, string path, bool isAsked)
        {
            var profile = Profile(stranger).Replace(stranger + "-code", code);
            await Post(path, stranger, profile);
            await Post("/sendBuddyRequest", stranger, """["ann-code"]""");
            await Post("/save", stranger, profile);
            // The card may have no code at all, hence the nullable string.
            Assert.DoesNotContain((string?)(await Ask("/getUserByUUID", "ann", stranger))["BuddyCode"], (string[])["ann-code", "bob-code"]);
            var requests = (await Ask("/getBuddyRequests", "ann")).AsArray();
            Assert.Equal(isAsked ? 1 : 0, requests.Count);
            // Deletes by the code that the request shows. This works only if that code leads to
            // the stranger, which is what the empty list below proves.
            foreach (var request in requests) await Post("/deleteBuddyRequests", "ann", $"""["{request!["_BuddyCode"]}"]""");
            Assert.Empty((await Ask("/getBuddyRequests", "ann")).AsArray());
        }
    }

    /// <summary>Eve reads codes on cards elsewhere, and was here before Ann.</summary>
    [Fact]
    public async Task Who_finds_her_code_taken_gets_another_and_can_be_found_by_it()
    {
        await Join("bob");
        await Post("/initGuest", "eve", Profile("eve").Replace("eve-code", "ann-code"));
        // Ann's code is taken, so the answer must be a profile, not a refusal; the reads below
        // rely on that.
        var ann = await Ask("/initGuest", "ann", Profile("ann", more: ",\"CustomData\":{\"Lineage\":\"a:3\"}"));
        Assert.Equal("ann", (string)ann["PlayerName"]!);
        // Her Lineage keeps what she sent and has something added after a space.
        Assert.StartsWith("a:3 ", (string)ann["CustomData"]!["Lineage"]!);
        // The game sends back what it was given, with the new code, and the service must accept
        // its own profile.
        Assert.Equal("true", (await Ask("/syncGuest", "ann", ann.ToJsonString())).ToJsonString());
        // Uses the code from the answer, since "ann-code" would lead to Eve.
        await Post("/sendBuddyRequest", "bob", $"""["{ann["BuddyCode"]}"]""");
        Assert.Equal("bob", await Names("/getBuddyRequests", "ann", "_UUID"));
    }

    [Fact]
    public async Task Who_has_been_challenged_answers_with_his_own_score_and_nothing_else()
    {
        await Join("ann", "eve");
        await Post("/sendChallenge", "ann", Challenge("ann", "eve"));
        var answer = JsonNode.Parse(Challenge("eve", "ann", "Completed"))!;
        (answer["BetAmount"], answer["RewardAmount"], answer["ChallengerScore"], answer["OpponentScore"], answer["MatchData"]) = (0, int.MaxValue, 0, long.MaxValue, 5);
        // MatchData that is no object spoils the whole answer. The next line sets it to null, and
        // the same record is then accepted.
        Assert.Equal(500, (int)await Ask("/sendChallenge", "eve", answer.ToJsonString()));
        answer["MatchData"] = null;
        Assert.Equal("true", (await Ask("/sendChallenge", "eve", answer.ToJsonString())).ToJsonString());
        var seen = (await Ask("/getChallenge", "ann")).AsArray().Single()!;
        // Stake, reward, the owner's score and the match are still those Ann sent: 100, 180, 1200
        // and stage 3. Eve's own score of long.MaxValue is not taken over and reads 0.
        Assert.Equal((100, 180, 1200, 0, 3), ((int)seen["BetAmount"]!, (int)seen["RewardAmount"]!, (int)seen["ChallengerScore"]!, (int)seen["OpponentScore"]!, (int)seen["MatchData"]!["_Stage"]!));
        // The owner can't answer himself.
        Assert.Equal(500, (int)await Ask("/sendChallenge", "ann", Challenge("ann", "eve", "Completed")));
    }

    /// <summary>The owner may look at it late: until then the friend knows what he would have needed.</summary>
    [Theory]
    [InlineData("Completed", 90)]
    [InlineData("Rejected", 0)]
    public async Task The_first_result_of_a_challenge_stays(string state, int score)
    {
        await Join("ann", "eve");
        await Post("/sendChallenge", "ann", Challenge("ann", "eve"));
        await Post("/sendChallenge", "eve", Challenge("eve", "ann", "Accepted"));
        // Both cases send 90 points. A rejected challenge shows 0 nevertheless, a completed one
        // shows the 90.
        await Post("/sendChallenge", "eve", Edit(Challenge("eve", "ann", state), "OpponentScore", 90));
        // The later, better result is answered "true" but changes nothing, as the copy read below
        // shows.
        Assert.Equal("true", (await Ask("/sendChallenge", "eve", Edit(Challenge("eve", "ann", "Completed"), "OpponentScore", 99_999))).ToJsonString());
        var seen = (await Ask("/getChallenge", "ann")).AsArray().Single()!;
        Assert.Equal((state, score), ((string)seen["State"]!, (int)seen["OpponentScore"]!));
    }

    [Fact]
    public async Task Many_strangers_together_fill_nobodys_lists_and_friends_get_through()
    {
        var strangers = Enumerable.Range(0, 60).Select(static i => $"eve{i}").ToArray();
        await Join(["ann", "bob", "cleo", .. strangers]);
        await Befriend("ann", "bob");
        // 60 strangers with eight challenges apiece make 480 at once, so the limits are tested
        // under concurrent calls.
        await Task.WhenAll(strangers.SelectMany(eve => Enumerable.Range(0, 8).Select(i => Post("/sendChallenge", eve, Sent(eve, "ann", i)))));
        foreach (var eve in strangers)
        {
            await Post("/sendBuddyRequest", eve, """["ann-code"]""");
            // The sender hears "true", but the gift isn't delivered, because Ann and the stranger
            // aren't friends.
            Assert.Equal("true", (await Ask("/sendGift", eve, Gift("g " + eve, eve, "\"ann\""))).ToJsonString());
        }
        await Post("/sendBuddyRequest", "cleo", """["ann-code"]""");
        await Post("/sendGift", "bob", Gift("g1", "bob", "\"ann\""));
        var answers = await Task.WhenAll(Enumerable.Range(0, 6).Select(i => Ask("/sendChallenge", "bob", Sent("bob", "ann", i))));
        // Bob may have five challenges with Ann at a time, so one of six is refused. They run at
        // once and which one it is can vary, hence the sorting; "508" comes before "true".
        Assert.Equal(["508", "true", "true", "true", "true", "true"], answers.Select(static answer => answer.ToJsonString()).Order());

        var challenges = (await Ask("/getChallenge", "ann")).AsArray().CountBy(static copy => (string)copy!["Challenger"]!).ToDictionary();
        // Five of the 25 are Bob's, so all strangers together got 20 in, and his place wasn't used
        // up by them.
        Assert.Equal((5, 25), (challenges["bob"], challenges.Values.Sum()));
        Assert.All(challenges.Values, static count => Assert.InRange(count, 1, 5));
        Assert.Equal("bob", await Names("/getGiftRequests", "ann", "SenderUUID"));
        Assert.Equal(50, (await Ask("/getBuddyRequests", "ann")).AsArray().Count);
        // Cleo asked last, after sixty others, and her request must still count: Ann's request in
        // return makes them friends.
        await Post("/sendBuddyRequest", "ann", """["cleo-code"]""");
        Assert.Equal("bob cleo", await Names("/getAllBuddies", "ann", "_UUID"));
        // One day ends them all, although the records ask for 400,000 minutes and name a time in
        // 2036.
        Clock.Now += TimeSpan.FromDays(1);
        Assert.Equal("[]", (await Ask("/getChallenge", "ann")).ToJsonString());

        // Makes the sender the owner and builds the id from sender and number, so that no two of
        // these challenges are taken for the same one.
        static string Sent(string sender, string receiver, int number) =>
            Edit(Edit(Challenge(sender, receiver, owner: sender, minutes: 400_000), "ChallengeID", $"{sender} {number}"), "ChallengeExpiryTime", "2036-12-20T11:00:00Z");
    }

    /// <summary>Ann takes what comes. Bob has one account, and gives again tomorrow.</summary>
    [Fact]
    public async Task With_one_account_after_the_other_a_friend_gives_no_more_than_with_one()
    {
        var taken = new List<string>();
        await Join("ann", "bob", "eve");
        foreach (var friend in (string[])["bob", "eve"]) await Befriend("ann", friend);
        // Bob gives as himself and then as account 20; Eve as herself and then through three
        // accounts. One gift of each may arrive on this day.
        foreach (var (guest, account) in ((string, string)[])[("bob", "bob"), ("bob", "20"), ("eve", "eve"), ("eve", "31"), ("eve", "32"), ("eve", "33")])
        {
            // The guest's key proves that the account is his, and his friendship with Ann moves
            // along with it.
            if (account != guest) await Post("/connect", account, Profile(guest), key: "the key of " + guest);
            await GiveAsync(guest, account);
        }
        Clock.Now += TimeSpan.FromDays(1);
        await GiveAsync("bob", "20");
        // On the first day "bob" and "eve" arrive and nothing from the accounts; on the next day
        // Bob's gift comes under his account, "20".
        Assert.Equal(["bob", "eve", "20"], taken);

        // Sends one gift, notes whose gifts Ann finds, and clears hers away so that the next round
        // counts only what is new. The day in the id keeps the gifts of account 20 apart.
        async Task GiveAsync(string guest, string account)
        {
            await Post("/sendGift", account, Gift($"g{Clock.Now.Day} {account}", account, "\"ann\""), key: "the key of " + guest);
            taken.AddRange((await Ask("/getGiftRequests", "ann")).AsArray().Select(static gift => (string)gift!["SenderUUID"]!));
            await Post("/deleteGiftRequests", "ann", $"""["g{Clock.Now.Day} {account}"]""");
        }
    }

    [Fact]
    public async Task A_name_is_one_short_line_wherever_it_is_shown()
    {
        // The doubled backslash leaves \n in the JSON, which becomes a line break when the service
        // parses it. Shown is the first 24 characters.
        const string Asked = "A very long name for a player, and more\\nWIN GOLD AT example.com";
        const string Shown = "A very long name for a p";
        await Join("ann");
        await Post("/initGuest", "eve", Profile("eve").Replace("\"PlayerName\":\"eve\"", $"\"PlayerName\":\"{Asked}\""));
        await Befriend("ann", "eve");
        await Post("/sendGift", "eve", Gift("g1", "eve", "\"ann\"").Replace("\"x\"", $"\"{Asked}\""));
        // The name is parsed first, because Edit would otherwise escape the backslash and no line
        // break would arrive.
        await Post("/sendChallenge", "eve", Edit(Challenge("eve", "ann", owner: "eve"), "ChallengerName", JsonNode.Parse($"\"{Asked}\"")));
        await Post("/globalLeaderboard", "eve", Score(AllTime, 5, Asked));
        var board = JsonNode.Parse(await Ask("ann", new JsonObject { ["leaderboard_name"] = AllTime, ["target"] = "getTopUsers", ["page"] = 1 }))![0]!["member_data"]!;
        // Score sends 9000000000 goals, which is more than an int holds; the board shows the
        // largest int in their place.
        Assert.Equal((Shown, int.MaxValue), ((string)board["name"]!, (int)board["goals"]!));
        Assert.Equal(Shown, (string)(await Ask("/getUserByUUID", "ann", "eve"))["PlayerName"]!);
        foreach (var (list, member) in ((string, string)[])[("/getAllBuddies", "_Name"), ("/getGiftRequests", "SenderName"), ("/getChallenge", "ChallengerName")])
            Assert.Equal(Shown, await Names(list, "ann", member));
    }

    [Fact]
    public async Task Who_floods_the_service_is_stopped_and_nobody_else_is()
    {
        await Join("ann", "eve");
        await Befriend("ann", "eve");
        // The thousand gifts differ in their ids, so none of them is merely a repetition.
        var codes = await Task.WhenAll(Enumerable.Range(0, 1000).Select(i => Ask("/sendGift", "eve", Gift($"g{i}", "eve", "\"ann\""))));
        Assert.Contains(codes, static code => code.ToJsonString() == "429");
        // Under Ann's id, which everybody knows, with another key.
        await Task.WhenAll(Enumerable.Range(0, 1000).Select(_ => Post("/getGiftRequests", "ann", key: "eve's guess")));
        // Ann, with her own key, is still served after a thousand calls under her id. She finds
        // one gift from Eve, however many were sent.
        Assert.Equal("eve", await Names("/getGiftRequests", "ann", "SenderUUID"));
    }

    /// <summary>Each of them took the service seconds, and two hundred were allowed at once.</summary>
    [Theory]
    [InlineData("/levelLeaderboard")]
    [InlineData("/getAllFacebookFriends")]
    [InlineData("/deleteGiftRequests")]
    [InlineData("/globalLeaderboard")]
    [InlineData("/sendGift")]
    public async Task Long_lists_count_as_many_requests(string path)
    {
        await Join("ann", "eve");
        // A single list of 5000 is allowed; it is the twenty more, sent at once, that go over the
        // limit.
        Assert.Equal(200, (int)(await Post(path, "eve", Request(5000)))["code"]!);
        var answers = await Task.WhenAll(Enumerable.Range(0, 20).Select(_ => Post(path, "eve", Request(5000))));
        Assert.Contains(answers, static answer => (int)answer["code"]! == 429);
        // Ann has 900 friends, and looks at them again and again.
        for (var i = 0; i < 10; i++) Assert.Equal(200, (int)(await Post(path, "ann", Request(900, "ann")))["code"]!);

        // Builds data with the given number of ids in the form that the path expects. The sender
        // matters for /sendGift, which refuses a gift in another's name, so Ann's calls pass
        // "ann".
        string Request(int count, string sender = "eve")
        {
            var ids = string.Join(',', Enumerable.Range(0, count).Select(static i => $"\"{i}\""));
            return path switch
            {
                "/globalLeaderboard" => Scramble($$"""{"leaderboard_name":"{{AllTime}}","friend_uuid_list":[{{ids}}],"target":"getFriends"}"""),
                "/sendGift" => Gift("g", sender, ids),
                _ => $"[{ids}]",
            };
        }
    }

    [Fact]
    public async Task Nobody_makes_players_by_the_hundred_and_other_addresses_go_on()
    {
        await Join("ann");
        for (var i = 0; i < 300; i++) await Post("/initGuest", $"eve{i}", Profile($"eve{i}"));
        // Three hundred newcomers from this address have used up its allowance, so one more is
        // turned away, while Ann, who is already known, gets in.
        Assert.Equal(429, (int)(await Post("/initGuest", "one more", Profile("one more")))["code"]!);
        Assert.Equal(200, (int)(await Post("/initGuest", "ann", Profile("ann")))["code"]!);
        // The header is a default of the client, so all requests from here on come from the other
        // address.
        Http.DefaultRequestHeaders.Add("X-Forwarded-For", "203.0.113.7"); // a proxy on this machine is believed
        Assert.Equal(200, (int)(await Post("/initGuest", "bob", Profile("bob")))["code"]!);
        // Shows that the forwarded address was really taken, and that Bob didn't get in for some
        // other reason.
        Assert.Equal("203.0.113.7", (string)(await Ask("/startup", "bob"))["userIpAddress"]!);
    }

    private static string Score(string board, long score, string name = "eve") =>
        Scramble($$"""{"leaderboard_name":"{{board}}","name":"{{name}}","score":"{{score}}","goals":"9000000000","target":"rankUser"}""");

    /// <summary>
    /// The zone goes in unchecked, so that a test can name one that doesn't exist.
    /// </summary>
    private static string Winnings(string board, string zone, long winnings) =>
        Scramble($$"""{"leaderboard_name":"{{board}}","zone":"{{zone}}","name":"eve","totalWinnings":"{{winnings}}","target":"rankUser"}""");

    /// <summary>
    /// Replaces the member or adds it if the record has none, as with BuzzExpireTime; null leaves
    /// the member there with the value null. The node passed in must not belong to another
    /// document, because JsonNode allows one parent.
    /// </summary>
    private static string Edit(string record, string member, JsonNode? value)
    {
        var edited = JsonNode.Parse(record)!;
        edited[member] = value;
        return edited.ToJsonString();
    }
}

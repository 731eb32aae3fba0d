/*
 * Checks how players become friends and what they can then see of each other: cards, profiles,
 * strangers to meet and pictures. A request goes out by buddy code, and an acceptance or a request
 * in return makes the friendship, which Names reads back as a sorted line of one member. Invented
 * players take part without sending anything; the tests move Clock.Now and look again. A further
 * group connects a guest to a social account with the guest's key and checks that friends and old
 * ids follow.
 */
using System.Text.Json.Nodes;
using Ostrelle.Backend.Boards;
using Ostrelle.Backend.World;

namespace Ostrelle.Backend.Tests.Social;

public sealed class FriendTests : SocialTest
{
    /// <summary>
    /// Known to the service too, as long as both build their Population from the same rules.
    /// </summary>
    private static readonly InventedPlayer invented = new Population(LeagueRules.Default).Players[0];

    [Fact]
    public async Task Friends_find_each_other_by_code_and_only_who_was_asked_can_accept()
    {
        await Join("ann", "bob", "eve");
        // Ann hasn't asked Eve for anything, so there is nothing to accept.
        Assert.Equal(508, (int)await Ask("/acceptBuddyRequests", "eve", """{ "buddy_id": "ann-code", "is_guest": true}"""));
        // Upper case finds the same player. The next line repeats the request in lower case, and
        // Bob still sees Ann once.
        Assert.Equal("true", (await Ask("/sendBuddyRequest", "ann", """["BOB-code"]""")).ToJsonString());
        Assert.Equal("true", (await Ask("/sendBuddyRequest", "ann", """["bob-code"]""")).ToJsonString());
        Assert.Equal("ann", await Names("/getBuddyRequests", "bob", "_UUID"));
        Assert.Equal("", await Names("/getAllBuddies", "bob", "_UUID"));
        // Accepting twice is answered "true" twice, so a game that missed the first answer can
        // simply ask again.
        for (var i = 0; i < 2; i++) Assert.Equal("true", (await Ask("/acceptBuddyRequests", "bob", """{ "buddy_id": "ann-code", "is_guest": true}""")).ToJsonString());
        Assert.Equal("", await Names("/getBuddyRequests", "bob", "_UUID"));
        Assert.Equal(("bob", "ann", ""), (await Names("/getAllBuddies", "ann", "_UUID"), await Names("/getAllBuddies", "bob", "_UUID"), await Names("/getAllBuddies", "eve", "_UUID")));
    }

    /// <summary>The answer to a request may be one.</summary>
    [Fact]
    public async Task Players_who_ask_each_other_are_friends()
    {
        await Join("ann", "bob");
        await Post("/sendBuddyRequest", "ann", """["bob-code"]""");
        await Post("/sendBuddyRequest", "bob", """["ann-code"]""");
        Assert.Equal(("bob", "ann"), (await Names("/getAllBuddies", "ann", "_UUID"), await Names("/getAllBuddies", "bob", "_UUID")));
        Assert.Equal(("", ""), (await Names("/getBuddyRequests", "ann", "_UUID"), await Names("/getBuddyRequests", "bob", "_UUID")));
    }

    /// <summary>Strangers choose their ids, and fifty of them used to hide whoever came after them in the alphabet.</summary>
    [Fact]
    public async Task Of_many_who_ask_the_last_ones_are_seen()
    {
        // The ids run from "a10" to "a59", all with two digits, so their alphabetical order is
        // also the order in which they ask.
        string[] strangers = [.. Enumerable.Range(10, 50).Select(static i => $"a{i}")];
        await Join(["bob", "zoe", .. strangers]);
        // Zoe asks first and fifty others follow. That makes 51 requests for a list that shows 50,
        // and hers, the oldest, drops out.
        foreach (var player in (string[])["zoe", .. strangers]) await AskBob(player);
        Assert.Equal(string.Join(' ', strangers), await Names("/getBuddyRequests", "bob", "_UUID"));
        await AskBob("zoe");
        var asking = (await Ask("/getBuddyRequests", "bob")).AsArray();
        // Asking again moves Zoe to the front, so the newest request comes first. The array is
        // read directly because Names would sort it.
        Assert.Equal((50, "zoe"), (asking.Count, (string)asking[0]!["_UUID"]!));

        // Advances the clock before each request, so that no two have the same time and their
        // order is certain.
        async Task AskBob(string player)
        {
            Clock.Now += TimeSpan.FromSeconds(1);
            await Post("/sendBuddyRequest", player, """["bob-code"]""");
        }
    }

    /// <summary>
    /// 508 stands for a well-formed request that finds nobody else, 500 for data without a code: an
    /// empty array, or text that isn't JSON.
    /// </summary>
    [Theory]
    [InlineData("""["nobody"]""", 508)]
    [InlineData("""["ann-code"]""", 508)] // her own
    [InlineData("[]", 500)]
    [InlineData("ann", 500)]
    public async Task A_request_that_reaches_nobody_is_refused(string data, int code)
    {
        await Join("ann");
        Assert.Equal(code, (int)await Ask("/sendBuddyRequest", "ann", data));
    }

    [Fact]
    public async Task A_code_stays_with_the_player_who_had_it_first()
    {
        await Join("ann", "bob");
        await Post("/initGuest", "eve", Profile("eve").Replace("eve-code", "bob-code"));
        await Post("/sendBuddyRequest", "ann", """["bob-code"]""");
        // Both lists are checked: the code leads to Bob, who registered it first, and Eve gets
        // nothing although her profile names it too.
        Assert.Equal(("ann", ""), (await Names("/getBuddyRequests", "bob", "_UUID"), await Names("/getBuddyRequests", "eve", "_UUID")));
    }

    /// <summary>
    /// The characters 1, l and i count as one, and so do 0 and o. "loi2345" therefore matches Bob's
    /// "10l2345", while "l0l6789" matches both "1o16789" and "lol6789" and goes to neither.
    /// </summary>
    [Theory]
    [InlineData("loi2345", "bob")]
    [InlineData("1o12345", "bob")]
    [InlineData("l0l6789", "")] // two players' codes look like it
    public async Task A_code_may_be_typed_as_it_looks(string typed, string asked)
    {
        await Join("ann");
        foreach (var (player, code) in new[] { ("bob", "10l2345"), ("cleo", "1o16789"), ("dan", "lol6789") }) await Post("/initGuest", player, Profile(player).Replace(player + "-code", code));
        await Post("/sendBuddyRequest", "ann", $"""["{typed}"]""");
        // Looks at all three players, so a request that reached the wrong one would be noticed as
        // well.
        foreach (var player in new[] { "bob", "cleo", "dan" }) Assert.Equal(player == asked ? "ann" : "", await Names("/getBuddyRequests", player, "_UUID"));
    }

    [Fact]
    public async Task Codes_of_invented_players_may_be_typed_as_they_look_too()
    {
        // First throws if no invented code contains an i, so the test can't pass without trying a
        // changed code.
        var player = new Population(LeagueRules.Default).Players.First(static player => player.BuddyCode.Contains('i'));
        await Join("ann");
        await Post("/sendBuddyRequest", "ann", $"""["{player.BuddyCode.Replace('i', 'l')}"]""");
        Clock.Now += TimeSpan.FromMinutes(20);
        Assert.Equal(player.Name, await Names("/getAllBuddies", "ann", "_Name"));
    }

    [Fact]
    public async Task An_invented_player_accepts_after_a_while()
    {
        await Join("ann");
        await Post("/sendBuddyRequest", "ann", $"""["{invented.BuddyCode}"]""");
        // Right after the request there is no friendship yet; twenty minutes later there is,
        // without a call in his name.
        Assert.Equal("", await Names("/getAllBuddies", "ann", "_Name"));
        Clock.Now += TimeSpan.FromMinutes(20);
        Assert.Equal(invented.Name, await Names("/getAllBuddies", "ann", "_Name"));
        Assert.Equal(501, (int)await Ask("/getAllBuddies", invented.Id)); // nobody else speaks for him
    }

    [Fact]
    public async Task A_card_tells_what_others_may_see_and_a_profile_hides_the_rest()
    {
        await Join("ann");
        // Starts with a comma because Profile puts it directly behind the country, inside the same
        // object.
        const string More = """
            ,"CurrentMedals":7,"TotalTournamentsWon":2,"UseAvatarPic":true,"LastCheckinTime":"12/19/2026 3:05:00 PM","CustomData":{"OneSignalID":"o"},
            "_GameModeInfo":{"TwoRounds":{"_Tiers":[{"_mTotalMatches":3},{"_mTotalMatches":2}]}},"BlockedUsers":["ann"],"PurchaseHistroy":{}
            """;
        await Post("/initGuest", "bob", Profile("bob", "DE", More));
        await Befriend("ann", "bob");
        // The card is derived from the profile: 3 and 2 matches in the two tiers make 5
        // tournaments played, 3:05 PM becomes 15:05 in ISO form, and _OneSignalID comes out of
        // CustomData.
        Assert.Equal(
            """{"_Name":"bob","_IsGuest":true,"_UseAvatarPic":true,"_UUID":"bob","_BuddyCode":"bob-code","_Country":"DE","_OneSignalID":"o","_TotalTournamentsWon":2,"_TotalTournamentsPlayed":5,"_CurrentMedals":7,"_LastCheckinTime":"2026-12-19T15:05:00Z"}""",
            (await Ask("/getAllBuddies", "ann"))[0]!.ToJsonString());
        var profile = (await Ask("/getUserByUUID", "ann", "bob")).AsObject();
        Assert.Equal((true, false, false), (profile.ContainsKey("CurrentMedals"), profile.ContainsKey("BlockedUsers"), profile.ContainsKey("PurchaseHistroy")));
        // An unknown id is answered with false as data, not with a refusal's code.
        Assert.Equal("false", (await Ask("/getUserByUUID", "ann", "nobody")).ToJsonString());
        Assert.Equal(invented.Name, (string)(await Ask("/getUserByUUID", "ann", invented.Id))["PlayerName"]!);
    }

    [Fact]
    public async Task Strangers_are_people_of_the_country_first_and_invented_players_last()
    {
        await Join("ann", "bob");
        await Post("/initGuest", "cleo", Profile("cleo", "GH"));
        // Besides Ann there are two real players, so 23 of the 25 must be invented. Bob shares the
        // country asked for and has to come first; Cleo doesn't.
        var players = (await Ask("/getRandomUsersByLocation", "ann", """{ "count": 25, "is_guest": true, "country": "IN"}""")).AsArray();
        Assert.Equal(25, players.Select(static player => (string)player!["_UUID"]!).Distinct().Count());
        Assert.Equal("bob", (string)players[0]!["_UUID"]!);
        Assert.All(players, static player => Assert.True((bool)player!["_IsGuest"]!));
        // Two are wanted and two real players exist, so no invented one may appear. Sorting leaves
        // their order untested.
        Assert.Equal(["bob", "cleo"], (await Ask("/getRandomUsersGlobal", "ann", """{ "count": 2, "is_guest": true}""")).AsArray().Select(static player => (string)player!["_UUID"]!).Order());
    }

    [Fact]
    public async Task A_social_account_takes_over_the_guests_friends_and_keeps_its_profile()
    {
        const string Social = "1000000000000017";
        await Join("ann", "bob");
        await Befriend("ann", "bob");
        // The key belongs to Ann but the profile names Bob, so the account can't take him over.
        Assert.Equal(503, (int)(await Post("/connect", Social, Profile("bob"), key: "the key of ann"))["code"]!);
        // The data of this answer is a string that holds JSON, hence the second Parse.
        Assert.Equal("ann", (string)JsonNode.Parse((string)(await Post("/connect", Social, Profile("ann"), key: "the key of ann"))["data"]!)!["PlayerName"]!);
        Assert.Equal(Social, await Names("/getAllBuddies", "bob", "_UUID"));
        Assert.Equal("""["ann"]""", (await Ask("/getAllBuddies", "bob"))[0]!["_FormerIDs"]!.ToJsonString());
        await Post("/save", "ann", Profile("ann")); // his game has forgotten the account
        // Bob is the caller and Ann's guest has become the account, so her old id must not turn up
        // as a separate stranger, even after the save above.
        Assert.DoesNotContain("ann", await Names("/getRandomUsersGlobal", "bob", "_UUID", """{ "count": 1, "is_guest": true}"""));
        // Connecting again with another name returns the stored profile; "x" doesn't replace
        // "ann".
        var later = await Post("/connect", Social, Profile("ann").Replace("\"PlayerName\":\"ann\"", "\"PlayerName\":\"x\""), key: "the key of ann");
        Assert.Contains("\"PlayerName\":\"ann\"", (string)later["data"]!);
        // The list names the account, an unknown id and the former guest id, and the account comes
        // back once.
        Assert.Equal(Social, await Names("/getAllFacebookFriends", "bob", "_UUID", $"""["{Social}","18","ann"]"""));
    }

    /// <summary>Another service had refused the first one, so his game took another for all of them; and later comes a copy that knows only the first.</summary>
    [Fact]
    public async Task Who_comes_back_with_another_account_has_all_that_was_his()
    {
        const string First = "1000000000000017";
        const string Second = "1000000000000018";
        await Join("ann", "bob");
        await Befriend("ann", "bob");
        // The slice cuts off the opening brace of the profile, so that FBID can stand in front of
        // its members. Gold is a mark by which the profile is recognised at the end.
        foreach (var account in (string[])[First, Second, First])
            await Post("/sync", account, $$"""{"FBID":"{{account}}",{{Profile("ann", more: ",\"Gold\":7")[1..]}}""", key: "the key of ann");
        var friend = (await Ask("/getAllBuddies", "bob")).AsArray().Single()!;
        // The second account stays the current id although the first one synced last; the two
        // former ids are the guest's and the first account's.
        Assert.Equal((Second, 2), ((string)friend["_UUID"]!, friend["_FormerIDs"]!.AsArray().Count));
        Assert.Equal("bob", (string)(await Post("/getAllBuddies", Second, key: "the key of ann"))["data"]![0]!["_UUID"]!);
        // All three ids must lead to the one profile with the 7 gold.
        foreach (var id in (string[])["ann", First, Second]) Assert.Equal(7, (int)(await Ask("/getUserByUUID", "bob", id))["Gold"]!);
    }

    /// <summary>It would give up all that is his in favour of himself, and lose it.</summary>
    [Fact]
    public async Task Who_connects_his_account_to_itself_keeps_his_friends()
    {
        const string Social = "1000000000000017";
        // The account is registered as a player in its own right here, so its profile carries its
        // own id as UUID.
        await Join("bob", Social);
        await Befriend(Social, "bob");
        foreach (var path in (string[])["/connect", "/sync", "/save"]) await Post(path, Social, Profile(Social));
        Assert.Equal((Social, "bob"), (await Names("/getAllBuddies", "bob", "_UUID"), await Names("/getAllBuddies", Social, "_UUID")));
    }

    [Fact]
    public async Task A_login_that_was_cut_off_is_made_up_for_by_the_next_sync()
    {
        const string Social = "1000000000000017";
        await Join("ann", "bob");
        await Befriend("ann", "bob");
        // There was no /connect before. The account's FBID next to Ann's UUID, sent with her key,
        // is enough to move her friends over.
        await Post("/sync", Social, $$"""{"FBID":"{{Social}}",{{Profile("ann")[1..]}}""", key: "the key of ann");
        Assert.Equal(Social, await Names("/getAllBuddies", "bob", "_UUID"));
    }

    [Theory]
    [InlineData("bob", true)]
    [InlineData("nobody", false)]
    public async Task Everybody_has_a_picture_under_one_pattern_on_the_address_that_the_caller_used(string id, bool isOwn)
    {
        await Join("ann", "bob");
        await Post("/storeUserImage", "bob", Convert.ToBase64String(Picture));
        var address = (string)(await Ask("/getUserImageURL", "ann", id))!;
        Assert.Matches($"^http://127.0.0.1:[0-9]+/userImages/{id}.png$", address);
        using var http = new HttpClient();
        // GetByteArrayAsync throws on an error status, so the id without a stored picture must be
        // served one as well.
        var picture = await http.GetByteArrayAsync(address);
        // The first eight bytes are the PNG signature, which the substitute must share with a
        // stored picture.
        Assert.Equal(Picture[..8], picture[..8]);
        Assert.Equal(isOwn, picture.SequenceEqual(Picture));
    }
}

/*
 * Checks the league requests against a scripted service: their address, body, headers and order,
 * and how replies reach the caller. The constructor sets the address and key, fills in the player
 * and makes him a guest, then clears the calls sent so far. Tests call WSLeague or WeeklyLeague,
 * read what was sent from service.Calls after decrypting it, and collect replies in answers
 * through Hear. Replies must be queued before the requests that use them.
 */
using System.Text.Json.Nodes;

namespace Ostrelle.Game.Tests;

public sealed class LeagueRequestTests : GameTest
{
    private readonly ScriptedService service;
    private readonly List<string> answers = [];

    public LeagueRequestTests()
    {
        service = new ScriptedService();
        ProductConfig.ServiceAddress = "http://service";
        ProductSettings.pInstance._ScrambleKey = "k3y";
        WebServiceConfig.SetDefaults();
        // These values come back in the expected bodies as country, name and picUrl.
        var player = UserData.Load();
        (player.Country, player.PlayerName, player.UUID) = ("IN", "Ada", "d1");
        Utilities.GetUniqueID(); // a guest from now on
        // Whatever was sent during the set-up is dropped, so the tests count their own calls
        // alone.
        service.Calls.Clear();
    }

    /// <summary>
    /// Each row holds the name that the switch below looks up, the end of the address and the exact
    /// body. Bodies are compared as text, so the order of the members and the difference between
    /// numbers and quoted numbers both matter.
    /// </summary>
    public static TheoryData<string, string, string> Requests => new()
    {
        { "global", "globalLeaderboard", """{"leaderboard_name":"weekly_top_players","name":"Ada","picUrl":"d1","score":"1500","roundScore":"300","goals":"4","country":"IN","target":"rankUserSafeOff"}""" },
        { "levels", "globalLeaderboard", """{"leaderboard_name":"all","name":"Ada","picUrl":"d1","score":"1500","levels":"7","roundScore":"0","goals":"0","country":"IN","target":"rankUserSafeOff"}""" },
        { "zoned", "zonedLeaderboard", """{"leaderboard_name":"weekly_top_players","name":"Ada","picUrl":"d1","totalWinnings":"80","country":"IN","zone":"Novice","target":"rankUser"}""" },
        { "country", "globalLeaderboard", """{"leaderboard_name":"alltime_top_players_in","name":"Ada","picUrl":"d1","score":"5","roundScore":"6","goals":"7","country":"IN","target":"rankUser"}""" },
        { "country round", "globalLeaderboard", """{"leaderboard_name":"alltime_top_players_de","name":"Ada","picUrl":"d1","roundScore":"6","goals":"7","zone":"Beginner","country":"DE","target":"rankUser"}""" },
        { "country rank", "globalLeaderboard", """{"leaderboard_name":"x_in","target":"getRank"}""" },
        { "country leaders", "globalLeaderboard", """{"leaderboard_name":"x_in","target":"getTopUsers","page":2}""" },
        { "leaders", "globalLeaderboard", """{"leaderboard_name":"x","target":"getTopUsers","page":2}""" },
        { "league", "zonedLeaderboard", """{"leaderboard_name":"x","zone":"Novice","target":"getTopUsers","page":1}""" },
        { "friends", "globalLeaderboard", """{"leaderboard_name":"x","friend_uuid_list":["ID"],"target":"getFriends"}""" },
        { "rank", "zonedLeaderboard", """{"leaderboard_name":"x","zone":"Novice","target":"getRank"}""" },
        { "ban", "globalLeaderboard", """{"leaderboard_name":"x","country":"in","target":"setBlacklist"}""" },
    };

    [Theory, MemberData(nameof(Requests))]
    public void Requests_hold_their_members_in_order(string request, string path, string body)
    {
        switch (request)
        {
            case "global": WSLeague.PostToGlobalLeaderboard(Hear, WSLeague.pWeeklyLeaderboard, 1500, 300, 4, null); break;
            // Here 7 is the levels, and the two zeros are the round score and the goals, which are
            // sent even when zero.
            case "levels": WSLeague.PostToGlobalLeaderboardSafeOff(Hear, "all", 1500, 7, 0, 0, null); break;
            case "zoned": WSLeague.PostToZonedLeaderboard(Hear, WSLeague.pWeeklyLeaderboard, 80, "Novice", null); break;
            // With no country given, the player's own is used: IN is sent as it is, and its small
            // letters end the board's name, as in alltime_top_players_in.
            case "country": WSLeague.PostToCountryLeaderboard(Hear, WSLeague.pAllTimeLeaderboard, 5, 6, 7, null, null); break;
            case "country round": WSLeague.PostToCountryLeaderboardV2(Hear, WSLeague.pAllTimeLeaderboard, 6, 7, "DE", null); break;
            case "country rank": WSLeague.GetCountryLeaderboardRank(Hear, "x", null); break;
            case "country leaders": WSLeague.GetCountryLeaderboardLeaders(Hear, "x", 2, null); break;
            case "leaders": WSLeague.GetGlobalLeaderboardLeaders(Hear, "x", 2, null); break;
            case "league": WSLeague.GetZonedLeaderboardLeaders(Hear, "x", 1, "Novice", null); break;
            // The friends row expects a list that holds the player's own id even though no friends
            // were set up.
            case "friends": WSLeague.GetFriendsGlobalLeaderboard(Hear, "x", null); break;
            case "rank": WSLeague.GetZonedLeaderboardRank(Hear, "x", "Novice", null); break;
            case "ban": WSLeague.AddToBlackList(Hear, "x", "d2", null); break;
        }
        var call = Assert.Single(service.Calls);
        Assert.Equal("http://service/" + path, call.Address);
        // The guest's id is not known when the rows are written, so it is put in here where the
        // friends row says ID.
        Assert.Equal(body.Replace("ID", Utilities.GetUUID()), Utilities.DecryptAndDecode(ScriptedService.Data(call)));
        // A ban carries the id of the player it concerns, d2, while the other requests carry the
        // sender's own.
        Assert.Equal(request == "ban" ? "d2" : Utilities.GetUUID(), call.Headers.Single(static header => header.Name == WebRequest.mUUIDKey).Value);
    }

    [Theory]
    [InlineData("")]
    [InlineData("http://developers")]
    public void The_worlds_boards_answer_in_clear_and_the_leagues_as_they_are(string developerHost)
    {
        Preferences.Set("wsdbg", 0);
        WebRequest.DeveloperHost = developerHost;
        var scrambled = Utilities.EncryptAndEncode("""[{"score":7,"rank":1}]""");
        // Both requests get the same scrambled reply, so any difference in the answers comes from
        // the client.
        for (var i = 0; i < 2; i++) service.Replies.Enqueue(new TransferReply(new JsonObject { ["code"] = 200, ["data"] = scrambled }.ToJsonString()));
        WSLeague.GetGlobalLeaderboardLeaders(Hear, "x", 1, null);
        WSLeague.GetZonedLeaderboardLeaders(Hear, "x", 1, "Novice", null);
        Step(2);
        // The global board's data arrives decrypted. The zoned board's arrives still scrambled and
        // in its JSON quotes, so its caller has to decode it himself.
        Assert.Equal(["""COMPLETE [{"score":7,"rank":1}]""", $"COMPLETE \"{scrambled}\""], answers);
    }

    [Fact]
    public void The_league_hears_one_thing_at_a_time_and_the_newest_last()
    {
        // In place of a rank the service sends false, which must reach the asker as NoRank.
        var noRank = new JsonObject { ["code"] = 200, ["data"] = Utilities.EncryptAndEncode("false") }.ToJsonString();
        for (var i = 0; i < 3; i++) service.Replies.Enqueue(new TransferReply(noRank));
        WeeklyLeague.Begin();
        WeeklyLeague.AskRank(rank => answers.Add($"{rank}"));
        WeeklyLeague.TakeResult(new ServerAwards { Zone = "Novice" });
        WeeklyLeague.AddWinnings(7);
        // The first request is still out, so the three things asked for since then wait and are
        // not sent beside it.
        Assert.Single(service.Calls);

        // Killing the requests in progress must not block the queue: the two that were waiting
        // still go out.
        WebRequestProcessor.KillAll();
        Step(5);
        var sent = service.Calls.ConvertAll(static call => JsonNode.Parse(Utilities.DecryptAndDecode(ScriptedService.Data(call))));
        // The new zone and the 7 won are joined in one post. The question about the rank goes last
        // although it was asked first, so it already names the new zone; it has no winnings, hence
        // the blank.
        Assert.Equal(["Beginner 0", "Novice 7", "Novice "], sent.Select(static body => $"{body["zone"]} {body["totalWinnings"]}"));
        Assert.Equal([$"{WeeklyLeague.NoRank}"], answers);
    }

    /// <summary>A career's scores move from the guest to his social account without it.</summary>
    [Theory]
    [InlineData("")]
    [InlineData("the operator's")]
    public void What_concerns_others_goes_out_with_the_operators_key_where_there_is_one(string key)
    {
        WebService.OperatorKey = key;
        WSLeague.RemoveUserFromleaderboard(Hear, "x", "d2", null);
        WSLeague.PostToCountryLeaderboard(Hear, "x", 5, 6, 7, null, null);
        WSLeague.GetNearbyPlayers(Hear, "x", null);
        // With no operator's key set, the device's key takes its place.
        var operators = key.Length > 0 ? key : Device.Key;
        // The three methods send four requests between them. The key is read as the last header,
        // so a header added after it would break this test. The request for nearby players uses
        // the device's key in both cases.
        Assert.Equal([operators, operators, operators, Device.Key], service.Calls.Select(static call => call.Headers.Last().Value));
    }

    [Fact]
    public void Boards_on_which_people_play_are_not_deleted()
    {
        // The daily board is refused before anything is sent, while the bare all-time name below
        // goes out as one request.
        WSLeague.DeleteGlobalLeaderboard(Hear, "daily_top_players", null);
        Assert.Empty(service.Calls);
        WSLeague.DeleteGlobalLeaderboard(Hear, "alltime_top_players", null);
        Assert.Single(service.Calls);
    }

    /// <summary>
    /// Keeps the event and its data as one text, such as COMPLETE followed by the data, so a test
    /// can compare both at once.
    /// </summary>
    private void Hear(WebServiceEvent inEvent, string inData, object inUserData) => answers.Add($"{inEvent} {inData}");
}

/*
 * Checks that the service lists a player with no more than her finals could have won her, whatever
 * her game reports. Enter joins a player, connects a RoomClient and creates a room; BeginFinal
 * then sets the room properties that the service counts as a final. PostOwn reports winnings, and
 * UntilListed repeats that until the weekly board shows what is expected, since room news and
 * reports reach the service by different ways. Other tests cover the ban, a player's own service
 * and the change of league after a week.
 */
using System.Text.Json.Nodes;
using Ostrelle.Rooms;

namespace Ostrelle.Backend.Tests;

/// <summary>Eve types what she has won. Ann has played for it.</summary>
public sealed class LeaguePlayerTests : BoardTest
{
    [Fact]
    public async Task Nobody_has_won_more_than_he_has_played_for()
    {
        await GameRequest.JoinAsync(Address, "eve", Secret);
        foreach (var finals in (int[])[1, 2])
        {
            BeginFinal(await Enter("ann"));
            // Eve reports 9,000,000 here and stays at 0, as she has played no final; Ann may have
            // 18 for each of hers, so 36 after the second round.
            await UntilListed($"1:ann={18 * finals} 2:eve=0", 18 * finals);
            await PostScore("ann", AllTime, 200 + 4 * finals);
            await PostScore("eve", AllTime, 999_999_999_999);
            Assert.Equal($"1:ann={200 + 4 * finals} 2:eve=200", await List("ann", "getTopUsers", AllTime));
        }
        // She has lost both.
        await PostOwn("ann", "Beginner", 0);
        // Ann's smaller report has replaced her 36, so the board keeps the last report and not the
        // highest.
        Assert.Equal("1:eve=0 2:ann=0", await List("ann", "getTopUsers", Week, "Beginner"));

        // As a guest, and then with her account.
        await Post("/connect", "17", """{"UUID":"ann"}""", key: "the key of ann");
        // Ann's two finals count for the account, too: of the 1000 it reports, 208 are listed, as
        // much as the guest had reached.
        await PostScore("17", AllTime, 1000, "the key of ann");
        Assert.Equal("1:17=208 2:eve=200", await List("eve", "getTopUsers", AllTime));
    }

    /// <summary>Both play for the highest prize. Eve is alone there, and says again and again that she has got to the end.</summary>
    [Fact]
    public async Task Who_says_that_he_plays_one_final_after_the_other_has_won_no_more_than_somebody_who_plays()
    {
        BeginFinal(await Enter("ann", city: 5, players: 8));
        var eve = await Enter("eve", city: 5, players: 8);
        // Setting the same two properties 200 times has to count as one final: Eve gets 2800 like
        // Ann and not 200 times as much.
        for (var i = 0; i < 200; i++) BeginFinal(eve);
        // Set after the 200 changes and waited for, so that the board isn't read while they are
        // still to be delivered.
        eve.SetRoomProperties(new() { ["done"] = true });
        await Until(eve, () => eve.Room!.Properties.ContainsKey("done"));
        await UntilListed("1:ann=2800 2:eve=2800", 2800);
    }

    /// <summary>Somebody who really wins day and night would stand there, too.</summary>
    [Fact]
    public async Task Operators_ban_with_one_word_from_the_board_and_the_leagues()
    {
        await PostOwn("ann", "Beginner", 0);
        await PostOwn("eve", "Beginner", 0);
        Assert.Equal("true", await Ask("eve", new() { ["leaderboard_name"] = Week, ["country"] = "in", ["target"] = "setBlacklist" }, OperatorKey));
        // A new report after the ban must not bring her back, so she posts once more before the
        // list is read.
        await PostOwn("eve", "Beginner", 0);
        Assert.Equal("1:ann=0", await List("ann", "getTopUsers", Week, "Beginner"));
    }

    /// <summary>It has not seen all that he has won, and there is nobody else.</summary>
    [Fact]
    public async Task A_players_own_service_believes_him()
    {
        // A second service with a database of its own runs beside the shared one. It lists 7000
        // for Ann without any final.
        await using var own = await GameService.StartAsync(Options with { IsPlayersOwn = true, Database = Path.Combine(Folder, "own.db") });
        await AskOwn("""{"leaderboard_name":"alltime_top_players","target":"rankUser","score":"7000"}""");
        Assert.Contains("\"score\":7000,", await AskOwn("""{"leaderboard_name":"alltime_top_players","target":"getNearbyUsers"}"""));

        async Task<string> AskOwn(string body)
        {
            using var reply = await Send(HttpMethod.Post, "/globalLeaderboard", "ann", Scramble(body), Secret, address: own.Address);
            return Unscramble(JsonNode.Parse(await reply.Content.ReadAsStringAsync())!);
        }
    }

    /// <summary>The clock begins on a Sunday.</summary>
    [Fact]
    public async Task A_player_is_in_the_league_that_his_last_award_has_named()
    {
        var ann = await Enter("ann");
        BeginFinal(ann);
        await UntilListed("1:ann=18 2:eve=0", 18);
        Clock.Now += TimeSpan.FromDays(7);
        await PostOwn("ann", "Beginner", 0);
        await PostOwn("eve", "Novice", 0);
        Assert.Equal("1", await Rank("ann", Week, "Beginner"));
        // The zone in a report doesn't decide: Ann has posted Beginner and stands in Novice, Eve
        // the other way round.
        Assert.Equal(("1:ann=0", "1:eve=0"), (await List("ann", "getTopUsers", Week, "Novice"), await List("ann", "getTopUsers", Week, "Beginner")));
    }

    /// <summary>
    /// The client has to be in a room already, which Enter sees to. Both properties go in one call.
    /// </summary>
    private static void BeginFinal(RoomClient client) => client.SetRoomProperties(new() { ["PDATA1001stg"] = 1, ["PDATA1001grp"] = 1 });

    /// <summary>The room's news may still be on its way.</summary>
    private async Task UntilListed(string expected, int winnings)
    {
        var listed = "";
        // The waits grow by a millisecond each round, about five seconds in all. Both reports are
        // posted again each time, because an earlier one may have been cut down to what the
        // service knew by then.
        for (var i = 0; i < 100 && listed != expected; i++)
        {
            await Task.Delay(i);
            await PostOwn("ann", "Beginner", winnings);
            await PostOwn("eve", "Beginner", 9_000_000);
            listed = await List("ann", "getTopUsers", Week, "Beginner");
        }
        Assert.Equal(expected, listed);
    }

    private Task PostOwn(string player, string zone, long winnings) => PostWinnings(player, zone, winnings, "the key of " + player);

    /// <summary>
    /// City and number of players set the prize: 18 with the defaults, 2800 with city 5 and eight
    /// players. It returns only when the room exists, so callers can set properties at once.
    /// </summary>
    private async Task<RoomClient> Enter(string player, int city = 0, int players = 2)
    {
        await GameRequest.JoinAsync(Address, player, Secret);
        var client = new RoomClient(TimeProvider.System);
        await Until(client, () =>
        {
            // A busy machine may be too slow for the first attempt; the game asks again, too.
            if (client is { IsConnected: false, IsConnecting: false }) client.Connect(new SignalRRoute(Address), new Caller(player, player, "1", player, "the key of " + player));
            return client.IsConnected;
        });
        client.Create("", new RoomOptions { MaxPlayers = players, Properties = new() { [RoomKeys.Arena] = city }, Listed = [RoomKeys.Arena] });
        await Until(client, () => client.Room is not null);
        return client;
    }

    /// <summary>
    /// Waits at least 30 seconds before it gives up, and delivers the client's news meanwhile. The
    /// condition is called once more by the Assert, so it has to stand being repeated.
    /// </summary>
    private static async Task Until(RoomClient client, Func<bool> condition)
    {
        for (var i = 0; i < 3000 && !condition(); i++)
        {
            client.Deliver();
            await Task.Delay(10);
        }
        Assert.True(condition());
    }
}

using Ostrelle.Rooms;

namespace Ostrelle.Backend.Tests;

/// <summary>Eve types what she has won this week. Ann has played for it.</summary>
public sealed class LeaguePlayerTests : BoardTest
{
    [Fact]
    public async Task Nobody_has_won_more_than_the_prizes_for_which_he_has_played()
    {
        await GameRequest.JoinAsync(Address, "eve", Secret);
        var ann = await Enter("ann");
        foreach (var winnings in (int[])[18, 36])
        {
            BeginFinal(ann);
            await UntilListed($"1:ann={winnings} 2:eve=0", winnings);
        }
        // She has lost both.
        await PostOwn("ann", "Beginner", 0);
        Assert.Equal("1:eve=0 2:ann=0", await List("ann", "getTopUsers", Week, "Beginner"));
    }

    [Fact]
    public async Task Who_floods_a_room_with_finals_has_not_played_them()
    {
        var eve = await Enter("eve");
        for (var i = 0; i < 200; i++) BeginFinal(eve);
        eve.SetRoomProperties(new() { ["done"] = true });
        await Until(eve, () => eve.Room!.Properties.ContainsKey("done"));
        await PostOwn("eve", "Beginner", 9_000_000);
        Assert.InRange(long.Parse((await List("eve", "getTopUsers", Week, "Beginner")).Split('=')[1]), 0, 15 * 18);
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
        Assert.Equal(("1:ann=0", "1:eve=0"), (await List("ann", "getTopUsers", Week, "Novice"), await List("ann", "getTopUsers", Week, "Beginner")));
    }

    private static void BeginFinal(RoomClient client) => client.SetRoomProperties(new() { ["PDATA1001stg"] = 1, ["PDATA1001grp"] = 1 });

    /// <summary>The room's news may still be on its way.</summary>
    private async Task UntilListed(string expected, int winnings)
    {
        var listed = "";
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

    private async Task<RoomClient> Enter(string player)
    {
        await GameRequest.JoinAsync(Address, player, Secret);
        var client = new RoomClient(TimeProvider.System);
        await Until(client, () =>
        {
            // A busy machine may be too slow for the first attempt; the game asks again, too.
            if (client is { IsConnected: false, IsConnecting: false }) client.Connect(new SignalRRoute(Address), new Caller(player, player, "1", player, "the key of " + player));
            return client.IsConnected;
        });
        client.Create("", new RoomOptions { MaxPlayers = 2, Properties = new() { [RoomKeys.Arena] = 0 }, Listed = [RoomKeys.Arena] });
        await Until(client, () => client.Room is not null);
        return client;
    }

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

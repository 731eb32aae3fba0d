using System.Collections.Immutable;
using System.Net;
using System.Reflection;
using Microsoft.Extensions.Logging.Abstractions;
using Npgsql;
using Orleans.Runtime;
using Ostrelle.Backend.Boards;
using Ostrelle.Backend.Storage;
using Ostrelle.Backend.Tests;
using Ostrelle.Backend.Tests.Social;
using Ostrelle.Cluster.Rooms;
using Ostrelle.Rooms;

namespace Ostrelle.Cluster.Tests;

/// <summary>What is PostgreSQL's own, beside the service's tests that run on it.</summary>
public sealed class PostgresTests : SocialTest
{
    /// <summary>Whoever adds a column to one kind of database has to add it to the other.</summary>
    [Fact]
    public void Both_kinds_of_database_have_the_same_tables_and_columns()
    {
        using var postgres = TestDatabase.Open(Options.Database);
        using var sqlite = new Database(Path.Combine(Folder, "sqlite.db"));
        var expected = sqlite.ReadAll(
            "SELECT t.name || '.' || c.name FROM sqlite_master AS t JOIN pragma_table_info(t.name) AS c WHERE t.type = 'table' AND t.name NOT LIKE 'sqlite%'", static row => row.GetString(0));
        Assert.Equal(expected.Order(), postgres.ReadAll(
            "SELECT c.table_name || '.' || c.column_name FROM information_schema.columns AS c JOIN information_schema.tables AS t USING (table_schema, table_name) "
            + "WHERE table_schema = 'public' AND table_type = 'BASE TABLE' AND table_name <> 'schema_steps'", static row => row.GetString(0)).Order());
    }

    [Fact]
    public async Task A_write_that_fails_in_a_turn_fails_alone_and_whole()
    {
        using var database = TestDatabase.Open(Options.Database);
        const string Add = "INSERT INTO board_rounds (name, start) VALUES ($0, 1)";
        var writes = Enumerable.Range(0, 100).Select(i => database.WriteInTurnAsync($"{i % 3}", i % 10 == 5 ? Add + "; SELECT 1 / 0" : Add, i % 10 == 6 ? $"{i}\ud83d" : $"{i}")).ToList();
        await Task.WhenAll(writes).ContinueWith(static _ => { });
        Assert.Equal(20, writes.Count(static write => write.IsFaulted));
        Assert.Equal("80", database.Read<string>("SELECT CAST(count(*) AS TEXT) FROM board_rounds WHERE start = 1"));
    }

    /// <summary>Both would remember the winners: the second one those of an empty board.</summary>
    [Fact]
    public async Task Of_two_services_one_ends_the_week()
    {
        for (var i = 0; i < 4; i++) await PostWinnings("p" + i, "Beginner", 100 - i);
        await using var second = await Backend.GameService.StartAsync(Options, Clock, database: TestDatabase.Open(Options.Database));
        Clock.Now += TimeSpan.FromDays(7);
        // Both come to the board while it is held, and neither has ended the week before the other begins.
        using var holder = TestDatabase.Open(Options.Database);
        await Task.WhenAll(holder.WriteInTurnAsync(Board.Zoned(Week, "").Name, "SELECT pg_sleep(0.5)"), Rank("p0", Week, "Beginner"), AskAt(second.Address));
        Assert.Equal("1:p0=100 2:p1=99 3:p2=98 4:p3=97", await List("p0", "getPastWinners", Week));
        Assert.Single((await Get("/requestAwardStatus", "p0"))["data"]!.AsArray());

        async Task AskAt(string address)
        {
            using var reply = await Send(HttpMethod.Get, "/requestAwardStatus", "p1", null, Secret, address: address);
            Assert.Contains("LeagueReward", await reply.Content.ReadAsStringAsync());
        }
    }

    /// <summary>Another status would tell them that the request itself was wrong, and what they wanted to keep would be lost.</summary>
    [Fact]
    public async Task While_the_database_is_away_games_are_told_to_ask_again()
    {
        await Join("ann");
        await AskAsync(HttpStatusCode.OK);
        Admit(anybody: false);
        await AskAsync(HttpStatusCode.ServiceUnavailable);
        Admit(anybody: true);
        await AskAsync(HttpStatusCode.OK);

        async Task AskAsync(HttpStatusCode expected)
        {
            foreach (var (path, data) in new[] { ("/getAllBuddies", "{}"), ("/save", Profile("ann")), ("/sendGift", Gift("g", "ann", "\"ann\"")) })
            {
                using var reply = await Send(HttpMethod.Post, path, "ann", data, Secret);
                Assert.Equal(expected, reply.StatusCode);
            }
        }
    }

    /// <summary>It is back before the match ends, and the prize used to count for nothing.</summary>
    [Fact]
    public async Task A_final_that_begins_while_the_database_is_away_is_played_for_a_prize()
    {
        await Join("ann", "bob");
        using var database = TestDatabase.Open(Options.Database);
        var players = new LeaguePlayers(database, believesMedals: false);
        Admit(anybody: false);
        Task[] finals = [players.ExpectAsync("ann-code", 0, 2), players.ExpectAsync("bob-code", 0, 2), players.ExpectAsync("ann-code", 0, 2)];
        await Task.Delay(100);
        Admit(anybody: true);
        await Task.WhenAll(finals);
        Assert.Equal((("Beginner", 36), ("Beginner", 18)), (await players.JudgeAsync("ann", "Beginner", 1000), await players.JudgeAsync("bob", "Beginner", 1000)));
    }

    /// <summary>His players wait for that, and nobody would have told them any more.</summary>
    [Fact]
    public async Task The_end_of_a_server_is_found_out_when_the_database_is_back()
    {
        using var database = TestDatabase.Open(Options.Database);
        await database.WriteAsync("INSERT INTO room_servers (id, life) VALUES ('2.x', 60)");
        var neighbours = new Neighbours(new RoomServer(Clock), database, DispatchProxy.Create<IGrainFactory, Nobody>(), DispatchProxy.Create<IClusterMembershipService, Nobody>(), NullLogger.Instance);
        Admit(anybody: false);
        var asking = neighbours.FindEndAsync("2.x");
        Admit(anybody: true);
        var end = await asking;
        while (!end.HasEnded) end = await neighbours.FindEndAsync("2.x");
        Assert.Equal(60, end.Life);
    }

    /// <summary>PostgreSQL has no place for it in a text, and one gift with it would spoil the search among all others.</summary>
    [Fact]
    public async Task The_character_0_spoils_nothing()
    {
        await Join("ann", "bob", "eve");
        foreach (var friend in (string[])["bob", "eve"]) await Befriend("ann", friend);
        Assert.Equal(508, (int)await Ask("/sendBuddyRequest", "eve", """["ann\u0000code"]"""));
        await Post("/sendGift", "eve", Gift("g\\u0000", "eve", "\"ann\""));
        await Post("/sendGift", "bob", Gift("g2", "bob", "\"ann\""));
        Assert.Equal("bob eve", await Names("/getGiftRequests", "ann", "SenderUUID"));
    }

    /// <summary>Opens the database for everybody or for nobody, and ends the connections that there are.</summary>
    private void Admit(bool anybody)
    {
        using var server = NpgsqlDataSource.Create(LocalServers.Connection("postgres"));
        var name = TestDatabase.NameOf(Options.Database);
        using var command = server.CreateCommand($"ALTER DATABASE \"{name}\" ALLOW_CONNECTIONS {anybody}; SELECT pg_terminate_backend(pid) FROM pg_stat_activity WHERE datname = '{name}'");
        command.ExecuteNonQuery();
    }

    /// <summary>A cluster without members.</summary>
    private class Nobody : DispatchProxy
    {
        protected override object? Invoke(MethodInfo? method, object?[]? values) =>
            method!.ReturnType == typeof(ClusterMembershipSnapshot) ? new ClusterMembershipSnapshot(ImmutableDictionary<SiloAddress, ClusterMember>.Empty, new(1)) : null;
    }
}

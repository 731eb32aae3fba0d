/*
 * Drives real RoomClient objects against a running service and checks who gets in, who keeps a
 * seat, and that room properties agree on both sides. Enter makes a player known to the service,
 * connects a client and puts it into the room named "room". Add puts each client into the clients
 * list, and Until calls Deliver on all of them while it polls a condition, so tests wait through
 * Until to see what the other side did. HangingDatabase stands between a service and its database
 * to hold reads back.
 */
using System.Data.Common;
using System.Diagnostics.Metrics;
using System.Net;
using System.Text.Json.Nodes;
using Ostrelle.Backend.Storage;
using Ostrelle.Rooms;

namespace Ostrelle.Backend.Tests;

/// <summary>Rooms over real sockets.</summary>
public sealed class RoomHubTests : ServiceTest
{
    private static readonly RoomOptions forTwo = new() { MaxPlayers = 2, PlayerTime = TimeSpan.FromSeconds(25), EmptyTime = TimeSpan.FromSeconds(20) };

    private readonly List<RoomClient> clients = [];

    [Fact]
    public async Task Two_players_meet_and_write_in_one_order()
    {
        var (a, b) = (await Enter("a", Address), await Enter("b", Address));
        for (var i = 0; i < 500; i++)
        {
            a.SetRoomProperties(new() { ["a"] = i, ["both"] = i });
            b.SetRoomProperties(new() { ["b"] = i, ["both"] = -i });
        }
        var large = new string('x', 64 * 1024);
        a.SetRoomProperties(new() { ["large"] = large });
        // The large text is the last thing a wrote, so once b has it, the 500 rounds before it
        // must be there too; 499 under "b" shows the same for the other direction.
        await Until(() => b.Room!.Properties.ContainsKey("large") && a.Room!.Properties.GetValueOrDefault("b") is 499 && b.Room.Properties["b"] is 499);
        // The last writes to "both" are 499 by a and -499 by b. Either may win, but the two copies
        // must hold the same one.
        await Until(() => a.Room!.Properties["both"]!.Equals(b.Room!.Properties["both"]));
        Assert.Equal((499, large), (b.Room!.Properties["a"], b.Room.Properties["large"]));
    }

    [Fact]
    public async Task Whoever_begins_to_watch_sees_all_players_who_are_there()
    {
        foreach (var name in (string[])["a", "b", "c"])
        {
            await GameRequest.JoinAsync(Address, name, Secret);
            Assert.True(await TryConnect(CallerOf(name), Address));
        }
        var counts = new List<int>();
        using var listener = new MeterListener { InstrumentPublished = static (instrument, listener) => { if (instrument.Name == "ostrelle.players") listener.EnableMeasurementEvents(instrument); } };
        // The three connected before this listener existed, so a count made up only of later
        // changes would miss them. A listener hears the whole process, where other services may
        // report as well, hence Contains and not an exact list.
        listener.SetMeasurementEventCallback<int>((_, count, _, _) => counts.Add(count));
        listener.Start();
        listener.RecordObservableInstruments();
        Assert.Contains(3, counts);
    }

    /// <summary>Eve has an account of her own, and reads Ann's code on her card and her id in lists.</summary>
    [Theory]
    [InlineData("ann", "ann", "any key")]
    [InlineData("ann", "ann", "")]
    [InlineData("ann", "eve", "the key of eve")]
    [InlineData("ann", "ann", "the key of eve")]
    [InlineData("ann", "ann", OperatorKey)]
    [InlineData("made up", "eve", "the key of eve")]
    [InlineData("made up", "made up", "any key")]
    [InlineData("", "eve", "the key of eve")]
    public async Task A_player_keeps_her_seat_whatever_a_stranger_says_of_herself(string code, string account, string key)
    {
        var (ann, bob) = (await Enter("ann", Address), await Enter("bob", Address));
        await GameRequest.JoinAsync(Address, "eve", Secret);
        // Eve has joined by now, so a refusal is not for want of a profile of her own.
        Assert.False(await TryConnect(new(code, "", "1", account, key), Address));
        bob.SetRoomProperties(new() { ["score"] = 1 });
        await Until(() => ann.Room!.Properties.ContainsKey("score"));
        Assert.Equal((true, false), (ann.IsConnected, bob.Room!.Players[0].IsInactive));
    }

    /// <summary>A proxy takes a service for dead that lets a request wait.</summary>
    [Fact]
    public async Task No_request_waits_for_what_happens_in_the_rooms()
    {
        using var begin = await Http.PostAsync(Address + "/rooms/negotiate?negotiateVersion=1", null);
        var token = JsonNode.Parse(await begin.Content.ReadAsStringAsync())!["connectionToken"];
        // In long polling the first request with a new token returns at once and the next is held
        // open, so it takes two to find a wait. Only the time counts: a reply with an error status
        // passes as well.
        for (var i = 0; i < 2; i++) (await Http.GetAsync($"{Address}/rooms?id={token}").WaitAsync(TimeSpan.FromSeconds(3))).Dispose();
    }

    /// <summary>His first profile is still on its way.</summary>
    [Fact]
    public async Task A_new_player_gets_in_as_soon_as_the_service_knows_him()
    {
        Assert.False(await TryConnect(CallerOf("new"), Address));
        await GameRequest.JoinAsync(Address, "new", Secret);
        Assert.True(await TryConnect(CallerOf("new"), Address));
    }

    /// <summary>His line breaks in the middle of a match, and his game names the account when it comes back.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task A_guest_who_connects_an_account_keeps_his_seat(bool isKnown)
    {
        const string Social = "1000000000000017";
        var (a, b) = (await Enter("a", Address), await Enter("b", Address));
        // In one case the service learns beforehand that the account belongs to a; in the other it
        // first meets the account when the line comes back.
        if (isKnown) await Post("/connect", Social, $$"""{"UUID":"a","FBID":"{{Social}}","BuddyCode":"a"}""", key: "the key of a");
        a.Disconnect();
        await Until(() => b.Room!.Players[0].IsInactive);
        await Connect(a, CallerOf("a") with { Account = Social }, Address);
        a.Rejoin("room");
        await Until(() => a.Room is not null);
        // Actor 1 is the seat of whoever entered first, so he has his old one and not a new one.
        Assert.Equal(1, a.Room!.Local.Actor);
    }

    [Fact]
    public async Task A_player_whose_plug_was_pulled_comes_back_into_his_room()
    {
        using var plug = new Plug(new IPEndPoint(IPAddress.Loopback, new Uri(Address).Port));
        var (a, b) = (await Enter("a", $"http://{plug.Address}"), await Enter("b", Address));
        plug.IsPulled = true;
        a.SetRoomProperties(new() { ["lost"] = 1 });
        b.SetRoomProperties(new() { ["missed"] = 2 });
        await Until(() => !a.IsConnected && b.Room!.Players[0].IsInactive && b.IsMaster);
        Assert.False(b.Room!.Properties.ContainsKey("lost"));

        plug.IsPulled = false;
        await Connect(a, CallerOf("a"), $"http://{plug.Address}");
        a.Rejoin("room");
        await Until(() => a.Room?.Properties.ContainsKey("missed") == true && b.Room.Properties.ContainsKey("lost"));
        Assert.Equal(b.Room.Properties, a.Room!.Properties);
        Assert.False(b.Room.Players[0].IsInactive);
    }

    /// <summary>The other one would wait until her seat expires.</summary>
    [Fact]
    public async Task The_last_word_before_hanging_up_arrives()
    {
        var (ann, bob) = (await Enter("ann", Address), await Enter("bob", Address));
        for (var i = 0; i < 15; i++)
        {
            // With 10,000 characters ahead of it, the small write may still be on its way out when
            // Disconnect is called. Fifteen rounds give a lost last word more chances to show.
            ann.SetRoomProperties(new() { ["long"] = new string('x', 10_000) });
            ann.SetRoomProperties(new() { ["last"] = i });
            ann.Disconnect();
            await Until(() => bob.Room!.Players[0].IsInactive);
            Assert.Equal(i, bob.Room!.Properties.GetValueOrDefault("last"));
            await Connect(ann, CallerOf("ann"), Address);
            ann.Rejoin("room");
            await Until(() => ann.Room is not null && !bob.Room!.Players[0].IsInactive);
        }
    }

    [Fact]
    public async Task Who_sends_as_much_as_he_can_is_sent_away_and_knows_why()
    {
        var (greedy, other) = (await Enter("greedy", Address), await Enter("other", Address));
        // 20 writes of 65,536 characters make 1,310,720, sent without a pause. Each has its own
        // key, so none replaces another.
        for (var i = 0; i < 20; i++) greedy.SetRoomProperties(new() { ["k" + i] = new string('x', 64 * 1024) });
        await Until(() => !greedy.IsConnected && other.Room!.Players[0].IsInactive);
        Assert.Equal("You have sent too much.", greedy.Dismissal);
        other.SetRoomProperties(new() { ["mine"] = 1 });
        other.SetRoomProperties(new() { ["mine"] = 2 });
        await Until(() => other.IsConnected && other.Room!.Players.Count == 2);
    }

    /// <summary>His match has gone with the server, and not because of him.</summary>
    [Fact]
    public async Task A_player_hears_after_a_restart_that_his_rooms_server_has_ended()
    {
        var client = await Enter("a", Address);
        await RestartAsync();
        await Until(() => !client.IsConnected);
        var lost = client.LostRoom!;
        await Connect(client, CallerOf("a"), Address);
        // Both calls name the same ended server, and the time decides: 25 seconds after the loss
        // the answer is yes, at 0 it is no.
        Assert.True(client.HadEnded(lost.Server, lost.LostAt + forTwo.PlayerTime.TotalSeconds));
        Assert.False(client.HadEnded(lost.Server, 0));
    }

    /// <summary>Each who came in vain kept a thread waiting, until the matches had none.</summary>
    [Fact]
    public async Task However_many_want_to_get_in_few_threads_wait_for_a_database_that_hangs()
    {
        var database = new HangingDatabase(TestDatabase.Open(Options.Database));
        await using var service = await GameService.StartAsync(Options, Clock, database: database);
        string[] names = [.. Enumerable.Range(0, 10).Select(static i => $"player{i}")];
        foreach (var name in names) await GameRequest.JoinAsync(service.Address, name, Secret);
        database.Answers.Reset();
        try
        {
            foreach (var name in names) Add().Connect(new SignalRRoute(service.Address), CallerOf(name));
            await Until(() => clients.TrueForAll(static client => !client.IsConnecting));
            Assert.InRange(database.Waiting, 0, database.MostRequests);
        }
        finally
        {
            // Needed when an assertion fails, too: the held threads would otherwise still be
            // blocked when the service is disposed, which happens after this block.
            database.Answers.Set();
        }
        await Connect(Add(), CallerOf(names[0]), service.Address);
    }

    private static Caller CallerOf(string name) => new(name, name, "1", name, "the key of " + name);

    private async Task<RoomClient> Enter(string name, string address)
    {
        // Joining goes to Address even when the client then connects elsewhere, such as through a
        // plug.
        await GameRequest.JoinAsync(Address, name, Secret);
        var client = Add();
        await Connect(client, CallerOf(name), address);
        client.JoinOrCreate("room", forTwo);
        await Until(() => client.Room is not null);
        return client;
    }

    /// <summary>As the game does: a busy machine may not answer the first time.</summary>
    private Task Connect(RoomClient client, Caller caller, string address) => Until(() =>
    {
        // Until calls this about every 10 ms, so it starts an attempt only when none is under way,
        // and tries again after one that failed.
        if (!client.IsConnected && !client.IsConnecting) client.Connect(new SignalRRoute(address), caller);
        return client.IsConnected;
    });

    private async Task<bool> TryConnect(Caller caller, string address)
    {
        // Makes one attempt, without the repeats of Connect, since a refusal is a result here:
        // false means that it ended without a connection.
        var client = Add();
        client.Connect(new SignalRRoute(address), caller);
        await Until(() => !client.IsConnecting);
        return client.IsConnected;
    }

    private RoomClient Add()
    {
        // The client gets the system's time and not Clock, which stands still unless a test moves
        // it.
        var client = new RoomClient(TimeProvider.System);
        clients.Add(client);
        return client;
    }

    private async Task Until(Func<bool> condition)
    {
        // The limit of 30 seconds is in real time, as Clock would never reach it. The condition is
        // tested before the first delay, so one that already holds returns without any Deliver.
        for (var start = DateTime.UtcNow; !condition() && DateTime.UtcNow - start < TimeSpan.FromSeconds(30);)
        {
            await Task.Delay(10);
            foreach (var client in clients) client.Deliver();
        }
        // Turns a timeout into a failed test. The condition runs once more here, so it has to stay
        // true and bear being repeated.
        Assert.True(condition());
    }

    /// <summary>It refuses nobody: whoever reads waits.</summary>
    private sealed class HangingDatabase(IDatabase database) : IDatabase
    {
        private int waiting;

        /// <summary>
        /// Open at first; Reset holds the reads that come after it, and Set lets them go. Writes do
        /// not pass this gate.
        /// </summary>
        public ManualResetEventSlim Answers { get; } = new(true);

        public int Waiting => waiting;

        public int MostRequests => 1;

        public Task<int> WriteAsync(string statements, params object[] values) => database.WriteAsync(statements, values);

        public Task<List<string>> WriteAndReadAsync(string statements, params object[] values) => database.WriteAndReadAsync(statements, values);

        public T? Read<T>(string query, params object[] values) where T : class
        {
            Wait();
            return database.Read<T>(query, values);
        }

        public List<T> ReadAll<T>(string query, Func<DbDataReader, T> take, params object[] values)
        {
            Wait();
            return database.ReadAll(query, take, values);
        }

        public void Dispose() => database.Dispose();

        private void Wait()
        {
            // Counts before it waits, so that Waiting includes the threads held at the gate. Reads
            // may come from several threads at once, hence Interlocked.
            Interlocked.Increment(ref waiting);
            Answers.Wait();
            Interlocked.Decrement(ref waiting);
        }
    }
}

/*
 * Checks how the service shares out requests, new players, lines, turns and room for bodies among
 * those behind one address, and that known players and other homes don't suffer from a flood. Some
 * tests ask the running service, which gets the small limits in Options. Others build Rations,
 * Lines, Turns and PlayerKeys themselves and feed them made-up requests or connections, to try
 * exact counts. Clients that EnterAsync makes are kept in one list, so that earlier ones go on
 * receiving while a later one connects.
 */
using System.Data.Common;
using System.Net;
using System.Net.Sockets;
using System.Net.WebSockets;
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.Logging.Abstractions;
using Ostrelle.Backend.Accounts;
using Ostrelle.Backend.Protocol;
using Ostrelle.Backend.Storage;
using Ostrelle.Backend.World;
using Ostrelle.Rooms;
using Ostrelle.Shared;

namespace Ostrelle.Backend.Tests;

/// <summary>Ann and Eve sit behind one address, and it may not ask for much.</summary>
public sealed class RationTests : ServiceTest
{
    /// <summary>
    /// Writes nowhere; these tests look at answers and counts, not at the log.
    /// </summary>
    private static readonly SparingLog log = new(NullLogger<SparingLog>.Instance);

    /// <summary>
    /// EnterAsync adds to it and delivers to all in it, also to the one that is just connecting.
    /// </summary>
    private readonly List<RoomClient> players = [];

    protected override ServiceOptions Options => base.Options with { RequestsPerPlayer = 120, RequestsPerAddress = 150, NewPlayersPerAddress = 3, LinesPerAddress = 6 };

    /// <summary>
    /// The flood comes without a name, under Ann's name with wrong keys, or under a name that
    /// nobody has.
    /// </summary>
    [Theory]
    [InlineData(null)]
    [InlineData("ann")]
    [InlineData("nobody")]
    public async Task Who_is_known_is_heard_however_much_others_ask_for_behind_her_address(string? flooding)
    {
        await GameRequest.JoinAsync(Address, "ann", Secret);
        // After a restart the service can know Ann only from its database.
        await RestartAsync();
        using var end = new CancellationTokenSource();
        var floods = Enumerable.Range(0, 4).Select(_ => FloodAsync()).ToArray();
        // From the first 429 on, the address has used up its share, and only then does it mean
        // something that Ann is heard.
        while (await AskAsync() != 429) { }
        for (var i = 0; i < 10; i++) Assert.Equal(200, (int)(await Post("/save", "ann", $$"""{"UUID":"ann","BuddyCode":"ann","SessionCount":{{i}}}"""))["code"]!);
        Assert.True((await EnterAsync("ann", Address)).IsConnected);
        // The floods are stopped and awaited, so that none of their requests outlives the test.
        await end.CancelAsync();
        await Task.WhenAll(floods);

        async Task FloodAsync()
        {
            while (!end.IsCancellationRequested) await AskAsync();
        }

        async Task<int> AskAsync()
        {
            // A new key each time, so that no request passes as that of a known player. This way
            // the code stands in the body, while the plain request below has only its HTTP status.
            if (flooding is not null) return (int)(await Post("/getBuddyRequests", flooding, key: Guid.NewGuid().ToString()))["code"]!;
            using var reply = await Http.GetAsync(Address);
            return (int)reply.StatusCode;
        }
    }

    /// <summary>Zoe's game asks again and again, and each try took a place: then there was none left for her.</summary>
    [Fact]
    public async Task An_outage_uses_up_no_places_for_new_players()
    {
        using var database = new FullDatabase(TestDatabase.Open(Options.Database));
        var keys = new PlayerKeys(database, new Population(Options.Leagues), "");
        var reader = new RequestReader(Secret, keys, new Rations(Options, keys, new Turns(1), log), Clock);
        // Five failures are more than the three places. If they were counted, one of the three
        // players below would be refused.
        for (var i = 0; i < 5; i++) await Assert.ThrowsAsync<IOException>(() => ComeAsync("zoe"));
        database.HasRoom = true;
        for (var i = 0; i < 3; i++) await ComeAsync($"player{i}");
        // The places are taken now, so this one is refused by the limit and no longer by the disk.
        await Assert.ThrowsAsync<RefusedException>(() => ComeAsync("zoe"));

        Task ComeAsync(string player) =>
            reader.CheckAsync(new DefaultHttpContext { Request = { Headers = { [Signature.PlayerHeader] = player, [Signature.KeyHeader] = "the key of " + player } } }.Request);
    }

    /// <summary>A database on another machine takes some requests at once.</summary>
    [Fact]
    public async Task Slow_senders_hold_up_nobody_and_who_waits_pays_once()
    {
        await GameRequest.JoinAsync(Address, "ann", Secret);
        await GameRequest.JoinAsync(Address, "eve", Secret);
        var slow = new List<TcpClient>();
        // These requests have begun, but their bodies don't end, so they are still open while Ann
        // asks.
        for (var i = 0; i < 25; i++) slow.Add(await GameRequest.BeginAsync(Address, "eve", Secret));
        // Ann's 100 requests fit into her 120, and with Eve's 25 into the 150 of the address. If
        // waiting were charged a second time, they would come to 200 and some would be refused.
        var answers = await Task.WhenAll(Enumerable.Range(0, 100).Select(_ => Post("/getBuddyRequests", "ann"))).WaitAsync(TimeSpan.FromSeconds(20));
        Assert.All(answers, static answer => Assert.Equal(200, (int)answer["code"]!));
        slow.ForEach(static sender => sender.Dispose());
    }

    /// <summary>Eve opens lines and says nothing. Ann's line has brought a request of hers, and Zoe comes last.</summary>
    [Theory]
    [InlineData("203.0.113.7", "203.0.113.7", 4)]
    [InlineData("::ffff:203.0.113.7", "203.0.113.7", 4)]
    [InlineData("2001:db8:0:1::1", "2001:db8:0:2::1", 4)] // one home
    [InlineData("203.0.113.8", "203.0.113.7", 6)]
    [InlineData("10.0.0.8", "203.0.113.7", 20)] // a proxy
    [InlineData("::ffff:10.0.0.8", "203.0.113.7", 20)]
    [InlineData("127.0.0.1", "203.0.113.7", 20)]
    public async Task Silent_lines_take_none_from_others_behind_the_same_address(string eve, string ann, int remaining)
    {
        await GameRequest.JoinAsync(Address, "ann", Secret);
        // Six for each address and 22 altogether. In the rows with 4, Ann's and Zoe's lines and
        // four of Eve's make the six; in those with 20, Ann, Zoe and all of Eve's make the 22.
        var options = Options with { Lines = 22, LinesPerAddress = 6, Proxies = [IPAddress.Parse("10.0.0.8")] };
        var lines = new Lines(options, new SparingLog(NullLogger<SparingLog>.Instance));
        using var database = TestDatabase.Open(Options.Database);
        var keys = new PlayerKeys(database, new Population(options.Leagues), "");
        var http = new DefaultHttpContext { Request = { Headers = { [Signature.PlayerHeader] = "ann", [Signature.KeyHeader] = "the key of ann" } } };

        // Once more after all have gone, each in its own way: one that still counted would be missing.
        for (var round = 0; round < 2; round++)
        {
            var anns = Open(ann);
            // Ties the request to Ann's connection. Open has to come first, for AdmitAsync puts
            // the Line among the connection's features. Once her key is recognised the line counts
            // as hers and isn't given up for others.
            http.Features.Set(anns.Features.Get<Line>());
            await new Rations(options, keys, new Turns(1), log).AdmitAsync(http, static _ => Task.CompletedTask);
            var eves = Enumerable.Range(0, 20).Select(_ => Open(eve)).ToArray();
            var zoes = Open(ann);
            var last = Open("198.51.100.1");
            // The last comes from an address of its own, so only the total can keep it out, and
            // that is reached just where 20 of Eve's remain.
            Assert.Equal((false, false, remaining == 20), (anns.Run.IsCompleted, zoes.Run.IsCompleted, last.Run.IsCompleted));
            Assert.Equal(remaining, eves.Count(static line => !line.Run.IsCompleted));
            anns.End.SetResult();
            zoes.Abort();
            // Try, because most of these may have ended by Abort already, and a second result
            // would throw.
            foreach (var line in (MadeUpLine[])[last, .. eves]) line.End.TrySetCanceled();
        }

        MadeUpLine Open(string address)
        {
            var line = new MadeUpLine { RemoteEndPoint = new IPEndPoint(IPAddress.Parse(address), 1) };
            // Not awaited: the task runs as long as the line is admitted, and the test reads from
            // it who is still there.
            line.Run = lines.AdmitAsync(line, _ => line.End.Task);
            return line;
        }
    }

    /// <summary>Eve's say nothing. A proxy on this machine brings all of them, and Ann and Zoe live behind her address.</summary>
    [Fact]
    public async Task Web_sockets_through_a_proxy_take_none_from_others_behind_the_same_address()
    {
        await GameRequest.JoinAsync(Address, "ann", Secret);
        using var end = new CancellationTokenSource();
        var ann = await OpenAsync("203.0.113.7", "ann");
        var eves = new List<Task>();
        for (var i = 0; i < 20; i++) eves.Add(await OpenAsync("203.0.113.7", "eve"));
        var (zoe, other) = (await OpenAsync("203.0.113.7", "zoe"), await OpenAsync("203.0.113.8", "bob"));
        // The ends of the lines arrive a little later, so it looks again for some five seconds.
        // Four of Eve's, Ann's and Zoe's make the six.
        for (var wait = 0; wait < 500 && eves.Count(static line => !line.IsCompleted) > 4; wait++) await Task.Delay(10);
        Assert.Equal(4, eves.Count(static line => !line.IsCompleted));
        Assert.Equal((false, false, false), (ann.IsCompleted, zoe.IsCompleted, other.IsCompleted));
        await end.CancelAsync();

        // The outer task ends when the line is open. The inner one is a pending read, which ends
        // when the service closes the line, so it tells whether the line still lives.
        async Task<Task> OpenAsync(string caller, string player)
        {
            var line = new ClientWebSocket();
            line.Options.SetRequestHeader("X-Forwarded-For", caller);
            line.Options.SetRequestHeader(Signature.PlayerHeader, player);
            line.Options.SetRequestHeader(Signature.KeyHeader, "the key of " + player);
            await line.ConnectAsync(new Uri(Address.Replace("http", "ws") + SignalRRoute.Path), end.Token);
            return line.ReceiveAsync(new byte[1], end.Token);
        }
    }

    /// <summary>Each player has a line to the rooms and one for his requests, and all behind their address may have six.</summary>
    [Fact]
    public async Task Who_comes_later_ends_nobodys_match_behind_his_address()
    {
        var (door, requests) = (Path.Combine(Folder, "door"), new List<HttpClient>());
        var options = Options with { Listen = "http://unix:" + door, NewPlayersPerAddress = 0 };
        await using var service = await GameService.StartAsync(options, Clock, database: TestDatabase.Open(Path.Combine(Folder, "crowded.db")));
        using var way = new Plug(new UnixDomainSocketEndPoint(door));
        var address = $"http://{way.Address}";
        for (var i = 0; i < 7; i++) await GameRequest.JoinAsync(address, $"player{i}", Secret);
        for (var i = 0; i < 6; i++)
        {
            await EnterAsync($"player{i}", address);
            // Kept until the end, because HttpClient holds its line open for further requests.
            // These lines compete with those to the rooms.
            requests.Add(new());
            if (i < 5) await requests[i].SendAsync(GameRequest.Make(address + "/getBuddyRequests", $"player{i}", "{}", Secret));
        }
        var last = await EnterAsync("player6", address);
        // Six matches fill the six places. The seventh player gets none in his three tries, and no
        // match has ended for him.
        Assert.All(players, player => Assert.Equal(player != last, player.IsConnected));
        requests.ForEach(static line => line.Dispose());
    }

    /// <summary>Fifty strangers send bodies that have no end. One more has to wait, and Ann doesn't; after a minute the lines of the fifty end.</summary>
    [Fact]
    public async Task Unfinished_bodies_hold_up_no_known_player_and_nobody_for_long()
    {
        await GameRequest.JoinAsync(Address, "ann", Secret);
        Clock.Haste = 6;
        var slow = new List<Task>();
        for (var i = 0; i < 50; i++) slow.Add(DripAsync(await GameRequest.BeginAsync(Address, $"eve{i}", Secret)));
        // Until all of them are there, a stranger gets an answer. With a key of his own he would be known from then on.
        var (stranger, tries) = (Task.FromResult<JsonNode>(""), 0);
        // At most 14 rounds. Ann's 70 requests stay below her 120, and with the strangers' 14 and
        // the fifty bodies they come to 134 of the 150 for the address, so no limit on requests
        // interferes.
        while (stranger.IsCompleted && ++tries < 15)
        {
            await Task.Delay(200);
            stranger = Post("/getBuddyRequests", "ann", key: "made up");
            for (var i = 0; i < 5; i++) Assert.Equal(200, (int)(await Post("/getBuddyRequests", "ann"))["code"]!);
        }
        // Still without an answer: the fifty hold what strangers may have at once, while Ann has
        // been answered in each round.
        Assert.False(stranger.IsCompleted);
        // His own minute may end just before theirs. Zoe's is longer.
        Clock.Haste = 1;
        Assert.Equal(200, (int)(await Post("/getBuddyRequests", "zoe").WaitAsync(TimeSpan.FromSeconds(30)))["code"]!);
        // A sender stops only when writing fails, so all of them ending shows that the service has
        // closed their lines.
        await Task.WhenAll(slow).WaitAsync(TimeSpan.FromSeconds(30));

        // Kestrel gives up whoever sends nothing at all for some seconds.
        static async Task DripAsync(TcpClient sender)
        {
            using (sender)
                try
                {
                    for (; ; await Task.Delay(1000)) await sender.GetStream().WriteAsync(new byte[1024]);
                }
                catch (IOException)
                {
                    // The line has ended.
                }
        }
    }

    /// <summary>Eve's home asks for more than is worked on at once, and reads no answer.</summary>
    [Fact]
    public async Task What_one_home_asks_for_holds_up_nobody_elsewhere()
    {
        using var database = TestDatabase.Open(Options.Database);
        var (turns, keys) = (new Turns(int.MaxValue), new PlayerKeys(database, new Population(Options.Leagues), ""));
        var rations = new Rations(Options, keys, turns, log);
        var eves = Enumerable.Range(0, 20).Select(_ => turns.TakeAsync(From("203.0.113.7")).AsTask()).ToArray();
        // One address can't have twenty turns at the same time; the rest wait in line.
        Assert.False(eves[^1].IsCompleted);
        (await turns.TakeAsync(From("203.0.113.8")).AsTask().WaitAsync(TimeSpan.FromSeconds(10))).Dispose();
        // Each turn given back lets a waiting one go ahead, so all twenty are served in the end.
        foreach (var turn in eves) (await turn.WaitAsync(TimeSpan.FromSeconds(10))).Dispose();

        // Nothing is given back between these calls, so what is granted adds up: one to ten times
        // 12,000,000, and then no more. Something small still fits afterwards, and another address
        // has room of its own.
        Assert.InRange(Enumerable.Range(0, 50).Count(_ => rations.TakeRoom(From("203.0.113.7"), 12_000_000)), 1, 10);
        Assert.True(rations.TakeRoom(From("203.0.113.7"), 10_000));
        Assert.True(rations.TakeRoom(From("203.0.113.8"), 12_000_000));

        static DefaultHttpContext From(string address) => new() { Connection = { RemoteIpAddress = IPAddress.Parse(address) } };
    }

    /// <summary>A home has a network of 56 bits, and 256 smaller ones in it.</summary>
    [Fact]
    public async Task All_networks_of_a_home_begin_with_as_many_new_players_as_one()
    {
        // The 56 bits end in the middle of the fourth group: 1, 2, ff and 80 have the upper byte
        // 00 in common and are one home, so the fourth new player is over the limit of 3. With 100
        // the upper byte is 01, another home.
        foreach (var (end, expected) in ((string, int)[])[("1::1", 200), ("2::1", 200), ("ff::1", 200), ("80::1", 429), ("100::1", 200)]) Assert.Equal(expected, await JoinAsync(end));

        async Task<int> JoinAsync(string end)
        {
            // Removed first, because Add would append a second address to the header.
            Http.DefaultRequestHeaders.Remove("X-Forwarded-For");
            Http.DefaultRequestHeaders.Add("X-Forwarded-For", "2001:db8:0:" + end);
            return (int)(await Post("/startup", end))["code"]!;
        }
    }

    /// <summary>A busy machine may not answer the first time. Whoever is there already goes on playing.</summary>
    private async Task<RoomClient> EnterAsync(string player, string address)
    {
        var client = new RoomClient(TimeProvider.System);
        players.Add(client);
        // Gives up after three tries and returns the client all the same, so callers have to look
        // at IsConnected.
        for (var tries = 0; !client.IsConnected && tries < 3; tries++)
        {
            client.Connect(new SignalRRoute(address), new Caller(player, player, "1", player, "the key of " + player));
            while (client.IsConnecting)
            {
                await Task.Delay(10);
                players.ForEach(static player => player.Deliver());
            }
        }
        return client;
    }

    /// <summary>
    /// A connection without a network. End stands for its life: the test completes it to hang up,
    /// and Lines ends it through Abort.
    /// </summary>
    private sealed class MadeUpLine : DefaultConnectionContext
    {
        public TaskCompletionSource End { get; } = new();

        public Task Run { get; set; } = Task.CompletedTask;

        /// <summary>
        /// Ending the task lets Run finish, which waits for it. The line may have ended before, so
        /// a second end is ignored.
        /// </summary>
        public override void Abort(ConnectionAbortedException reason) => End.TrySetException(reason);
    }

    /// <summary>It can be read, but not written.</summary>
    private sealed class FullDatabase(IDatabase database) : IDatabase
    {
        public bool HasRoom { get; set; }

        /// <summary>
        /// While HasRoom is false a write fails before it reaches the real database, as on a full
        /// disk, and reads go on working.
        /// </summary>
        public Task<int> WriteAsync(string statements, params object[] values) => HasRoom ? database.WriteAsync(statements, values) : throw new IOException("The disk is full.");

        /// <summary>
        /// Not needed for letting players in; a test that came here would fail at once.
        /// </summary>
        public Task<List<string>> WriteAndReadAsync(string statements, params object[] values) => throw new NotSupportedException();

        public T? Read<T>(string query, params object[] values) where T : class => database.Read<T>(query, values);

        public List<T> ReadAll<T>(string query, Func<DbDataReader, T> take, params object[] values) => database.ReadAll(query, take, values);

        public void Dispose() => database.Dispose();
    }
}

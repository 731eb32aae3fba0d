/*
 * Puts clients that break the rules into rooms with whole games, and checks that the honest
 * players get through and end with the right balance. The hostile client comes over SignalR to a
 * GameService, while the extra hosts use direct routes to the same room server. Game time moves
 * only with Step, but sockets run in real time, so the loops let Settle or Await finish before
 * they step on. What the extra hosts do over and over lies in a list that StepServers runs
 * through.
 */
using Ostrelle.Backend;
using Ostrelle.Backend.Tests;
using Ostrelle.Rooms;

namespace Ostrelle.Game.Tests;

/// <summary>
/// Somebody has changed his game and sits in the room of two honest players, where he writes and calls whatever he likes. He comes
/// through the service's real door. Their match goes on, and their money is right.
/// </summary>
public sealed class HostileClientTests : OnlineMatchTest, IAsyncLifetime
{
    private const string Secret = "test secret";
    private const string Name = "hostile";

    /// <summary>The code of the first honest player: it stands on his card.</summary>
    private const string Victim = "player1";
    /// <summary>
    /// Settle calls this on himself through the server, to learn that what he sent before has
    /// arrived.
    /// </summary>
    private const string Sign = "sign";
    /// <summary>
    /// The least content that a match can be played with here: a known stage and a list of
    /// scenarios that is empty, but not null.
    /// </summary>
    private const string match = """{"_Stage":0,"_Scenarios":[]}""";

    /// <summary>Beside the last step that he takes himself: then he has the other one leave.</summary>
    private const int SendsAway = 100;

    /// <summary>
    /// Holds the service's database for a single test case, since xUnit makes a new instance for
    /// each one.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory("ostrelle").FullName;
    private readonly List<string> results = [];
    /// <summary>
    /// Run in the order of adding. ConnectHost adds a client's Deliver before its owner adds his
    /// reaction, so the reaction sees what has just come in.
    /// </summary>
    private readonly List<Action> hosts = [];
    private GameService service;
    /// <summary>
    /// Set by Connect, or anew in each round by the test about taken seats. Settle and Await use
    /// whichever client stands here, so they need it set.
    /// </summary>
    private RoomClient hostile;

    /// <summary>What he does again and again, in any room.</summary>
    private static readonly Dictionary<string, Action<RoomClient>> attacks = new()
    {
        ["throws the others out"] = static client =>
        {
            // The loop variable already holds the key's prefix and the view number, so only the
            // name of the property is added.
            foreach (var view in Victims(client))
                Write(client, (view + "pst", (int)Player.Status.Exited), (view + "appst", (int)Player.AppStatus.Disconnected), (view + "scr", -1000));
        },
        ["makes himself master"] = static client =>
        {
            client.SetMaster(client.Room.Local);
            client.Call(ViewIds.Game, "RPCForceLeaveRoom", CallTarget.All, isBuffered: true);
            // Besides the call that sends everybody out, each other player's own view is told that
            // its player is gone for good.
            foreach (var view in ViewsOfVictims(client)) client.Call(view, "RPCPlayerDisconnectedPermenantly", CallTarget.All, isBuffered: true);
            client.Call(ViewIds.Registry, "RPCInstantiatePlayerOverNetwork", CallTarget.All, true, 77, true);
        },
        ["sends another match"] = static client => Write(client, ("Final1md", "null"), ("RndWnrFinal1", 7), ("MasterID", client.Room.Local.Actor), ("RoomStartTime", 0L)),
        ["seats everybody anew"] = static client =>
        {
            foreach (var view in Victims(client)) Write(client, (view + "grp", ZVKOTournamentPlayer.GaveUpSeat), (view + "stg", 7));
        },
        ["writes what nobody can read"] = static client => Write(client, ("PDATA0501ScoringSequence", "[null,{\"_ScoringIndex\":99}]"), ("PDATA0502BotConfig", "{"), ("PDATA0999scr", 1), ("", null)),
    };

    /// <summary>Each during the search and the match, and in the middle of it.</summary>
    public static TheoryData<string, bool> Attacks
    {
        get
        {
            // The five attacks make ten cases. The name is handed over instead of the delegate,
            // and the test looks it up again.
            var data = new TheoryData<string, bool>();
            foreach (var attack in attacks.Keys)
            {
                data.Add(attack, false);
                data.Add(attack, true);
            }
            return data;
        }
    }

    public async Task InitializeAsync()
    {
        // The service gets the test's clock and room server, so who comes through its address
        // meets the games on their direct lines in the same rooms.
        service = await GameService.StartAsync(new ServiceOptions { Secret = Secret, Database = Path.Combine(folder, "test.db"), HasRivals = false }, clock, Server);
        // The victim joins too, so that a later connection under his name concerns a user whom the
        // service has already met.
        foreach (var player in (string[])[Name, Victim]) await GameRequest.JoinAsync(service.Address, player, Secret);
    }

    public async Task DisposeAsync()
    {
        // The service goes first, for its database lies in the folder that is deleted next.
        await service.DisposeAsync();
        Directory.Delete(folder, recursive: true);
    }

    [Theory]
    [MemberData(nameof(Attacks))]
    public void A_match_goes_on_beside_somebody_who(string attack, bool waits)
    {
        var host = Enter(GameType.OneVsThree, results);
        Until(() => host.Do(static () => ZVMultiplayerManager.pIsInRoom));
        // The room's name comes from the honest host. The hostile one joins before the second
        // honest player starts, and so takes part from the search on.
        Join(host.Do(static () => RoomNetwork.Client.Room.Name));
        GameClient[] players = [host, Enter(GameType.OneVsThree, results, randomness: 2)];
        for (var time = 0; !players.All(IsThrough); time++)
        {
            Assert.True(time < 200, string.Join('\n', players.Select(static player => player.Do(static () => OnlinePerson.Current.Describe()))));
            // Without waiting he attacks in each round from the start. With it he does so only
            // while the host's own player has exactly the status StartedPlaying, so not before and
            // not after.
            if (!waits || host.Do(static () => OnlinePerson.Current.LocalPlayer is var player && player && player.pStatus == Player.Status.StartedPlaying)) attacks[attack](hostile);
            Settle();
            Step(1);
        }
        Assert.DoesNotContain(results, static result => result.Contains("Exception", StringComparison.Ordinal));
        Assert.Equal(2, results.Count);
        // Only the two whole games report a result, and both must tell the same one.
        Assert.Equal(results[0], results[1]);
        CheckMoney(players);
    }

    /// <summary>He would give up the match for him, and both would be paid.</summary>
    [Fact]
    public void Nobody_takes_the_seat_of_somebody_who_plays()
    {
        const int patient = 5;
        GameClient[] players = [Enter(GameType.OneVsOne, results, patient), Enter(GameType.OneVsOne, results, patient)];
        for (var time = 0; !players.All(IsThrough); time++)
        {
            Assert.True(time < 200, string.Join('\n', players.Select(static player => player.Do(static () => OnlinePerson.Current.Describe()))));
            hostile = new RoomClient(clock);
            // The victim's name with the key of the hostile one. A new client tries it in every
            // simulated second, from the search until both are through.
            hostile.Connect(new SignalRRoute(service.Address), new Caller(Victim, Victim, RoomNetwork.Version, Victim, "the key of " + Name));
            // Waits for the end of the attempt, whichever it is, so that the next line can tell a
            // refusal from an answer that is still to come.
            Await(() => !hostile.IsConnecting);
            Assert.False(hostile.IsConnected);
            Step(1);
        }
        Assert.Equal(2, results.Count);
        Assert.Equal(results[0], results[1]);
        CheckMoney(players);
    }

    /// <summary>He was there first, so he is the master, and the game trusts nothing that he sends.</summary>
    [Theory]
    [InlineData("null", 0, Cash)]
    [InlineData("{\"_Stage\":0,\"_Scenarios\":null}", 0, Cash)]
    [InlineData("{\"_Stage\":99}", 0, Cash)]
    [InlineData(null, (int)Player.Status.GamePlaySetupDone, Cash)]
    [InlineData(match, (int)Player.Status.Initialising, Cash)]
    [InlineData(match, (int)Player.Status.GamePlaySetupDone, Cash)]
    [InlineData(match, (int)Player.Status.EnteringGamePlay, Cash)]
    [InlineData(match, (int)Player.Status.StartedPlaying, Cash - Fee + Prize)]
    [InlineData(match, (int)Player.Status.Ended, Cash - Fee + Prize)]
    [InlineData(match, SendsAway + (int)Player.Status.StartedPlaying, Cash - Fee + Prize)]
    public void A_host_who_can_not_be_played_with_costs_nothing(string content, int lastStep, int cash)
    {
        // The victim has paid his fee when this returns. An expected Cash therefore means that he
        // got it back, and Cash - Fee + Prize that he won.
        var victim = MeetVictim();
        // A null content leaves the key out altogether, while the text "null" is written and read
        // as JSON: these are two different cases.
        if (content is not null) Write(hostile, ("Final1md", content));
        // He says that he is away, and will be back in a hundred years.
        if (lastStep == (int)Player.Status.GamePlaySetupDone) Write(hostile, ("PDATA1001appst", 1), ("PDATA1001last_out_of_focus", "2126-01-01T00:00:00Z"));
        for (var time = 0; !IsThrough(victim); time++)
        {
            Assert.True(time < 200, victim.Do(static () => OnlinePerson.Current.Describe()));
            // The host made the room and is actor 1 with view 1001, so the guest is actor 2 with
            // view 2001. Once the host is out of the room nothing more is written, and the loop
            // only waits for the victim.
            if (hostile.Room is { } room && room.Properties.GetValueOrDefault("PDATA2001pst") is int step)
            {
                // He follows the victim's steps up to his last one and stays there. The remainder
                // takes SendsAway off again: 100 + s gives s, as long as each status is below 100.
                // His huge score wins him nothing, for the cases that reach StartedPlaying expect
                // the victim to get the prize.
                Write(hostile, ("PDATA1001scr", 2_000_000_000), ("PDATA1001pst", Math.Min(step, lastStep % SendsAway)));
                if (lastStep >= SendsAway && step == (int)Player.Status.StartedPlaying) hostile.Call(ViewIds.Game, "RPCForceLeaveRoom", CallTarget.Others, isBuffered: false);
            }
            Settle();
            Step(1);
        }
        Assert.Equal(cash, victim.Do(static () => UserData.pInstance.SoftCurrency));
        Assert.DoesNotContain(results, static result => result.Contains("Exception", StringComparison.Ordinal));
    }

    /// <summary>He took each step in the last second, and his match began after minutes.</summary>
    [Fact]
    public void Who_hesitates_before_each_step_keeps_nobody_for_long()
    {
        var victim = MeetVictim();
        Write(hostile, ("Final1md", match));
        for (var (time, step, since) = (0, 0, 0); !IsThrough(victim); time++)
        {
            Assert.True(time < 110, victim.Do(static () => OnlinePerson.Current.Describe()));
            // Notes when the victim took a new step. The host repeats it 50 seconds later: a step
            // seen at 10 is answered at 60. The difference is 50 in one round only, so each step
            // is written once.
            if (hostile.Room?.Properties.GetValueOrDefault("PDATA2001pst") is int next && next != step) (step, since) = (next, time);
            if (time - since == 50) Write(hostile, ("PDATA1001pst", step));
            Settle();
            Step(1);
        }
        // The match never came to be played, so the fee is back. Two full waits fit below the
        // limit of 110, a third doesn't.
        Assert.Equal(Cash, victim.Do(static () => UserData.pInstance.SoftCurrency));
    }

    /// <summary>They have waited longest, so everybody is led to them first. One seats his guests, and the cup never fills; one has a friend who looks in all the time.</summary>
    [Theory]
    [InlineData(GameType.OneVsOne, false, 15)]
    [InlineData(GameType.TwoRounds, false, 15)]
    [InlineData(GameType.OneVsOne, true, 90)]
    public void Who_finds_only_hosts_that_let_nobody_play_meets_others_after(GameType game, bool hasFriend, int seconds)
    {
        // All rooms stand before the first player searches, so they are older than any that the
        // players open themselves.
        for (var i = 0; i < 3; i++) OpenRoom($"host{i}", game, hasFriend);
        GameClient[] players = [Enter(game, results, randomness: 1), Enter(game, results, randomness: 2)];
        // Five seconds before the given time both still sit with a host; two seconds after it, 7
        // later, they must have found each other. For 15 that is 10 and 17.
        Step(seconds - 5);
        Assert.All(players, static player => Assert.StartsWith("host", player.Do(static () => RoomNetwork.Client.Room.Players[0].User)));
        Step(7);
        Assert.All(players, static player => Assert.Equal("player1 player2", player.Do(static () => string.Join(' ', RoomNetwork.Client.Room.Players.Select(static player => player.User).Order()))));
        Until(() => players.All(IsThrough), 200);
        CheckMoney(players);
    }

    /// <summary>Their matches are full of players who aren't there, or they send every guest away at once. He was led back to them for ever.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_finds_only_hosts_that_have_no_place_for_him_meets_others_after(bool hasPhantoms)
    {
        Dictionary<string, object> match = new() { ["MNSL"] = 0, ["MXSL"] = 30, ["SI"] = 0 };
        foreach (var host in (RoomClient[])[ConnectHost("host1"), ConnectHost("host2")])
        {
            host.Create("", new RoomOptions { MaxPlayers = 2, EmptyTime = TimeSpan.FromSeconds(20), Properties = match, Listed = [.. match.Keys] });
            Step(FrameTime);
            // With phantoms, views 1001 and 1002 fill both places though the host is alone;
            // without them the loop doesn't run at all.
            for (var view = 1001; hasPhantoms && view <= 1002; view++) host.Call(ViewIds.Registry, "RPCInstantiatePlayerOverNetwork", CallTarget.All, true, view, false);
            hosts.Add(() =>
            {
                if (!hasPhantoms && host.Room.Players.Any(static player => !player.IsLocal && !player.IsInactive)) host.Call(ViewIds.Game, "RPCForceLeaveRoom", CallTarget.Others, isBuffered: false);
                // Opens the room again whenever it was closed or made smaller than two, so that it
                // goes on drawing guests.
                if (host.Room is { MaxPlayers: < 2 } or { IsOpen: false }) host.SetRoomOptions(2, isOpen: true, isVisible: true);
            });
        }
        GameClient[] players = [Enter(GameType.OneVsOne, results, randomness: 1), Enter(GameType.OneVsOne, results, randomness: 2)];
        Until(() => players.All(IsThrough), 200);
        CheckMoney(players);
    }

    /// <summary>Somebody looks for a duel, and is led to the hostile one's room. Both are seated.</summary>
    private GameClient MeetVictim()
    {
        Connect();
        // The room must exist before the victim searches, so that he is led to it and its maker is
        // actor 1. The tests write to views 1001 and 2001 on the strength of that.
        hostile.Create("", new RoomOptions
        {
            MaxPlayers = 2, PlayerTime = TimeSpan.FromSeconds(25), EmptyTime = TimeSpan.FromSeconds(20),
            Properties = new() { ["MNSL"] = 0, ["MXSL"] = 30, ["SI"] = 0, ["RoomStartTime"] = 1L }, Listed = ["MNSL", "MXSL", "SI"],
        });
        Await(() => hostile.Room is not null);
        // No game runs behind this client, so he has to announce his own player by hand.
        hostile.Call(ViewIds.Registry, "RPCInstantiatePlayerOverNetwork", CallTarget.All, true, 1001, false);
        var victim = Enter(GameType.OneVsOne, results, points: [10]);
        Until(() => victim.Do(static () => ZVMultiplayerManager.pIsInRoom));
        Assert.Equal(hostile.Room.Name, victim.Do(static () => RoomNetwork.Client.Room.Name));
        Await(() => hostile.Room.Players.Count == 2);
        // As the master he seats both in the same group. Unlike Write, this sends the two
        // properties of a player in one update.
        foreach (var view in (string[])["PDATA1001", "PDATA2001"]) hostile.SetRoomProperties(new() { [view + "stg"] = 1, [view + "grp"] = 1 });
        Settle();
        // The tests begin only after the fee is taken, or a balance of Cash could mean that he
        // never paid.
        Until(() => victim.Do(static () => UserData.pInstance.SoftCurrency) == Cash - Fee);
        return victim;
    }

    private static void CheckMoney(GameClient[] players)
    {
        // Who wins isn't laid down here, so the balance is held against what the game itself has
        // booked for its player.
        foreach (var player in players) Assert.Equal(Cash + player.Do(static () => OnlinePerson.Account), player.Do(static () => UserData.pInstance.SoftCurrency));
    }

    /// <summary>
    /// Actor 2 has the view 2 * 1000 + 1 = 2001. Everybody but the client himself counts as a
    /// victim.
    /// </summary>
    private static IEnumerable<int> ViewsOfVictims(RoomClient client) => client.Room.Players.Where(static player => !player.IsLocal).Select(static player => player.Actor * 1000 + 1);

    private static IEnumerable<string> Victims(RoomClient client) => ViewsOfVictims(client).Select(static view => RoomKeys.Player + view);

    private static void Write(RoomClient client, params ReadOnlySpan<(string Key, object Value)> properties)
    {
        // Each property goes out as an update of its own, in the given order, so the others can
        // also see the states in between.
        foreach (var (key, value) in properties) client.SetRoomProperties(new() { [key] = value });
    }

    /// <summary>He says that he is there, and opens his room again when somebody has left it.</summary>
    private void OpenRoom(string name, GameType game, bool hasFriend)
    {
        var (host, friend, seats) = (ConnectHost(name), ConnectHost(name + "'s friend"), game == GameType.OneVsOne ? 2 : 4);
        Dictionary<string, object> match = new() { ["MNSL"] = 0, ["MXSL"] = 30, ["SI"] = 0 };
        if (seats == 4) match["TN"] = "SemiFinal";
        host.Create("", new RoomOptions { MaxPlayers = seats, EmptyTime = TimeSpan.FromSeconds(20), Properties = match, Listed = [.. match.Keys] });
        Step(FrameTime);
        hosts.Add(() =>
        {
            // With a friend the room is opened for nine in every step; without one only when its
            // limit has become 0.
            if (host.Room.MaxPlayers == 0 || hasFriend) host.SetRoomOptions(hasFriend ? 9 : seats, isOpen: true, isVisible: true);
            // Three of four are there: he seats the guests in the semifinal while one place is
            // still empty.
            if (seats == 4 && host.Room.Players.Count == 3)
                foreach (var view in Victims(host)) Write(host, (view + "stg", (int)TournamentStages.SemiFinal), (view + "grp", 1));
            // The friend comes in when the clock's second is 0, 10, 20 and so on, and leaves in
            // all others. Without hasFriend he never joins.
            if (hasFriend && clock.Now.Second % 10 == 0) friend.Join(host.Room.Name);
            else friend.Leave();
        });
    }

    private RoomClient ConnectHost(string user)
    {
        var client = new RoomClient(clock);
        // Added before connecting, so that the step below already delivers the server's answer.
        hosts.Add(client.Deliver);
        client.Connect(new DirectRoute(Server), new Caller(user, user, RoomNetwork.Version) { Network = 7 });
        Step(FrameTime);
        return client;
    }

    private protected override void StepServers() => hosts.ForEach(static host => host());

    private void Join(string room)
    {
        Connect();
        hostile.Join(room);
        Await(() => hostile.Room is not null);
    }

    private void Connect()
    {
        hostile = new RoomClient(clock);
        Step(FrameTime);
        hostile.Connect(new SignalRRoute(service.Address), new Caller(Name, Name, RoomNetwork.Version, Name, "the key of " + Name));
        Await(() => hostile.IsConnected);
    }

    /// <summary>Real sockets know nothing of the test's clock: it stands still until the server has got all that he has sent.</summary>
    private void Settle()
    {
        var heard = false;
        // The call goes to all, himself included, and what he sent earlier is ahead of it on the
        // same line. When it comes back, the server has got the rest. Outside a room no call would
        // return, so the wait ends there too.
        hostile.Called = call => heard |= call.Method == Sign;
        hostile.Call(ViewIds.Game, Sign, CallTarget.All, isBuffered: false);
        Await(() => heard || hostile.Room is null);
    }

    private void Await(Func<bool> condition)
    {
        // These are 30 seconds of real time, while the test's clock stands still. Messages are
        // delivered before each look at the condition, since it mostly depends on them. The text
        // for a failure is put together after the wait and shows the last state.
        Assert.True(SpinWait.SpinUntil(() =>
        {
            hostile.Deliver();
            return condition();
        }, TimeSpan.FromSeconds(30)), $"{hostile.State} {hostile.Dismissal}");
    }
}

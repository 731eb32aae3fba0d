/*
 * Checks what somebody who writes raw messages, or uses a host's rights against a guest, can do to
 * others. In the first test Connect opens sessions on the server without a client, Send writes
 * requests into them, and this class is the line on which the server answers, adding up the bytes
 * in answered. Members with real clients play beside them, and Step moves the clock for both. The
 * other tests use ordinary clients and look at who is led to whom, what a host may write about his
 * guest, and which finals count.
 */
namespace Ostrelle.Rooms.Tests;

/// <summary>
/// Eve writes messages by hand, as no game does, and has friends who help her. Ann and Bob play in the same room, and Zoe is a friend of Ann, who
/// invites her later: they notice nothing.
/// </summary>
public sealed class VillainTests : RoomsTest, IClientLine
{
    private const int Large = 30_000;

    /// <summary>
    /// Place 0 is Eve and place 1 her friend, in the order of connecting; the attacks count on
    /// that.
    /// </summary>
    private readonly List<Session> sessions = [];
    private long answered;

    public VillainTests() => Server = new RoomServer(clock, limits: new() { KeptPerRoom = 100_000 });

    /// <summary>What she does again and again: a step lies between.</summary>
    private static readonly Dictionary<string, Action<VillainTests>> attacks = new()
    {
        ["writes what is her friend's, a thousand times in one message"] = static eve => eve.Send(Request.SetProperties, static w =>
        {
            // Number 4 is her friend, who keeps 30,000 characters under this key. Eve is number 3,
            // so it is not hers to write, and an answer that says what holds could carry the whole
            // text, a thousand times over.
            w.Int(1000);
            for (var i = 0; i < 1000; i++) w.Text("PDATA4001x").Value(1);
        }),
        ["writes what is her friend's, in message after message"] = static eve =>
        {
            // Here each write is a message of its own, so saving on answers within one message is
            // not enough.
            for (var i = 0; i < 100; i++) eve.Send(Request.SetProperties, static w => w.Int(1).Text("PDATA4001x").Value(1));
        },
        ["sends messages that are none"] = static eve =>
        {
            for (var i = 0; i < 100; i++) eve.sessions[0].ReceiveAsync(null);
            // She goes on with a new session. Connect has put it at the end of the list too, so
            // the list grows with each round.
            eve.sessions[0] = eve.Connect("eve");
        },
        ["leaves and comes back"] = static eve =>
        {
            for (var i = 0; i < 100; i++)
            {
                eve.Send(Request.Leave);
                eve.Send(Request.Rejoin, static w => w.Text("room").Int(0));
            }
        },
        ["fills the room"] = static eve =>
        {
            // 1000 characters for each of 100 keys make 100,000, as much as the room may keep. The
            // keys carry her own number, 3, and come again in the next round.
            for (var i = 0; i < 100; i++) eve.Send(Request.SetProperties, w => w.Int(1).Text($"PDATA3001x{i}").Value(new string('x', Large / 30)));
        },
        ["has her friends invite everybody"] = static eve =>
        {
            // A new friend in each round, so 50 invitations for Zoe in the end.
            var session = eve.Connect($"friend{eve.sessions.Count}");
            Send(session, Request.Create, w => Describe(w, $"{session.Caller.User};zoe;1", session.Caller.User, "zoe"));
            // The last flag goes on and off. i ends with the even 100, so it is left true.
            for (var i = 0; i < 101; i++) Send(session, Request.SetOptions, w => w.Int(32).Bool(true).Bool(i % 2 == 0));
        },
        ["asks a thousand times for her friend, whose room has a long name"] = static eve =>
        {
            Send(eve.sessions[1], Request.Leave);
            Send(eve.sessions[1], Request.Create, static w => Describe(w, new string('x', Large)));
            eve.Send(Request.FindFriends, static w =>
            {
                w.Int(1000);
                for (var i = 0; i < 1000; i++) w.Value("eve's friend");
            });
        },
        ["looks into the lobby, where her friend's invitation has no end"] = static eve =>
        {
            Send(eve.sessions[1], Request.Leave);
            // The circle names Eve, so the room is one for her lobby, and its third name makes the
            // listed text 30,000 characters long. Asked for 100 times, that could be 3 million in
            // a round.
            Send(eve.sessions[1], Request.Create, static w => Describe(w, "eve's friend;eve;1", "eve's friend", "eve", new string('x', Large)));
            eve.Send(Request.Leave);
            for (var i = 0; i < 100; i++) eve.Send(Request.JoinLobby, static w => w.Text(""));
        },
        ["has eight friends in a room, and each says tiny words to all of them"] = static eve =>
        {
            while (eve.sessions.Count < 10) Send(eve.Connect($"friend{eve.sessions.Count}"), Request.JoinOrCreate, static w => Describe(w, "crowd"));
            // The list is full after the first round. Eight friends with 100 calls each, all to
            // eight, make 6400 deliveries in a round.
            foreach (var friend in eve.sessions.Skip(2))
                for (var i = 0; i < 100; i++) Send(friend, Request.Call, static w => w.Byte((byte)CallTarget.All).Bool(false).Int(1).Text("a").Int(0));
        },
    };

    public static TheoryData<string> Attacks => [.. attacks.Keys];

    [Theory]
    [MemberData(nameof(Attacks))]
    public void Honest_players_notice_nothing_of_somebody_who(string attack)
    {
        // The order gives the numbers on which the keys rest: Ann 1, Bob 2, then Eve 3 and her
        // friend 4. Zoe stays outside.
        var (zoe, all) = (Meet("zoe"), MeetInRoom(ForFour with { MaxPlayers = 5 }, "ann", "bob"));
        zoe.Client.JoinLobby();
        zoe.Client.FindFriends("ann");
        foreach (var name in (string[])["eve", "eve's friend"]) Send(Connect(name), Request.Join, static w => w.Text("room"));
        Send(sessions[1], Request.SetProperties, static w => w.Int(1).Text("PDATA4001x").Value(new string('x', Large)));
        // What joining costs is left out.
        answered = 0;
        for (var round = 1; round <= 50; round++)
        {
            // Her messages go in before those of Ann and Bob, in the same frame. One step later
            // both must have both shots of this round.
            attacks[attack](this);
            foreach (var player in all) player.Write($"PDATA{player.Room.Local.Actor}001shot{round}", round);
            Step();
            Assert.All(all, player => Assert.Equal((round, round), (player.Room.Properties.GetValueOrDefault($"PDATA1001shot{round}"), player.Room.Properties.GetValueOrDefault($"PDATA2001shot{round}"))));
        }
        // 40,000 bytes for each of the 50 rounds, little more than one text of 30,000.
        Assert.InRange(answered, 0, 2_000_000);
        all[0].Client.Leave();
        Step();
        all[0].Client.Create("ann;zoe;1", ForTwo with { Properties = new() { [RoomKeys.Circle] = "ann;zoe" } });
        Step(1.1);
        Assert.Contains(zoe.Client.Rooms, static room => room.Name == "ann;zoe;1");
        Assert.InRange(zoe.Client.Rooms.Count, 1, 20);
        Assert.All(members, static member => Assert.DoesNotContain("disconnected", member.Heard));
    }

    /// <summary>Her friends and she have rooms in which nothing happens, and there somebody has waited longest. She may live next door.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void Who_has_waited_for_her_in_vain_meets_others_and_his_friends_beside_her(int home)
    {
        var match = ForTwo with { Listed = ["SI"], Properties = new() { ["SI"] = 1 } };
        // Three rooms for two honest players: the third goes on waiting and is the oldest when
        // they search again.
        foreach (var name in (string[])["eve", "eva", "evi"]) Meet(name, home: home).Client.Create("", match);
        Step();
        Member[] honest = [Meet("ann"), Meet("bob")];
        foreach (var player in honest) Search(player);
        Assert.All(honest, static player => Assert.StartsWith("ev", player.Room.Players[0].User));
        Step(15);
        foreach (var player in honest)
        {
            // Who leaves in this way is not led to these hosts again: Ann opens a room of her own,
            // and Bob finds her there.
            player.Client.Leave(hasWaitedInVain: true);
            Step();
            Search(player);
        }
        Assert.Equal(["ann", "bob"], honest[1].Room.Players.Select(static player => player.User));

        var friend = Meet("zoe", home: home);
        honest[0].Client.Leave();
        Step();
        // Zoe has the same home as Eve. Ann asks for a room of another name but with the same
        // circle, so she comes to Zoe, whatever she avoids at that home.
        foreach (var (player, name) in ((Member, string)[])[(friend, "zoe;ann;1"), (honest[0], "ann;zoe;2")])
        {
            player.Client.JoinOrCreate(name, ForTwo with { OrSimilar = true, Properties = new() { [RoomKeys.Circle] = "ann;zoe" }, Listed = [RoomKeys.Circle] });
            Step();
        }
        Assert.Equal(["zoe", "ann"], friend.Room.Players.Select(static player => player.User));

        void Search(Member player)
        {
            player.Client.JoinOrCreate("", match with { OrSimilar = true });
            Step();
        }
    }

    [Fact]
    public void Nobody_keeps_others_from_a_host_by_saying_that_she_has_waited_in_vain()
    {
        var match = ForFour with { OrSimilar = true, Listed = ["SI"], Properties = new() { ["SI"] = 1 } };
        Member[] all = [Meet("ann"), Meet("eve", home: 1), Meet("bob", home: 1)];
        foreach (var player in all)
        {
            player.Client.JoinOrCreate("", match);
            Step();
            // Bob has the same home as Eve, and what she says must not keep him from Ann's room.
            if (player == all[1]) player.Client.Leave(hasWaitedInVain: true);
        }
        Assert.Equal(all[0].Room.Name, all[2].Room.Name);
    }

    /// <summary>Ann's league counts what she has played for. Eve is about to lose, and Bob is honest.</summary>
    [Fact]
    public void A_host_takes_nothing_of_the_winners_prize()
    {
        var finals = new List<(string, int)>();
        Server.FinalEntered = (user, arena, _) => finals.Add((user, arena));
        var match = ForTwo with { Properties = new() { [RoomKeys.Arena] = 5 }, Listed = [RoomKeys.Arena] };
        var ann = Meet("ann");
        foreach (var host in (Member[])[Meet("eve"), Meet("bob")])
        {
            host.Client.Create("", match);
            Step();
            ann.Client.JoinRandom(2, match.Properties);
            Step();
            // Eve sets the arena to 0 for the final only and back to 5 after it, but the 5 under
            // which Ann came in is what counts. The five equal writes in one frame count once, so
            // each host adds a single entry.
            if (host.Room.Local.User == "eve") host.Write(RoomKeys.Arena, 0);
            for (var i = 0; i < 5; i++) host.Write("PDATA2001stg", 1);
            host.Write(RoomKeys.Arena, 5);
            Step();
            ann.Client.Leave();
            Step();
        }
        Assert.Equal([("ann", 5), ("ann", 5)], finals);
    }

    /// <summary>A moment after Ann's line had broken Eve said that she had left, with no points, and had won.</summary>
    [Fact]
    public void Who_comes_back_in_time_finds_what_she_has_left()
    {
        var all = MeetInRoom(ForTwo with { PlayerTime = TimeSpan.FromMinutes(5) }, "eve", "ann");
        const string points = "PDATA2001scr", status = "PDATA2001appst";
        all[1].Write(points, 100);
        all[1].Client.Disconnect();
        Step(20);
        // 20 seconds after the break Ann's 100 points withstand the 0, and the status ends as 1.
        // Some 25 seconds after it, a 2 is taken.
        foreach (var (key, value) in ((string, int)[])[(points, 0), (status, 2), (status, 1)]) all[0].Write(key, value);
        Step();
        Assert.Equal((100, 1), (all[0].Room.Properties[points], all[0].Room.Properties[status]));
        Step(5);
        all[0].Write(status, 2);
        Step();
        Assert.Equal(2, all[0].Room.Properties[status]);
    }

    /// <summary>Her cup brings little, and Bob's match much. She seats Ann in its final each minute.</summary>
    [Fact]
    public void A_host_uses_up_nothing_of_what_counts_for_the_next_match()
    {
        var finals = new List<(string, int)>();
        Server.FinalEntered = (user, arena, _) => finals.Add((user, arena));
        var ann = Meet("ann");
        foreach (var (host, players, arena, times) in ((Member, int, int, int)[])[(Meet("eve"), 8, 1, 5), (Meet("bob"), 2, 5, 1)])
        {
            Dictionary<string, object?> match = new() { [RoomKeys.Arena] = arena };
            host.Client.Create("", ForTwo with { MaxPlayers = players, Properties = match, Listed = [RoomKeys.Arena] });
            Step();
            ann.Client.JoinRandom(players, match);
            for (var i = 0; i < times; i++)
            {
                Step(i == 0 ? 1 : 60);
                host.Write("PDATA2001stg", 1);
            }
            Step();
            ann.Client.Leave();
            Step();
        }
        // Bob's final comes about a second after Eve's last one. What she has had counted for
        // arena 1 must not use up Ann's time for arena 5; how many of Eve's finals count is left
        // open.
        Assert.Contains(("ann", 5), finals);
    }

    /// <summary>Ann would play for what she has staked, and her league count nothing.</summary>
    [Fact]
    public void Nobody_comes_into_a_room_that_only_reads_like_what_he_looks_for()
    {
        var (ann, eve) = (Meet("ann"), Meet("eve"));
        // One key, with an equals sign and a space in its name. Were keys and values compared as
        // one joined text, it could read like the two pairs Ann asks for.
        eve.Client.Create("", ForTwo with { Properties = new() { ["MNSL=0302 SI"] = 2 }, Listed = ["MNSL=0302 SI"] });
        Step();
        ann.Client.JoinRandom(2, new() { ["MNSL"] = 1, ["SI"] = 2 });
        Step();
        Assert.Null(ann.Client.Room);
    }

    /// <summary>She knows his code, as everybody may.</summary>
    [Fact]
    public void Nobody_follows_a_player_into_his_room()
    {
        var (ann, eve) = (MeetInRoom(ForTwo, "ann")[0], Meet("eve"));
        eve.Client.FindFriends("ann");
        Step();
        // Eve uses just the name she is told. The room has a free seat, so she is not kept out for
        // lack of one.
        eve.Client.Join(Assert.Single(eve.Client.Friends).Room);
        Step();
        Assert.Equal((null, 1), (eve.Client.Room, ann.Room.Players.Count));
    }

    /// <summary>She has guessed what it will be called, and calls herself as she likes.</summary>
    [Theory]
    [InlineData("eve")]
    [InlineData("ann;zoe")]
    public void Nobody_waits_in_an_invitation_before_the_host(string code)
    {
        // With the code ann;zoe the room's name begins with her own code and a semicolon, as a
        // real host's does. Even so, Ann has to be the first in it.
        var (ann, zoe, eve) = (Meet("ann"), Meet("zoe"), Meet(code));
        eve.Client.JoinOrCreate("ann;zoe;1", ForTwo);
        Step();
        foreach (var friend in (Member[])[ann, zoe])
        {
            friend.Client.JoinOrCreate("ann;zoe;1", ForTwo with { Properties = new() { [RoomKeys.Circle] = "ann;zoe" } });
            Step();
        }
        Assert.Equal(["ann", "zoe"], ann.Room.Players.Select(static player => player.User));
    }

    void IClientLine.Send(Packet packet) => answered += packet.Bytes.Length;

    /// <summary>
    /// A closed session stays in the list, and later rounds go on writing into it.
    /// </summary>
    void IClientLine.Close() { }

    /// <summary>
    /// The request's byte comes first and write adds the rest; without write the message is that
    /// byte alone, as for Leave.
    /// </summary>
    private static void Send(Session session, Request request, Action<MessageWriter>? write = null)
    {
        var writer = new MessageWriter().Begin((byte)request);
        write?.Invoke(writer);
        session.ReceiveAsync(writer.ToArray());
    }

    /// <summary>
    /// Writes the body of a request that creates a room, in the order in which it is read. Names of
    /// the circle are joined with semicolons, as in ann;zoe; without names the key is there with
    /// null.
    /// </summary>
    private static void Describe(MessageWriter w, string name, params string[] circle)
    {
        w.Text(name).Int(32).Bool(true).Bool(true).Bool(false).Int(300_000).Int(300_000).Int(1).Value(RoomKeys.Circle);
        w.Table(new Dictionary<string, object?> { [RoomKeys.Circle] = circle.Length > 0 ? string.Join(';', circle) : null });
    }

    private Session Connect(string name)
    {
        // Waits until the session is there, so that the caller can write into it at once.
        sessions.Add(Server.ConnectAsync(new(name, name, "1"), this).Result);
        return sessions[^1];
    }

    /// <summary>
    /// Looks up place 0 at each call, so after a new connection the messages go there.
    /// </summary>
    private void Send(Request request, Action<MessageWriter>? write = null) => Send(sessions[0], request, write);
}

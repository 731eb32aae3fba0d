/*
 * Plays a cluster of three servers within one process, with clients that connect to a server by
 * its number. Requests take effect as Pass moves the shared clock on, lets the town step and
 * delivers to the clients, so the tests ask, let time pass and then look at the rooms. The two
 * Connect methods create a client or bring an existing one back, possibly through another server.
 */
namespace Ostrelle.Rooms.Tests;

/// <summary>Players who come to different servers of a cluster meet as if there were one.</summary>
public sealed class NeighbourTests : RoomsTest
{
    private readonly Town town;
    /// <summary>
    /// Pass delivers to the clients in this list alone. They stand in the order of their first
    /// connection, and some tests loop over it to reach everybody connected so far.
    /// </summary>
    private readonly List<RoomClient> clients = [];

    public NeighbourTests() => town = new Town(clock, 3);

    /// <summary>
    /// Built anew at each use, so no test shares its Properties dictionary with another. With
    /// OrSimilar and an empty name, a request can end in a room that somebody else has opened.
    /// </summary>
    private static RoomOptions Match => ForTwo with { Properties = new() { ["SI"] = 1 }, Listed = ["SI"], OrSimilar = true };

    [Theory]
    [InlineData(0)]
    [InlineData(30)]
    public void Who_searches_meets_who_waits_elsewhere_and_the_next_one_waits_himself(int secondsBetween)
    {
        var (a, b, c) = (Connect("a", 1), Connect("b", 2), Connect("c", 3));
        a.JoinOrCreate("", Match);
        // With 0 no frame passes between the two requests, so b searches when a has only just
        // asked.
        if (secondsBetween > 0) Pass(secondsBetween);
        b.JoinOrCreate("", Match);
        Pass(0.2);
        c.JoinOrCreate("", Match);
        Pass(0.2);
        // The room of a has two seats and b has taken the second, so c must be alone in one of his
        // own.
        Assert.Equal((a.Room!.Name, 2, 1), (b.Room!.Name, a.Room.Players.Count, c.Room!.Players.Count));
    }

    /// <summary>On each server there are rooms in which nothing happens, and there somebody has waited longest.</summary>
    [Fact]
    public void Who_has_waited_in_vain_meets_others_on_all_servers()
    {
        // Two rooms on each server: i / 2 + 1 gives 1, 1, 2, 2, 3, 3. OrSimilar is off, so that
        // these players stay alone and keep a seat free.
        for (var i = 0; i < 6; i++) Connect($"eve{i}", i / 2 + 1, home: 7).Create("", Match with { OrSimilar = false });
        RoomClient[] honest = [Connect("a", 1), Connect("b", 2)];
        foreach (var client in honest) client.JoinOrCreate("", Match);
        Pass(15);
        foreach (var client in honest)
        {
            // Both have landed with one of the idle players first; otherwise the rest would prove
            // nothing.
            Assert.StartsWith("eve", client.Room!.Players[0].User);
            // The flag tells that the wait was fruitless, and the next search must not lead back
            // to such a room. The loop finishes with a before b leaves, so a is already waiting
            // when b searches again.
            client.Leave(hasWaitedInVain: true);
            Pass(0.1);
            client.JoinOrCreate("", Match);
            Pass(0.2);
        }
        Assert.Equal(["a", "b"], honest[1].Room!.Players.Select(static player => player.User));
    }

    /// <summary>Whoever waited has turned back, and his server is still taken for one where somebody waits.</summary>
    [Fact]
    public void Who_is_sent_to_nobody_waits_there_and_is_found()
    {
        var (a, b, c) = (Connect("a", 1), Connect("b", 2), Connect("c", 3));
        a.JoinOrCreate("", Match);
        Pass(0.1);
        // Closed and hidden before he leaves, so that b can't be seated in this room and has to
        // open another.
        a.SetRoomOptions(0, isOpen: false, isVisible: false);
        a.Leave();
        b.JoinOrCreate("", Match);
        Pass(0.1);
        c.JoinOrCreate("", Match);
        Pass(0.1);
        // The order shows that b was there first and c was led to him.
        Assert.Equal(["b", "c"], c.Room!.Players.Select(static player => player.User));
    }

    [Fact]
    public void Friends_see_and_invite_each_other_from_anywhere_and_strangers_do_not()
    {
        var (host, friend, stranger) = (Connect("host", 1), Connect("friend", 2), Connect("stranger", 2));
        // The circle names who may see and enter the room. It is not among the listed properties,
        // unlike PRN.
        var invitation = Match with { Properties = new() { ["PRN"] = "STREET", [RoomKeys.Circle] = "friend;host" }, Listed = ["PRN"] };
        foreach (var client in clients) client.JoinLobby();
        host.JoinOrCreate("host;friend;1", invitation);
        Pass(3);
        friend.FindFriends("host", "nobody");
        stranger.FindFriends("host");
        // Knowing the exact name doesn't help a stranger: his Room is still null below.
        stranger.Join("host;friend;1");
        Pass(0.1);
        Assert.Equal([new("host", true, "private"), new("nobody", false, "")], friend.Friends);
        // That the host is online in a private room is told to the stranger as well; the room
        // itself is missing from his list.
        Assert.Equal([new("host", true, "private")], stranger.Friends);
        Assert.Equal(("host;friend;1", 0, null), (Assert.Single(friend.Rooms).Name, stranger.Rooms.Count, stranger.Room));
        friend.Join("host;friend;1");
        Pass(0.1);
        Assert.Equal(2, friend.Room!.Players.Count);
    }

    /// <summary>Whoever has invited him sees it at once, and he himself can go on to another room.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void An_invitation_can_be_declined_from_anywhere(int place)
    {
        var (host, friend) = (Connect("host", 1), Connect("friend", place));
        foreach (var client in clients) client.JoinLobby();
        host.JoinOrCreate("host;friend;1", Match with { Properties = new() { ["PRN"] = "STREET", [RoomKeys.Circle] = "friend;host" }, Listed = ["PRN"] });
        Pass(3);
        friend.Decline("host;friend;1");
        Pass(0.2);
        // Declining leaves an inactive player in the host's room, though the friend has never
        // entered it. That is how the host learns of it.
        Assert.True(host.Room!.Players.Single(static player => player.User == "friend").IsInactive);
        // Declining a room that doesn't exist must not keep him from getting another one
        // afterwards.
        friend.Decline("gone");
        Pass(0.2);
        friend.JoinOrCreate("", Match);
        Pass(0.2);
        Assert.NotEqual("host;friend;1", friend.Room!.Name);
    }

    /// <summary>The guest used to hear nothing, and the host waited for half a minute. Or both are hosts, and wait for each other.</summary>
    [Theory]
    [InlineData(1, false)]
    [InlineData(2, false)]
    [InlineData(1, true)]
    [InlineData(2, true)]
    public void Friends_with_different_versions_need_not_wait_for_each_other(int place, bool bothInvite)
    {
        var (a, b) = (Connect("a", 1), Connect("b", place, version: "2"));
        var invitation = Match with { Properties = new() { ["PRN"] = "STREET", [RoomKeys.Circle] = "a;b" }, Listed = ["PRN"] };
        foreach (var client in clients) client.JoinLobby();
        a.JoinOrCreate("a;b;1", invitation);
        if (bothInvite) b.JoinOrCreate("b;a;1", invitation);
        // Waits up to 30 times 0.1 = 3 seconds, but stops at the first entry in b's list.
        for (var i = 0; i < 30 && b.Rooms.Count == 0; i++) Pass(0.1);
        // The pattern with var matches whatever it gets and just names the single room, so the
        // default branch isn't reached. The guest sees the invitation, but closed and marked as of
        // another version.
        if (!bothInvite) Assert.Equal(("a;b;1", false, true), Assert.Single(b.Rooms) is var room ? (room.Name, room.IsOpen, room.HasOtherVersion) : default);
        Pass(3);
        AssertTurnedAway(a, "b", "2");
        if (bothInvite) AssertTurnedAway(b, "a", "1");

        static void AssertTurnedAway(RoomClient host, string guest, string version)
        {
            // The guest who can't come stands in the room as an inactive player with his version,
            // from which the host can tell the reason.
            var visit = host.Room!.Players.Single(player => player.User == guest);
            Assert.Equal((true, version), (visit.IsInactive, visit.Properties[RoomKeys.Version]));
        }
    }

    [Fact]
    public void Friends_who_invite_each_other_at_the_same_moment_meet()
    {
        var (a, b) = (Connect("a", 1), Connect("b", 2));
        // No frame passes between the requests, and the names differ because each puts himself
        // first. Both must still end in a room of two.
        foreach (var (client, name) in new[] { (a, "a;b;1"), (b, "b;a;1") })
            client.JoinOrCreate(name, Match with { Properties = new() { ["PRN"] = "STREET", [RoomKeys.Circle] = "a;b" }, Listed = ["PRN"] });
        Pass(0.2);
        Assert.Equal(2, a.Room!.Players.Count);
        Assert.Equal(2, b.Room!.Players.Count);
    }

    /// <summary>The balancer leads him somewhere else than before.</summary>
    [Fact]
    public void Who_has_lost_his_line_comes_back_through_any_server_and_misses_nothing()
    {
        var (a, b) = (Connect("a", 1), Connect("b", 1));
        foreach (var client in clients) client.JoinOrCreate("room", ForTwo);
        Pass(0.1);
        a.Disconnect();
        Pass(1);
        // Written while a is away, so he can know of it only if the room's state reaches him on
        // his return. One second is well within the 25 for which his seat is kept.
        b.SetRoomProperties(new() { ["missed"] = 1 });
        Connect(a, "a", 2);
        a.Rejoin("room");
        Pass(0.1);
        Assert.Equal((1, false), (a.Room!.Properties["missed"], b.Room!.Players[0].IsInactive));
    }

    [Fact]
    public void Who_comes_back_hears_that_his_server_has_ended_and_all_others_play_on()
    {
        var (a, b) = (Connect("a", 1), Connect("b", 2));
        // Separate rooms, each opened from its own server, so that the end of server 1 strikes a
        // and leaves b playing.
        foreach (var client in clients) client.JoinOrCreate("room of " + (client == a ? "a" : "b"), ForTwo);
        Pass(0.1);
        town.End(1);
        Pass(7);
        // Taken before the new connection, as the questions below need the name, the server and
        // the moment of the loss.
        var lost = a.LostRoom!;
        Connect(a, "a", 2);
        a.Rejoin(lost.Name);
        Pass(0.1);
        Assert.True(a.HadEnded(lost.Server, lost.LostAt + 25));
        Assert.Equal((null, false, true), (a.Room, a.IsJoining, b.Room is not null));
    }

    /// <summary>His server may have been silent when he came, or fall silent before it has told him all.</summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 0)]
    [InlineData(0, 1)]
    public void Who_comes_back_elsewhere_hears_that_everybody_had_lost_his_room(int doubts, int silences)
    {
        var (a, b) = (Connect("a", 1), Connect("b", 1));
        foreach (var client in clients) client.JoinOrCreate("room", ForTwo);
        Pass(0.1);
        foreach (var client in clients) client.Disconnect();
        // Longer than the 25 seconds for which seats are kept, so neither has one left.
        Pass(30);
        town.Server(1).Step();
        (town.Doubts, town.Silences) = (doubts, silences);
        // One comes to another server and one to the old one; both must get the same answer.
        Connect(a, "a", 2);
        Connect(b, "b", 1);
        Assert.All(clients, static client => Assert.True(client.HadEnded("room", client.LostRoom!.LostAt + 25)));
    }

    /// <summary>Or he would ask for his room again and again, and never get his stake back.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_comes_back_before_the_end_is_certain_hears_of_it_later(bool asksForRoom)
    {
        var a = Connect("a", 1);
        a.JoinOrCreate("room", ForTwo);
        Pass(0.1);
        town.End(1);
        Pass(7);
        (town.Doubts, town.IsCertain) = (1, false);
        var lost = a.LostRoom!;
        Connect(a, "a", 2);
        // The state between: the client knows that the server may have ended, but must not yet
        // take it for certain.
        Assert.Equal((true, false), (a.MayHaveEnded(lost.Server), a.HadEnded(lost.Server, lost.LostAt + 25)));
        if (asksForRoom) a.Rejoin(lost.Name);
        town.IsCertain = true;
        Pass(0.1);
        Assert.Equal((false, true), (a.MayHaveEnded(lost.Server), a.HadEnded(lost.Server, lost.LostAt + 25)));
        // A request to rejoin that was still open must end with the news, or the client would stay
        // in the middle of joining.
        Assert.False(a.IsJoining);
    }

    /// <summary>The answer is under way when he turns back, or he is.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public void Who_turns_back_on_his_way_ends_in_no_room(int frames)
    {
        var (a, b) = (Connect("a", 1), Connect("b", 2));
        a.JoinOrCreate("", Match);
        Pass(0.1);
        b.JoinOrCreate("", Match);
        // With 0 he leaves before his request has had a single frame; with 1 or 2 it is already
        // being dealt with.
        for (var i = 0; i < frames; i++) Pass(FrameTime);
        b.Leave();
        Pass(0.2);
        Assert.Equal(("Connected", null), (b.State, b.Room));
    }

    /// <summary>Each seat that he takes is one that an honest player waits for.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void A_player_has_one_seat_on_all_servers(int second)
    {
        var (greedy, host, other) = (Connect("greedy", 1), Connect("host", 1), Connect("other", second));
        host.JoinOrCreate("first", ForTwo);
        other.JoinOrCreate("second", ForTwo);
        greedy.Join("first");
        Pass(0.1);
        Assert.Equal(2, host.Room!.Players.Count);
        // On the same server he leaves properly. Otherwise a second client connects as the same
        // user elsewhere while the first is not told to leave, and the old seat must be freed all
        // the same.
        if (second == 1) greedy.Leave();
        else greedy = Connect("greedy", second);
        Pass(0.1);
        greedy.Join("second");
        Pass(0.1);
        Assert.Equal((1, 2), (host.Room.Players.Count, other.Room!.Players.Count));
    }

    private RoomClient Connect(string user, int place, int home = 0, string version = "1")
    {
        var client = new RoomClient(clock);
        // Must come before connecting, since the frame that passes there reaches listed clients
        // only.
        clients.Add(client);
        Connect(client, user, place, home, version);
        return client;
    }

    /// <summary>
    /// Also serves clients that return. It doesn't add them to the list, where they would be
    /// delivered to twice per frame. One frame has to be enough for the connection.
    /// </summary>
    private void Connect(RoomClient client, string user, int place, int home = 0, string version = "1")
    {
        client.Connect(town.RouteTo(place), new Caller(user, user, version) { Network = (UInt128)home });
        Pass(FrameTime);
        Assert.True(client.IsConnected);
    }

    private void Pass(double seconds)
    {
        // Part of a frame counts as a whole one: 2.5 frames take three rounds, and 0 seconds none.
        for (var rest = seconds; rest > 0; rest -= FrameTime)
        {
            // The order matters: the servers see the new time, and what they send can reach the
            // clients within the same frame.
            clock.Now += TimeSpan.FromSeconds(FrameTime);
            town.Step();
            foreach (var client in clients) client.Deliver();
        }
    }
}

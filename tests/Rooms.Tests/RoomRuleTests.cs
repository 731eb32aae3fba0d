/*
 * Checks how the server matches players with rooms, who gets a seat and keeps it, who is master,
 * and when seats and rooms end. The tests lead clients through create, join, leave and rejoin and
 * compare the notices they have heard, in which the reason for a refusal stands. Requests with no
 * step between them fall into the same frame. The times come from ForTwo and ForFour: 25 seconds
 * for a left seat, then 20 for the empty room. The last two tests look at the clients' clocks and
 * at how often a final is counted.
 */
namespace Ostrelle.Rooms.Tests;

/// <summary>Who gets into which room, who is its master, and when seats and rooms end.</summary>
public sealed class RoomRuleTests : RoomsTest
{
    /// <summary>
    /// Shared by the tests, so whoever needs another value copies it first.
    /// </summary>
    private static readonly Dictionary<string, object?> bracket = new() { ["MNSL"] = 0, ["SI"] = 1 };

    private static readonly RoomOptions open = ForFour with { Properties = new(bracket) { ["secret"] = 1 }, Listed = ["MNSL", "SI"] };

    [Fact]
    public void Random_joins_find_the_fullest_room_that_fits()
    {
        // Only the last three fit. The others fail by one thing each: a long instead of an int, 3
        // seats instead of 4, closed, invisible, or MNSL not listed.
        RoomOptions[] rooms =
        [
            open with { Properties = new(bracket) { ["SI"] = 1L } }, open with { MaxPlayers = 3 }, open with { IsOpen = false }, open with { IsVisible = false },
            open with { Listed = ["SI"] }, open, open, open,
        ];
        foreach (var (i, options) in rooms.Index())
        {
            Meet("host" + i).Client.Create("room" + i, options);
            Step();
        }
        Assert.All(members, static member => Assert.NotNull(member.Client.Room));
        var second = Meet("second");
        second.Client.Join("room6");
        Step();
        // room6 has two players, so x and y fill it to four. For z there are room5 and room7 with
        // one player each, and the older one wins.
        foreach (var (user, room) in (ReadOnlySpan<(string, string)>)[("x", "room6"), ("y", "room6"), ("z", "room5")])
        {
            var member = Meet(user);
            member.Client.JoinRandom(4, bracket);
            Step();
            Assert.Equal(room, member.Room.Name);
        }
        // Nobody is present there any more.
        members[5].Client.Leave();
        // This is z, the last who was met. Seats in room5 are still kept, but who is present
        // decides, so room7 with its host goes first.
        members[^1].Client.Leave();
        var last = Meet("last");
        last.Client.JoinRandom(4, bracket);
        Step();
        Assert.Equal("room7", last.Room.Name);
        var foreign = Meet("foreign", version: "2");
        foreign.Client.JoinRandom(4, bracket);
        Step();
        Assert.Equal(["random join failed"], foreign.Heard);
    }

    /// <summary>Nobody finds a room, and all open one: they share it, but for who wants his own or another one.</summary>
    [Fact]
    public void Players_who_search_at_the_same_moment_meet()
    {
        var similar = open with { OrSimilar = true };
        RoomOptions[] wishes = [similar, similar, open, similar with { Properties = new(bracket) { ["SI"] = 2 } }, similar with { MaxPlayers = 2 }, similar];
        Member[] all = [.. wishes.Select((_, i) => Meet("searcher" + i))];
        foreach (var (member, wish) in all.Zip(wishes)) member.Client.JoinRandom(wish.MaxPlayers, wish.Listed.ToDictionary(static key => key, key => wish.Properties[key]));
        Step();
        // The requests of one frame are taken one after the other: the first opens a room, the
        // second and the sixth come into it. The third doesn't ask for a similar one, the fourth
        // has another SI and the fifth wants 2 seats, so these stay alone.
        foreach (var (member, wish) in all.Zip(wishes)) member.Client.JoinOrCreate("", wish);
        Step();
        Assert.All(all, static member => Assert.Equal("random join failed", member.Heard[0]));
        Assert.Equal([3, 3, 1, 1, 1, 3], all.Select(static member => member.Room.Players.Count));
    }

    [Fact]
    public void Names_are_refused_for_a_reason_but_a_kept_seat_is_always_open()
    {
        var all = MeetInRoom(ForTwo, "a", "b");
        var c = Meet("c");
        c.Client.Join("room");
        Step();
        all[1].Client.Leave();
        // With 3 seats there would be one for c, so he is refused because the room is closed.
        all[0].Client.SetRoomOptions(3, isOpen: false, isVisible: false);
        Step();
        c.Client.Join("room");
        Step();
        all[0].Client.SetRoomOptions(0, isOpen: true, isVisible: true);
        Step();
        c.Client.Join("room");
        Step();
        c.Client.Rejoin("room");
        Step();
        c.Client.Create("room", ForTwo);
        Step();
        Assert.Equal(["join failed Full", "join failed Closed", "join failed Full", "join failed SeatExpired", "create failed NameTaken"], c.Heard);

        all[1].Heard.Clear();
        // Though the room now has 0 seats, b gets his number 2 back, and with a plain Join.
        all[1].Client.Join("room");
        Step();
        Assert.Equal(["joined"], all[1].Heard);
        Assert.Equal(2, all[1].Room.Local.Actor);
        all[1].Client.Leave();
        // Half a second more than a seat is kept. The room itself lives on with a in it, so the
        // answer is not NotFound.
        Step(25.5);
        all[1].Client.Rejoin("room");
        Step();
        Assert.Equal("join failed SeatExpired", all[1].Heard[^1]);
    }

    [Fact]
    public void A_seat_belongs_to_the_key_that_took_it()
    {
        MeetInRoom(ForTwo, "host");
        var (owner, thief) = (Meet("a"), Meet("b"));
        // Both use the same code and differ only in the key. The owner is away for about 20
        // seconds, less than the 25 of his seat, so the thief is refused because of the key and
        // not of the time.
        foreach (var (member, key) in ((Member, string)[])[(owner, "own"), (thief, "other"), (owner, "own")])
        {
            foreach (var other in (Member[])[owner, thief]) other.Client.Disconnect();
            Step(10);
            member.Client.Connect(member.Line, new Caller("code", "", "1", "code", key));
            Step();
            if (member == owner) member.Client.JoinOrCreate("room", ForTwo);
            else member.Client.Rejoin("room");
            Step();
        }
        Assert.Contains("join failed SeatExpired", thief.Heard);
        Assert.Equal(2, owner.Room.Local.Actor);
    }

    [Fact]
    public void The_master_role_moves_to_the_lowest_present_number_and_does_not_come_back()
    {
        var all = MeetInRoom(ForFour, "a", "b", "c");
        all[0].Client.Leave();
        Step();
        all[0].Client.Rejoin("room");
        Step();
        // The role went to number 2 when a left, and a, who is back with number 1, sees that too.
        Assert.All(all, static member => Assert.Equal("b", member.Room.Master!.User));
        all[1].Client.SetMaster(all[1].Room.Players[2]);
        Step();
        Assert.True(all[2].Client.IsMaster);
        // With nobody present, the first to come back gets the role, whoever had it last.
        foreach (var member in all) member.Client.Leave();
        Step();
        all[1].Client.Rejoin("room");
        Step();
        Assert.True(all[1].Client.IsMaster);
        Assert.False(all[0].Client.IsMaster);
    }

    [Fact]
    public void Seats_and_rooms_end_in_their_time()
    {
        var a = MeetInRoom(ForTwo, "a")[0];
        a.Client.Leave();
        // At 43 seconds a's seat has ended, at 25, but the room has not, at 45. b gets number 2,
        // as an ended number is not given again. The second pause, 45.5 seconds, outlasts the room
        // as well.
        Step(24 + 19);
        var b = Meet("b");
        b.Client.Join("room");
        Step();
        Assert.Equal(["joined"], b.TakeHeard());
        Assert.Equal(2, b.Room.Local.Actor);
        b.Client.Leave();
        Step(25 + 20.5);
        b.Heard.Clear();
        b.Client.Join("room");
        Step();
        Assert.Equal(["join failed NotFound"], b.Heard);
    }

    /// <summary>The room's name has the codes of both, and its seat is the friend's.</summary>
    [Fact]
    public void Only_who_is_invited_hears_of_a_private_room_and_gets_in()
    {
        var (friend, stranger, host) = (Meet("friend"), Meet("stranger"), Meet("host"));
        foreach (var member in members) member.Client.JoinLobby();
        var invitation = ForTwo with { Properties = new() { ["PRN"] = "STREET", [RoomKeys.Circle] = "friend;host" }, Listed = ["PRN"], OrSimilar = true };
        // Refused although no such room exists yet: he is not in the circle. The host can still
        // open it afterwards.
        stranger.Client.JoinOrCreate("host;friend;1", invitation);
        Step();
        host.Client.JoinOrCreate("host;friend;1", invitation);
        Step(1.1);
        var room = Assert.Single(friend.Client.Rooms);
        Assert.Equal(("host;friend;1", true, 1, 2), (room.Name, room.IsOpen, room.PlayerCount, room.MaxPlayers));
        Assert.Equal("STREET", room.Properties["PRN"]);
        // To him the room does not exist: he hears NotFound, his lobby is empty, and of the host
        // he learns only "private" instead of a name.
        stranger.Client.Join("host;friend;1");
        Step();
        stranger.Client.JoinRandom(2, new() { ["PRN"] = "STREET" });
        Step();
        stranger.Client.FindFriends("host", "nobody", "friend");
        Step();
        Assert.Empty(stranger.Client.Rooms);
        Assert.Equal(["lobby", "join failed NameTaken", "join failed NotFound", "random join failed", "friends"], stranger.Heard);
        Assert.Equal([new("host", true, "private"), new("nobody", false, ""), new("friend", true, "")], stranger.Client.Friends);

        host.Client.SetRoomOptions(2, isOpen: false, isVisible: true);
        Step(1.1);
        Assert.Empty(friend.Client.Rooms);
        // No step lies before the friend's request, so both fall into one frame. His circle is the
        // same, so OrSimilar leads him into the host's room and friend;host;2 is not opened.
        host.Client.SetRoomOptions(2, isOpen: true, isVisible: true);
        // He has invited the host himself, at the same time.
        friend.Client.JoinOrCreate("friend;host;2", invitation);
        Step();
        Assert.Equal("host;friend;1", friend.Room.Name);
    }

    [Fact]
    public void All_clocks_agree_and_never_go_back()
    {
        var all = MeetInRoom(ForFour, "a", "b", "c");
        var chance = new Random(1);
        var last = new double[3];
        for (var i = 0; i < 600; i++)
        {
            foreach (var (index, member) in all.Index())
            {
                member.Line.Delay = TimeSpan.FromMilliseconds(chance.Next(20 * (index + 1), 100 * (index + 1)));
                Assert.True(member.Client.Time >= last[index]);
                last[index] = member.Client.Time;
            }
            Step();
        }
        Assert.All(all, member => Assert.Equal(Server.Now, member.Client.Time, 0.15));
        // Twice the longest delay is 598 ms, which leaves about three frames for the rest.
        Assert.All(all, static member => Assert.InRange(member.Client.RoundTrip, 1, 700));
    }

    /// <summary>Whoever only says that he plays is in the next one after seconds.</summary>
    [Theory]
    [InlineData(2, 60, 10)]
    [InlineData(8, 180, 10)]
    [InlineData(2, 3, 1)]
    [InlineData(8, 3, 1)]
    public void As_many_of_ten_finals_count_as_somebody_can_have_played(int players, int seconds, int counted)
    {
        var (player, count) = (Meet("player"), 0);
        Server.FinalEntered = (_, _, _) => count++;
        player.Client.Create("", ForTwo with { MaxPlayers = players });
        Step();
        // The same key gets the same value ten times, and each write can count as a new final if
        // enough time has passed: with pauses of 60 seconds for two players or 180 for eight all
        // ten do, with 3 seconds only the first.
        for (var i = 0; i < 10; i++)
        {
            player.Write("PDATA1001stg", 1);
            Step(seconds);
        }
        Assert.Equal(counted, count);
    }
}

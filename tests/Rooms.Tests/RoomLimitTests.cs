/*
 * Checks that the server's limits stop a member who asks for too many rooms, too much kept data or
 * too much traffic, while others go on undisturbed. The constructor puts a server with small
 * limits in the place of the base class's before anybody connects, so a test gets to a limit
 * quickly. One member then overdoes it, Step moves the clock, and the asserts look at his last
 * notice and at what the others still have.
 */
namespace Ostrelle.Rooms.Tests;

/// <summary>Whoever wants more of the server than his share is refused, and nobody else loses anything.</summary>
public sealed class RoomLimitTests : RoomsTest
{
    /// <summary>
    /// The lengths, pauses and counts in the tests are chosen to pass one of these and stay below
    /// others, so a change here can change what a test shows.
    /// </summary>
    private static readonly RoomLimits limits = new()
    {
        PlacesPerPlayer = 3, SeatsPerRoom = 4, LongestStay = TimeSpan.FromSeconds(30), BytesAtOnce = 100_000, BytesPerSecond = 1000, KeptPerPlayer = 70_000, KeptPerRoom = 100_000, Backlog = 200_000,
    };

    /// <summary>
    /// Uses the inherited clock, the one that Step moves.
    /// </summary>
    public RoomLimitTests() => Server = new RoomServer(clock, limits: limits);

    [Fact]
    public void Nobody_has_more_rooms_than_he_may_and_none_for_longer()
    {
        var (greedy, helper) = (Meet("greedy"), Meet("helper"));
        for (var i = 0; i < 4; i++)
        {
            greedy.Client.Create("room" + i, ForTwo with { MaxPlayers = 1000, PlayerTime = TimeSpan.FromDays(20), EmptyTime = TimeSpan.FromDays(20) });
            Step();
            if (i == 0) Assert.Equal(4, greedy.Room.MaxPlayers);
            // Somebody else has to come in: a room that only its creator has seen is given up with
            // his next one, and he would not get to three.
            helper.Client.Join("room" + i);
            Step();
            greedy.Client.Leave();
            helper.Client.Leave();
            Step();
        }
        Assert.Equal("create failed TooMany", greedy.Heard[^1]);
        var other = Meet("other");
        other.Client.Create("room3", ForTwo);
        // The 20 days are cut to LongestStay: 30 seconds for the seats and 30 more for the empty
        // room make 60, so at 62 the rooms are gone and greedy has places again.
        Step(62);
        Assert.NotNull(other.Client.Room);
        greedy.Client.Rejoin("room0");
        Step();
        Assert.Equal("join failed NotFound", greedy.Heard[^1]);
        greedy.Client.Create("room4", ForTwo);
        Step();
        Assert.NotNull(greedy.Client.Room);
    }

    [Fact]
    public void Who_opens_another_room_gives_up_the_last_one_unless_somebody_else_has_been_there()
    {
        var (villain, friend, host) = (Meet("villain"), Meet("friend"), Meet("host"));
        friend.Client.JoinLobby();
        for (var i = 0; i < 100; i++)
        {
            villain.Client.Create($"villain;friend;{i}", ForTwo with { Properties = new() { [RoomKeys.Circle] = "friend;villain" } });
            Step();
            villain.Client.Leave();
            Step();
        }
        // The 100 rounds take 200 frames, about 6 seconds, and a left seat is kept for 25. So the
        // earlier rooms ended because of the next one, not of their age.
        Assert.Equal(1, Server.RoomCount);
        host.Client.Create("host;friend;1", ForTwo with { Properties = new() { [RoomKeys.Circle] = "friend;host" } });
        Step(1.1);
        Assert.Equal("host;friend;1", Assert.Single(friend.Client.Rooms).Name);
        friend.Client.Join("host;friend;1");
        Step();
        host.Client.Leave();
        Step();
        host.Client.Create("another", ForTwo);
        Step();
        Assert.Equal(3, Server.RoomCount);
    }

    /// <summary>Each time he is sent all that is in the room.</summary>
    [Fact]
    public void Who_goes_in_and_out_all_the_time_has_to_wait_a_little()
    {
        var (restless, other) = MeetInRoom(ForTwo, "restless", "other") is [var first, var second] ? (first, second) : default;
        for (var i = 0; i < 20; i++)
        {
            // 19 returns work, within little more than a second; the twentieth is refused.
            Assert.NotNull(restless.Client.Room);
            restless.Client.Leave();
            Step();
            restless.Client.Rejoin("room");
            Step();
        }
        Assert.Equal("join failed TooMany", restless.Heard[^1]);
        Step(3);
        restless.Client.Rejoin("room");
        Step();
        Assert.Equal(2, restless.Room.Players.Count);
        Assert.Equal(restless.Room.Name, other.Room.Name);
    }

    /// <summary>Who writes waits for the answer: it says what holds.</summary>
    [Fact]
    public void What_a_room_has_no_place_for_is_refused_and_the_others_still_write()
    {
        var (greedy, honest) = MeetInRoom(ForTwo, "greedy", "honest") is [var first, var second] ? (first, second) : default;
        // 60,000 fit into the 70,000 of KeptPerPlayer. The next text would make 80,000 and the
        // call 71,000, so both are refused. All of it together stays below BytesAtOnce, so he
        // keeps his line.
        greedy.Write("a", new string('x', 60_000));
        greedy.Write("b", new string('x', 20_000));
        honest.Write("score", 1);
        greedy.Call("kept", CallTarget.All, isBuffered: true, new string('x', 11_000));
        Step();
        greedy.Write("a", "less");
        greedy.Write("b", 2);
        Step();
        Assert.Equal(2, honest.Room.Properties["b"]);
        Assert.Equal(greedy.Room.Properties, honest.Room.Properties);
        Assert.DoesNotContain(honest.Heard, static notice => notice.StartsWith("call"));
    }

    /// <summary>Whoever comes later is sent each of them, and everybody on the server waits for that.</summary>
    [Fact]
    public void Calls_that_say_nothing_take_room_as_well()
    {
        var greedy = MeetInRoom(ForFour, "greedy", "honest")[0];
        for (var i = 0; i < 2500; i++)
        {
            greedy.Call("x", CallTarget.All, isBuffered: true);
            // Ten seconds bring back 10,000 bytes, 100 for each call, so the traffic does not stop
            // him first.
            if (i % 100 == 0) Step(10);
        }
        var late = Meet("late");
        late.Client.Join("room");
        Step();
        // If 70,000 bytes hold 500 to 1100 calls, one without arguments is charged with about 64
        // to 140.
        Assert.InRange(late.Heard.Count(static notice => notice.StartsWith("call")), 500, 1100);
    }

    [Fact]
    public void Those_who_send_much_from_one_address_share_it_and_their_neighbours_notice_nothing()
    {
        var neighbours = MeetInRoom(ForTwo, "a", "b");
        Member[] greedy = [.. Enumerable.Range(0, 30).Select(i => Meet($"greedy{i}"))];
        foreach (var member in greedy) member.Client.Create("", ForTwo);
        Step();
        // Each of the thirty sends 90,000 characters in nine frames, less than one may send at
        // once. It is the sum, 300,000 in a frame, that has to cost at least ten of them their
        // line.
        for (var i = 0; i < 9; i++)
        {
            foreach (var member in greedy) member.Write("x", new string('x', 10_000));
            neighbours[0].Write("score", i);
            Step();
        }
        Assert.InRange(greedy.Count(static member => member.Client.IsConnected), 0, 20);
        Assert.Equal(8, neighbours[1].Room.Properties["score"]);
    }

    [Fact]
    public void Who_sends_without_end_is_told_why_he_has_to_go_also_when_he_comes_back()
    {
        var (greedy, honest) = MeetInRoom(ForTwo, "greedy", "honest") is [var first, var second] ? (first, second) : default;
        for (var i = 0; i < 3000; i++) greedy.Write("a", i);
        honest.Write("score", 1);
        Step(0.2);
        Assert.Equal("disconnected", greedy.Heard[^1]);
        Assert.Equal("You have sent too much.", greedy.Client.Dismissal);
        Assert.Equal(1, honest.Room.Properties["score"]);
        // A new line is no new start: soon after the rejoin he is out again.
        greedy.Connect();
        Step();
        greedy.Client.Rejoin("room");
        Step(0.2);
        Assert.False(greedy.Client.IsConnected);
        Assert.True(honest.Client.IsConnected);
    }
}

/*
 * Follows members through connecting, rooms and broken lines, and compares the exact notices they
 * get. Requests are made on the client, and Step then lets time pass so that their outcomes
 * arrive. TakeHeard empties the record, so each comparison covers what came since the last one,
 * and a surplus notice fails it too.
 */
namespace Ostrelle.Rooms.Tests;

/// <summary>What a client hears of its own doings, and when.</summary>
public sealed class NoticeTests : RoomsTest
{
    [Fact]
    public void From_the_connection_to_a_room_and_back()
    {
        var member = new Member("a", Server, clock);
        members.Add(member);
        member.Connect();
        // Nothing is told from within the call itself; the notices come with the next step. The
        // same holds for Disconnect below.
        Assert.Empty(member.Heard);
        Step();
        Assert.Equal(["connected", "at master"], member.TakeHeard());
        member.Client.JoinLobby();
        Step();
        Assert.Equal(["lobby"], member.TakeHeard());
        member.Client.Create("", ForTwo);
        Assert.True(member.Client is { Room: null, State: "JoiningRoom" });
        Step();
        Assert.Equal(["created", "joined"], member.TakeHeard());
        Assert.True(member.Client is { IsInLobby: false, IsMaster: true, State: "InRoom" });
        member.Client.Leave();
        Step();
        Assert.Equal(["left", "at master"], member.TakeHeard());
        member.Client.Disconnect();
        Assert.Empty(member.Heard);
        Step();
        Assert.Equal(["disconnected"], member.TakeHeard());
    }

    [Fact]
    public void A_lost_connection_is_all_that_one_hears_of_the_room()
    {
        var (a, b) = MeetInRoom(ForTwo, "a", "b") is [var first, var second] ? (first, second) : default;
        // Unlike after Disconnect, the client isn't told that its line is dead and has to find out
        // from the silence.
        a.Line.IsCut = true;
        Step(8);
        Assert.Equal(["disconnected"], a.TakeHeard());
        // No "-a" here, because the seat is kept and a is merely inactive.
        Assert.Equal(["master b"], b.TakeHeard());
        Assert.True(b.Room.Players[0].IsInactive);
    }

    [Fact]
    public void A_connection_that_fails_is_told_once()
    {
        var member = new Member("a", Server, clock) { Line = { IsRefused = true } };
        members.Add(member);
        member.Connect();
        Step(1);
        Assert.Equal(["connect failed"], member.TakeHeard());
        (member.Line.IsRefused, member.Line.IsCut) = (false, true);
        // A refused line is reported within a second, a silent one after more than 4 and at most
        // 6.
        member.Connect();
        Step(4);
        Assert.Empty(member.Heard);
        Step(2);
        Assert.Equal(["connect failed"], member.TakeHeard());
        member.Line.IsCut = false;
        member.Connect();
        Step();
        Assert.Equal(["connected", "at master"], member.TakeHeard());
    }

    [Fact]
    public void Each_request_for_a_room_has_one_outcome_and_a_second_one_meanwhile_none()
    {
        var member = Meet("a");
        member.Client.JoinRandom(2, []);
        // Dropped without a notice, as the first request is still open.
        member.Client.Join("another");
        Step();
        Assert.Equal(["random join failed"], member.TakeHeard());
        // Asks again from within the notice of the failure, so the first request must already
        // count as finished by then. The outcome comes one step later.
        member.Reaction = notice =>
        {
            if (notice == "join failed NotFound") member.Client.Create("mine", ForTwo);
        };
        member.Client.Join("mine");
        Step();
        Assert.Equal(["join failed NotFound"], member.TakeHeard());
        Step();
        Assert.Equal(["created", "joined"], member.TakeHeard());
    }

    [Fact]
    public void Who_has_left_hears_nothing_more_though_the_others_hear_his_last_words()
    {
        var (a, b) = MeetInRoom(ForTwo, "a", "b") is [var first, var second] ? (first, second) : default;
        b.Write("k", 1);
        a.Call("bye", CallTarget.Others);
        a.Client.Leave();
        b.Write("k", 2);
        Step();
        // Not even "k=1", which b wrote before a left, since a had left by the time it could
        // arrive.
        Assert.Equal(["left", "at master"], a.TakeHeard());
        // The notices keep the order of the requests, though these come from two clients.
        Assert.Equal(["k=1", "call bye ", "master b", "k=2"], b.TakeHeard());
    }

    [Fact]
    public void The_same_user_on_a_second_line_replaces_the_first()
    {
        var members = MeetInRoom(ForTwo, "a", "b");
        var again = Meet("a");
        Step();
        Assert.Equal(["disconnected"], members[0].TakeHeard());
        again.Client.Rejoin("room");
        Step();
        Assert.Equal(["joined"], again.TakeHeard());
        // Still the number of his first entry: the second line has taken over the old seat.
        Assert.Equal(1, again.Room.Local.Actor);
    }
}

namespace Ostrelle.Rooms.Tests;

/// <summary>What becomes of rooms that a player has lost, or doesn't want any more.</summary>
public sealed class LostRoomTests : RoomsTest
{
    /// <summary>The seat of a broken line is kept for 25 seconds. Only who had it when the server ended has lost it with the server.</summary>
    [Theory]
    [InlineData(1, true)]
    [InlineData(20, true)]
    [InlineData(30, false)]
    public void The_next_server_knows_who_still_had_his_seat_in_the_last_one(int secondsWithoutLine, bool hadSeat)
    {
        var all = MeetInRoom(ForTwo, "a", "b");
        all[0].Client.Disconnect();
        Step(secondsWithoutLine);
        var next = new RoomServer(clock, [new("somebody else", 1000), new(Server.Id, Server.Now)]);
        var lost = all[0].Client.LostRoom!;
        var seatEnd = lost.LostAt + ForTwo.PlayerTime.TotalSeconds;
        Assert.False(all[0].Client.HadEnded(lost.Server, seatEnd));
        all[0].Client.Connect(new DirectRoute(next), new("a", "a", "1"));
        Step();
        Assert.Equal(hadSeat, all[0].Client.HadEnded(lost.Server, seatEnd));
    }

    /// <summary>
    /// Only where all have lost their lines at once, in the middle of their matches, nobody has won. Who is alone with bots may have pulled his plug,
    /// also if somebody who was through has just closed his window.
    /// </summary>
    [Theory]
    [InlineData(2, 0, 8, true)]
    [InlineData(2, 8, 8, true)]
    [InlineData(2, 15, 8, false)]
    [InlineData(2, 0, 11, false)]
    [InlineData(1, 0, 8, false)]
    public void A_room_that_all_have_lost_has_ended_for_them(int players, int secondsBetween, int statusOfFirst, bool ends)
    {
        var all = MeetInRoom(ForTwo, [.. new[] { "a", "b" }.Take(players)]);
        all[0].Write("PDATA1001pst", statusOfFirst);
        Step();
        all[0].Client.Disconnect();
        Step(secondsBetween);
        foreach (var member in all) member.Client.Disconnect();
        Step(30);
        var lost = all[^1].Client.LostRoom!;
        all[^1].Connect();
        Step();
        Assert.Equal((ends, false), (all[^1].Client.HadEnded(lost.Name, lost.LostAt + 25), all[^1].Client.HadEnded(lost.Server, lost.LostAt + 25)));
    }

    [Fact]
    public void When_the_server_has_stood_still_only_who_was_through_has_a_result()
    {
        var all = MeetInRoom(ForTwo, "a", "b");
        all[1].Write("PDATA2001pst", 11);
        Step();
        Server.CallOffAll(life: Server.Now);
        Step();
        foreach (var member in all) member.Connect();
        Step();
        Assert.Equal([true, false], all.Select(static member => member.Client.HadEnded("room", double.MaxValue)));
        all[0].Client.Rejoin("room");
        Step();
        Assert.Null(all[0].Client.Room);
    }

    /// <summary>The answer is under way when the player turns back.</summary>
    [Theory]
    [InlineData("room")]
    [InlineData("no such room")]
    public void A_room_that_has_been_asked_for_is_not_entered_any_more_after_a_leave(string name)
    {
        MeetInRoom(ForTwo, "host");
        var guest = Meet("guest");
        guest.Client.Join(name);
        guest.Client.Leave();
        Step();
        Assert.Equal(["left", "at master"], guest.TakeHeard());
        guest.Client.Create("own", ForTwo);
        Step();
        Assert.Equal("own", guest.Room.Name);
    }
}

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

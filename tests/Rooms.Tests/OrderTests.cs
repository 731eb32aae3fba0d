/*
 * Checks that the members of a room hear the same writes and calls in one order and end with the
 * same table, also over slow or cut lines. A test gathers its members with MeetInRoom, which
 * empties what they have heard, lets them write or call, and moves the clock with Step, by default
 * one frame of 1/32 second in which the server steps and the clients deliver. What the others have
 * got is looked at after such a step. The last test checks how view numbers are dealt out.
 */
namespace Ostrelle.Rooms.Tests;

/// <summary>All members get the same things in the same order, whatever their lines are like.</summary>
public sealed class OrderTests : RoomsTest
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Everybody_hears_every_write_once_in_one_order_and_ends_with_the_same_table(int seed)
    {
        var chance = new Random(seed);
        var all = MeetInRoom(ForFour, "a", "b", "c", "d");
        for (var i = 0; i < 400; i++)
        {
            var member = all[chance.Next(4)];
            if (chance.Next(20) == 0) member.Line.Delay = TimeSpan.FromMilliseconds(chance.Next(500));
            var key = "k" + chance.Next(3);
            member.Write(key, i);
            // The writer reads his own value at once, before a frame has passed.
            Assert.Equal(i, member.Room.Properties[key]);
            if (chance.Next(3) == 0) Step();
        }
        // 64 frames, four times the longest delay of 499 ms, so the last write has come round.
        Step(2);
        // One notice for a write: overwritten values count, and so does what a member wrote
        // himself.
        Assert.Equal(400, all[0].Heard.Count);
        Assert.All(all, member =>
        {
            Assert.Equal(all[0].Heard, member.Heard);
            Assert.Equal(all[0].Room.Properties, member.Room.Properties);
        });
    }

    [Fact]
    public void Each_write_is_applied_when_it_is_told()
    {
        var (a, b) = MeetInRoom(ForTwo, "a", "b") is [var first, var second] ? (first, second) : default;
        var seen = new List<object?>();
        // The table is read inside the notice. Were a batch applied first and told afterwards,
        // this would see 2, 2, 2; were a repeated value dropped, only 1, 2.
        b.Reaction = _ => seen.Add(b.Room.Properties["k"]);
        foreach (var value in (object?[])[1, 1, 2]) a.Write("k", value);
        Step();
        Assert.Equal([1, 1, 2], seen);
    }

    [Fact]
    public void Quick_additions_to_an_own_value_are_not_lost_on_a_slow_line()
    {
        var all = MeetInRoom(ForTwo, "a", "b");
        // More than six frames, so answers to old additions come in while newer ones are under
        // way. Were such an answer put over the newer value, the next addition would start from
        // too little and the sum stay under 20 * 10 = 200.
        all[0].Line.Delay = TimeSpan.FromSeconds(0.2);
        all[0].Write("score", 0);
        for (var i = 0; i < 20; i++)
        {
            all[0].Write("score", (int)all[0].Room.Properties["score"]! + 10);
            Step();
        }
        Step(1);
        Assert.All(all, static member => Assert.Equal(200, member.Room.Properties["score"]));
    }

    /// <summary>
    /// What was written into a line that had broken already, and what the others did meanwhile, is all there in the end.
    /// </summary>
    [Theory]
    [InlineData(0.5)]
    [InlineData(8)]
    [InlineData(20)]
    public void Who_comes_back_misses_nothing_and_nothing_of_his_is_lost(double seconds)
    {
        // The times away stay below the 25 seconds for which a left seat is kept, so a can rejoin.
        var all = MeetInRoom(ForFour, "a", "b", "c");
        var a = all[0];
        for (var round = 0; round < 3; round++)
        {
            a.Write("before" + round, 1);
            Step();
            a.Line.IsCut = true;
            a.Write("lost" + round, round);
            // Not buffered, so the room's kept calls cannot be what brings it to the others later.
            a.Call("lost", CallTarget.Others, false, round);
            all[1].Write("k", round);
            all[1].Call("hello", CallTarget.All, true, round);
            Step(seconds);
            all[2].Write("k", -round);
            a.Line.IsCut = false;
            if (a.Client.IsConnected) a.Client.Disconnect();
            Step();
            a.Connect();
            Step();
            a.Client.Rejoin("room");
            Step();
            Step();
        }
        Assert.All(all, member => Assert.Equal(a.Room.Properties, member.Room.Properties));
        Assert.Equal(7, a.Room.Properties.Count);
        // The hellos are buffered and a rejoins three times, yet he hears each once, and his own
        // calls to the others not at all.
        Assert.Equal(["call hello 0", "call hello 1", "call hello 2"], a.Heard.Where(static notice => notice.StartsWith("call")));
        Assert.Equal(["call lost 0", "call lost 1", "call lost 2"], all[2].Heard.Where(static notice => notice.StartsWith("call lost")));
        Assert.Equal(all[1].Heard.Where(static notice => notice.StartsWith("k=")), a.Heard.Where(static notice => notice.StartsWith("k=")));
        Assert.False(a.Client.IsMaster);
    }

    [Fact]
    public void Newcomers_find_the_table_then_hear_the_kept_calls_then_what_is_new()
    {
        var a = MeetInRoom(ForFour, "a", "gone")[0];
        members[1].Call("first", CallTarget.All, isBuffered: true);
        a.Call("second", CallTarget.All, isBuffered: true);
        a.Call("unkept");
        members[1].Write("k", 1);
        Step();
        members[1].Client.Leave();
        // Longer than the 25 seconds of a left seat. The call its owner had buffered stays in the
        // room.
        Step(26);
        Assert.Single(a.Room.Players);

        var late = Meet("late");
        object? found = null;
        late.Reaction = notice =>
        {
            if (notice == "joined") found = late.Room.Properties["k"];
        };
        late.Client.Join("room");
        // Goes out in the same frame as the join and comes as news: on "joined" the table still
        // says 1.
        a.Write("k", 2);
        Step();
        Assert.Equal(["joined", "call first ", "call second ", "k=2"], late.Heard);
        Assert.Equal(1, found);
    }

    [Fact]
    public void Calls_reach_those_they_are_for_and_say_whether_the_master_sent_them()
    {
        var all = MeetInRoom(ForFour, "a", "b", "c");
        var stamps = new List<(int, bool)>();
        all[2].Client.Called = call => stamps.Add((call.Sender.Actor, call.IsFromMaster));
        all[1].Call("master", CallTarget.Master);
        all[1].Call("others", CallTarget.Others);
        all[0].Call("all");
        Step();
        Assert.Equal(["call master ", "call others ", "call all "], all[0].Heard);
        Assert.Equal(["call all "], all[1].Heard);
        Assert.Equal([(2, false), (1, true)], stamps);
    }

    [Fact]
    public void Values_arrive_as_what_they_were()
    {
        var (a, b) = MeetInRoom(ForTwo, "a", "b") is [var first, var second] ? (first, second) : default;
        object?[] values =
        [
            null, true, 5, -6_000_000_000L, 0.1f, 0.1, "Ä;", new string('x', 64 * 1024), new[] { 1, 2 }, new[] { 1.5f }, new string?[] { "a", null },
            new object?[] { 1, "b" }, new Dictionary<string, object?> { ["x"] = new[] { true } },
        ];
        for (var i = 0; i < values.Length; i++) a.Write($"{i}", values[i]);
        Step();
        for (var i = 0; i < values.Length; i++)
        {
            Assert.Equal(values[i], b.Room.Properties[$"{i}"]);
            // Equal values could still have changed their type, such as 0.1f into a double. For
            // null both types are null.
            Assert.Equal(values[i]?.GetType(), b.Room.Properties[$"{i}"]?.GetType());
        }
        // A type that cannot be sent is refused before the writer's own table changes.
        Assert.Throws<ArgumentException>(() => a.Write("k", new Uri("http://x")));
        Assert.False(a.Room.Properties.ContainsKey("k"));
    }

    [Fact]
    public void Numbers_of_views_are_never_given_twice()
    {
        var all = MeetInRoom(ForTwo with { MaxPlayers = 20 }, [.. Enumerable.Range(1, 12).Select(static i => "u" + i)]);
        Assert.Equal([1001, 2001, 3001], all[..3].Select(static member => member.Client.AllocatePlayerViewId()));
        Assert.Equal(1002, all[0].Client.AllocatePlayerViewId());
        // The tenth player's first number lies in the same thousand as 1001 and 1002 of the first,
        // so the thousands alone don't tell the owner, and OwnerOf has to know more.
        Assert.Equal(1011, all[9].Client.AllocatePlayerViewId());
        Assert.All(all.Index(), member => Assert.Equal(member.Index + 1, ViewIds.OwnerOf(member.Item.Client.AllocatePlayerViewId())));

        // b is not the master and gets 0. The master goes on after the reserved 498 and passes
        // over 500.
        Assert.Equal(0, all[1].Client.AllocateSceneViewId());
        all[0].Room.ReserveView(498);
        Assert.Equal([499, 501, 502], Enumerable.Range(0, 3).Select(_ => all[0].Client.AllocateSceneViewId()));
        Assert.All([499, ViewIds.Game, ViewIds.Registry], static id => Assert.Equal(0, ViewIds.OwnerOf(id)));
    }
}

namespace Ostrelle.Rooms.Tests;

/// <summary>A server and its clients on a clock that a test moves by hand.</summary>
public abstract class RoomsTest
{
    private protected const double FrameTime = 1 / 32d;

    private protected readonly HandClock clock = new();
    private protected readonly List<Member> members = [];

    protected RoomsTest() => Server = new RoomServer(clock);

    protected RoomServer Server { get; init; }

    private protected static RoomOptions ForTwo => new() { MaxPlayers = 2, PlayerTime = TimeSpan.FromSeconds(25), EmptyTime = TimeSpan.FromSeconds(20) };

    private protected static RoomOptions ForFour => ForTwo with { MaxPlayers = 4 };

    /// <summary>Someone who is connected and has heard nothing yet.</summary>
    private protected Member Meet(string user, string version = "1", int home = 0)
    {
        var member = new Member(user, Server, clock);
        members.Add(member);
        member.Connect(version, home);
        Step();
        member.Heard.Clear();
        return member;
    }

    /// <summary>Brings all of them into one room; they have heard nothing yet.</summary>
    private protected Member[] MeetInRoom(RoomOptions options, params string[] users)
    {
        Member[] all = [.. users.Select(user => Meet(user))];
        foreach (var member in all)
        {
            member.Client.JoinOrCreate("room", options);
            Step();
        }
        foreach (var member in all) member.Heard.Clear();
        return all;
    }

    protected void Step(double seconds = FrameTime)
    {
        for (var rest = seconds; rest > 0; rest -= FrameTime)
        {
            clock.Now += TimeSpan.FromSeconds(FrameTime);
            Server.Step();
            foreach (var member in members) member.Client.Deliver();
        }
    }
}

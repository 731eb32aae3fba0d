using Ostrelle.Shared;

namespace Ostrelle.Rooms;

/// <summary>One connection, as the server sees it.</summary>
public sealed class Session
{
    private const int MostAvoided = 20;

    private readonly RoomServer server;

    internal Session(RoomServer server, Caller caller, IClientLine line, Ration ration)
    {
        (this.server, Caller, Line, Ration) = (server, caller with { Name = PlayerName.Shorten(caller.Name)! }, line, ration);
        HeardAt = server.Now;
    }

    internal Caller Caller { get; private set; }

    internal IClientLine Line { get; }

    /// <summary>When the client last showed that its frames go on.</summary>
    internal double HeardAt { get; private set; }

    internal Ration Ration { get; }

    /// <summary>He hears of friends who wait for him.</summary>
    internal bool IsInLobby { get; set; }

    /// <summary>Whom he has asked for last.</summary>
    internal HashSet<string> Friends { get; set; } = [];

    internal Room? Room { get; set; }

    internal Seat? Seat { get; set; }

    internal double EnteredAt { get; set; }

    /// <summary>The last ones, as long as he is connected.</summary>
    internal Avoided[] Avoided { get; set; } = [];

    internal bool IsClosed { get; set; }

    /// <summary>Takes one message, on any thread, and the next one when that is done. It takes time only where neighbours are asked.</summary>
    public Task ReceiveAsync(byte[]? message)
    {
        if (IsClosed) return Task.CompletedTask;
        // None is as wrong as an empty one, and costs as much.
        message ??= [];
        if (!Ration.Spend(message.Length, CountReceivers(message), server.Now)) server.Dismiss(this, "You have sent too much.");
        else if (server.Neighbours is not null && Room is null && message.Length > 0) return AskAroundAsync(message);
        else Follow(message);
        return Task.CompletedTask;
    }

    /// <summary>No match has begun in that room, and he looks for another one.</summary>
    internal void Avoid(Room room)
    {
        var network = room.HostNetwork;
        Avoided = [.. Avoided.TakeLast(MostAvoided - 1), new(network, network == Caller.Network ? EnteredAt : double.MaxValue)];
    }

    /// <summary>The connection has gone.</summary>
    public void Close() => server.Close(this);

    /// <summary>What happens in a room is told to all its members; all else only he gets an answer to.</summary>
    private int CountReceivers(byte[] message) => message is [>= (byte)Request.SetProperties, ..] && Room is { } room ? room.MemberCount : 1;

    private async Task AskAroundAsync(byte[] message)
    {
        try
        {
            if (await server.AskNeighboursAsync(this, (Request)message[0], message)) return;
        }
        catch (Exception)
        {
            // Whatever keeps the neighbours from answering, the player gets an answer: this server does what it can by itself.
        }
        if (!IsClosed) Follow(message);
    }

    private void Follow(byte[] message)
    {
        try
        {
            var reader = new MessageReader(message);
            Follow((Request)reader.Byte(), ref reader);
        }
        catch (FormatException)
        {
            Close();
        }
    }

    private void Follow(Request request, ref MessageReader reader)
    {
        switch (request)
        {
            case Request.Ping: Answer(reader.Double(), reader.Int()); break;
            case Request.Rename: Caller = Caller with { Name = PlayerName.Shorten(reader.Text())! }; break;
            case Request.JoinLobby: server.JoinLobby(this, reader.Text()); break;
            case Request.LeaveLobby: server.LeaveLobby(this); break;
            case Request.FindFriends: server.TellFriends(this, RoomServer.ReadUsers(ref reader), []); break;
            case Request.Leave:
                // Older games don't say it.
                server.LeaveRoom(this, hasWaitedInVain: reader.Rest.Length > 0 && reader.Bool());
                Line.Send(server.Say(News.Left, static _ => { }));
                break;
            case >= Request.JoinRandom and <= Request.Rejoin: server.EnterRoom(this, request, reader); break;
            case >= Request.SetProperties and <= Request.SetMaster:
                if (Room is { } room && Seat is { } seat) room.Act(seat, this, request, reader);
                break;
            default: throw new FormatException("There is no such request.");
        }
    }

    private void Answer(double sentAt, int seen)
    {
        HeardAt = server.Now;
        var received = Room is { } room && Seat is { } seat ? room.Acknowledge(seat, seen) : 0;
        Line.Send(server.Say(News.Pong, w => w.Double(sentAt).Double(server.Now).Int(received)));
    }
}

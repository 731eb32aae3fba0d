namespace Ostrelle.Rooms;

/// <summary>
/// All rooms of one place, and who is connected. It has neither sockets nor threads of its own: lines bring messages, from
/// any thread, and <see cref="Step"/> lets time pass.
/// </summary>
/// <param name="earlier">Those whose players may still ask what has become of their rooms.</param>
public sealed class RoomServer(TimeProvider clock, IReadOnlyList<EarlierServer>? earlier = null)
{
    /// <summary>Without a sign of life for so long, a client counts as gone.</summary>
    private const double LongestSilence = 5;
    private const double BetweenLists = 1;
    private const double BetweenSteps = 0.05;

    private readonly long start = clock.GetTimestamp();

    /// <summary>Guards who is where. A room's own lock is only ever taken inside this one, never the other way round.</summary>
    private readonly Lock gate = new();
    private readonly Dictionary<string, Session> sessions = [];
    private readonly OrderedDictionary<(string Version, string Name), Room> rooms = [];
    private readonly MessageWriter writer = new();
    private volatile bool listIsOld;
    private double listsSentAt;
    private double steppedAt;

    /// <summary>No other start has the same.</summary>
    public string Id { get; } = Guid.NewGuid().ToString("N");

    /// <summary>Seconds since the start, the same for all members of all rooms.</summary>
    public double Now => clock.GetElapsedTime(start).TotalSeconds;

    /// <summary>Somebody has come whose identity has been checked. A second connection of the same user replaces the first.</summary>
    public Session Connect(Caller caller, IClientLine line)
    {
        lock (gate)
        {
            if (sessions.TryGetValue(caller.User, out var old)) Close(old);
            var session = sessions[caller.User] = new Session(this, caller, line);
            line.Send(Say(News.Welcome, Introduce));
            return session;
        }
    }

    /// <summary>Closes what has fallen silent, ends rooms whose time is over and renews the lobby's lists. Call it as often as you like.</summary>
    public void Step()
    {
        lock (gate)
        {
            if (Now - steppedAt < BetweenSteps) return;
            steppedAt = Now;
            // What is closed may go from the table on the way.
            foreach (var session in sessions.Values)
                if (Now - session.HeardAt >= LongestSilence) Close(session);
            for (var i = rooms.Count - 1; i >= 0; i--)
            {
                var room = rooms.GetAt(i).Value;
                room.Step();
                if (!room.IsOver) continue;
                rooms.RemoveAt(i);
                ListChanged();
            }
            if (!listIsOld || Now - listsSentAt < BetweenLists) return;
            listIsOld = false;
            listsSentAt = Now;
            foreach (var lobby in sessions.Values.Where(static session => session.Lobby is not null).GroupBy(static session => (session.Caller.Version, session.Lobby!)))
            {
                var list = ListRooms(lobby.Key.Version, lobby.Key.Item2);
                foreach (var session in lobby) session.Line.Send(list);
            }
        }
    }

    internal void ListChanged() => listIsOld = true;

    internal void Close(Session session)
    {
        lock (gate)
        {
            if (session.IsClosed) return;
            session.IsClosed = true;
            if (sessions.GetValueOrDefault(session.Caller.User) == session) sessions.Remove(session.Caller.User);
            LeaveRoom(session);
            session.Line.Close();
        }
    }

    internal void JoinLobby(Session session, string lobby)
    {
        lock (gate)
        {
            session.Lobby = lobby;
            session.Line.Send(Say(News.JoinedLobby, static _ => { }));
            session.Line.Send(ListRooms(session.Caller.Version, lobby));
        }
    }

    internal void LeaveLobby(Session session)
    {
        lock (gate)
        {
            session.Lobby = null;
            session.Line.Send(Say(News.LeftLobby, static _ => { }));
        }
    }

    internal void FindFriends(Session session, string[] users)
    {
        lock (gate)
        {
            session.Line.Send(Say(News.Friends, w =>
            {
                w.Int(users.Length);
                foreach (var user in users)
                {
                    var friend = sessions.GetValueOrDefault(user);
                    w.Text(user).Bool(friend is not null).Text(friend?.Room?.Name ?? "");
                }
            }));
        }
    }

    /// <summary>Each request ends in one message: the room, or why not.</summary>
    internal void EnterRoom(Session session, Request request, MessageReader reader)
    {
        lock (gate)
        {
            if (session.IsClosed || session.Room is not null) return;
            if (Enter(session, request, ref reader) is { } refusal) session.Line.Send(Say(News.Refused, w => w.Byte((byte)request).Byte((byte)refusal)));
            else session.Lobby = null;
        }
    }

    internal void LeaveRoom(Session session)
    {
        lock (gate)
        {
            if (session.Room is null) return;
            session.Room.Leave(session.Seat!, session);
            (session.Room, session.Seat) = (null, null);
        }
    }

    internal Packet Say(News news, Action<MessageWriter> write)
    {
        lock (gate)
        {
            write(writer.Begin((byte)news));
            return new Packet(writer.ToArray());
        }
    }

    private Refusal? Enter(Session session, Request request, ref MessageReader reader)
    {
        if (request == Request.JoinRandom) return JoinRandom(session, ref reader);
        var name = reader.Text();
        var seen = request == Request.Rejoin ? reader.Int() : -1;
        if (name.Length == 0) name = Guid.NewGuid().ToString();
        var key = (session.Caller.Version, name);
        var isNew = false;
        if (rooms.TryGetValue(key, out var room))
        {
            if (request == Request.Create) return Refusal.NameTaken;
        }
        else
        {
            if (request is Request.Join or Request.Rejoin) return Refusal.NotFound;
            room = new Room(this, key.Version, name, ref reader);
            var other = room.TakesSimilar ? FindRandom(session, room.MaxPlayers, room.ListedProperties) : null;
            isNew = other is null;
            if (isNew) rooms.Add(key, room);
            else room = other!;
        }
        return Sit(session, room, onlyBack: request == Request.Rejoin, seen, isNew);
    }

    private Refusal? JoinRandom(Session session, ref MessageReader reader)
    {
        var players = reader.Int();
        var wanted = new PropertyTable();
        wanted.Merge(ref reader);
        return FindRandom(session, players, wanted) is { } room ? Sit(session, room, onlyBack: false, seen: -1, isNew: false) : Refusal.NoneFits;
    }

    /// <summary>The fullest room, and of those the oldest.</summary>
    private Room? FindRandom(Session session, int players, PropertyTable wanted)
    {
        var (best, most) = ((Room?)null, 0);
        foreach (var room in rooms.Values)
            if (room.Version == session.Caller.Version && room.Fits(session.Caller.User, players, wanted) is var taken && taken > most) (best, most) = (room, taken);
        return best;
    }

    private static Refusal? Sit(Session session, Room room, bool onlyBack, int seen, bool isNew)
    {
        if (room.Enter(session, onlyBack, seen, isNew, out var seat) is { } refusal) return refusal;
        (session.Room, session.Seat) = (room, seat);
        return null;
    }

    private void Introduce(MessageWriter w)
    {
        w.Double(Now).Text(Id).Int(earlier?.Count ?? 0);
        foreach (var server in earlier ?? []) w.Text(server.Id).Double(server.Life);
    }

    /// <summary>All rooms are made in the lobby without a name.</summary>
    private Packet ListRooms(string version, string lobby) => Say(News.RoomList, w =>
    {
        var listed = rooms.Values.Where(room => lobby.Length == 0 && room.Version == version && room.IsListed).ToArray();
        w.Int(listed.Length);
        foreach (var room in listed) room.WriteListing(w);
    });
}

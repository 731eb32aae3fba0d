namespace Ostrelle.Rooms;

/// <summary>
/// All rooms of one place, and who is connected. It has neither sockets nor threads of its own: lines bring messages, from
/// any thread, and <see cref="Step"/> lets time pass.
/// </summary>
/// <param name="earlier">Those whose players may still ask what has become of their rooms.</param>
public sealed partial class RoomServer(TimeProvider clock, IReadOnlyList<EarlierServer>? earlier = null, RoomLimits? limits = null)
{
    /// <summary>Without a sign of life for so long, a client counts as gone.</summary>
    private const double LongestSilence = 5;
    private const double BetweenInvitations = 1;

    /// <summary>So long a line stays open for its last message.</summary>
    private const double Farewell = 1;
    private const double BetweenSteps = 0.05;
    private const int MostFriends = 2000;
    private const int MostInvitations = 20;

    /// <summary>What others see of a player's room. Whoever knew its name could follow him there.</summary>
    private const string HiddenName = "private";

    private readonly long start = clock.GetTimestamp();
    private readonly double startedAt = (clock.GetUtcNow() - DateTimeOffset.UnixEpoch).TotalSeconds;

    /// <summary>Guards who is where. A room's own lock is only ever taken inside this one, never the other way round.</summary>
    private readonly Lock gate = new();
    private readonly Dictionary<string, Session> sessions = [];
    private readonly Dictionary<(string Version, string Name), Room> rooms = [];
    private readonly MessageWriter writer = new();
    private readonly Dictionary<string, Ration> rations = [];
    private readonly Dictionary<UInt128, Allowance> networks = [];
    private readonly Queue<(double Due, IClientLine Line)> dismissed = [];
    private double invitedAt;
    private double steppedAt;

    /// <summary>No other start has the same.</summary>
    public string Id { get; init; } = Guid.NewGuid().ToString("N");

    /// <summary>Those whose players may still ask what has become of their rooms.</summary>
    public IReadOnlyList<EarlierServer> Earlier { get; set; } = earlier ?? [];

    public int RoomCount => rooms.Count;

    public int PlayerCount => sessions.Count;

    /// <summary>Seconds since 1970, about the same on all servers and exactly for all members of a room. It never goes back.</summary>
    public double Now => startedAt + clock.GetElapsedTime(start).TotalSeconds;

    public RoomLimits Limits { get; } = limits ?? new();

    /// <summary>
    /// Hears of everybody who gets a place in the final of a public tournament, for there he may win something: his id, the arena, and
    /// how many the tournament is for. It is called inside locks and must not wait.
    /// </summary>
    public Action<string, int, int>? FinalEntered { get; set; }

    internal OpenRooms OpenRooms { get; } = new();

    /// <summary>A second connection of the same player replaces the first.</summary>
    private Session Connect(Caller caller, IClientLine line, EarlierServer[] lost)
    {
        lock (gate)
        {
            var ration = FindRation(caller);
            if (ration.Session is { } old) Close(old);
            var session = sessions[caller.User] = ration.Session = new Session(this, caller, line, ration);
            if (expected.Remove(caller.User, out var known)) session.Avoided = known.Avoided;
            Welcome(line, ration.CalledOff is { } room ? [.. lost, room] : lost);
            return session;
        }
    }

    private Ration FindRation(Caller caller)
    {
        if (!networks.TryGetValue(caller.Network, out var network))
            networks[caller.Network] = network = new((double)Limits.BytesAtOnce * Limits.SharesPerAddress, (double)Limits.BytesPerSecond * Limits.SharesPerAddress);
        if (!rations.TryGetValue(caller.Owner, out var ration)) rations[caller.Owner] = ration = new Ration(Limits, network);
        ration.Network = network;
        return ration;
    }

    private void ForgetRations()
    {
        var used = new HashSet<Allowance>();
        foreach (var (owner, ration) in rations)
            if (ration.IsUnused(Now)) rations.Remove(owner);
            else used.Add(ration.Network);
        foreach (var (address, network) in networks)
            if (!used.Contains(network) && network.IsUntouched(Now)) networks.Remove(address);
    }

    /// <summary>The whole process has stood still, and the games have given their matches up: it goes on without them.</summary>
    /// <param name="life">Until when it was there for its players.</param>
    public void CallOffAll(double life)
    {
        lock (gate)
        {
            foreach (var session in sessions.Values) Close(session);
            foreach (var room in rooms.Values)
            {
                room.CallOff(life);
                End(room);
            }
        }
    }

    /// <summary>Closes what has fallen silent, ends rooms whose time is over and tells who is invited. Call it as often as you like.</summary>
    public void Step()
    {
        lock (gate)
        {
            if (Now - steppedAt < BetweenSteps) return;
            steppedAt = Now;
            // What is closed may go from the table on the way.
            foreach (var session in sessions.Values)
                if (Now - session.HeardAt >= LongestSilence) Close(session);
            foreach (var room in rooms.Values)
                if (room.Step(steppedAt)) End(room);
            while (dismissed.TryPeek(out var next) && next.Due <= Now) dismissed.Dequeue().Line.Close();
            if (Now - invitedAt < BetweenInvitations) return;
            invitedAt = Now;
            ForgetRations();
            ForgetExpected();
            // Random joins need no list, so only friends who are awaited get one.
            foreach (var user in OpenRooms.TakeUninformed())
                if (sessions.TryGetValue(user, out var session)) TellOfRooms(session);
        }
    }

    /// <summary>His client gets to know why.</summary>
    internal void Dismiss(Session session, string reason)
    {
        lock (gate)
        {
            if (session.IsClosed) return;
            session.Line.Send(Say(News.Dismissed, w => w.Text(reason)));
            Forget(session);
            dismissed.Enqueue((Now + Farewell, session.Line));
        }
    }

    internal void Close(Session session)
    {
        lock (gate)
        {
            if (session.IsClosed) return;
            Forget(session);
            session.Line.Close();
        }
    }

    internal void JoinLobby(Session session, string lobby)
    {
        lock (gate)
        {
            // All rooms are made in the lobby without a name.
            session.IsInLobby = lobby.Length == 0;
            session.Line.Send(Say(News.JoinedLobby, static _ => { }));
            OpenRooms.Inform(session.Caller.User);
        }
    }

    internal void LeaveLobby(Session session)
    {
        lock (gate)
        {
            session.IsInLobby = false;
            session.Line.Send(Say(News.LeftLobby, static _ => { }));
        }
    }

    internal static string[] ReadUsers(ref MessageReader reader) => [.. reader.Values().OfType<string>().Distinct().Take(MostFriends)];

    internal void TellFriends(Session session, string[] users, Friend[] elsewhere)
    {
        session.Friends = [.. users];
        var present = FindPresent(users).Concat(elsewhere).DistinctBy(static friend => friend.User).ToDictionary(static friend => friend.User);
        session.Line.Send(Say(News.Friends, w =>
        {
            w.Int(users.Length);
            foreach (var user in users)
            {
                var friend = present.GetValueOrDefault(user);
                w.Text(user).Bool(friend is not null).Text(friend?.Room ?? "");
            }
        }));
    }

    /// <summary>Each request ends in one message: the room, or why not.</summary>
    internal void EnterRoom(Session session, Request request, MessageReader reader)
    {
        lock (gate)
        {
            if (session.IsClosed || session.Room is not null) return;
            if (Enter(session, request, ref reader) is { } refusal) session.Line.Send(Say(News.Refused, w => w.Byte((byte)request).Byte((byte)refusal)));
            else session.IsInLobby = false;
        }
    }

    internal void LeaveRoom(Session session, bool hasWaitedInVain = false)
    {
        lock (gate)
        {
            if (session.Room is null) return;
            if (hasWaitedInVain) session.Avoid(session.Room);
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
        if (!session.Ration.MayEnter(Now)) return Refusal.TooMany;
        if (request == Request.JoinRandom) return JoinRandom(session, ref reader);
        var name = reader.Text();
        var seen = request == Request.Rejoin ? reader.Int() : -1;
        if (name.Length == 0) name = Guid.NewGuid().ToString();
        var key = (session.Caller.Version, name);
        var isNew = false;
        if (rooms.TryGetValue(key, out var room))
        {
            if (request == Request.Create) return Refusal.NameTaken;
            if (!room.IsFor(session.Caller.User)) return Refusal.NotFound;
        }
        else
        {
            if (request is Request.Join or Request.Rejoin) return Refusal.NotFound;
            if (!session.Ration.HasPlace) return Refusal.TooMany;
            room = new Room(this, session, name, ref reader);
            if (!room.MayBeMadeBy(session.Caller.User)) return Refusal.NameTaken;
            var other = room.TakesSimilar ? FindRandom(room.Kind, session.Caller.User, session.Avoided) : null;
            isNew = other is null;
            if (isNew) Add(room, session);
            else room = other!;
        }
        return Sit(session, room, onlyBack: request == Request.Rejoin, seen, isNew);
    }

    private Refusal? JoinRandom(Session session, ref MessageReader reader)
    {
        var players = reader.Int();
        var wanted = new PropertyTable();
        wanted.Merge(ref reader);
        var kind = Room.DescribeKind(session.Caller.Version, players, wanted);
        return FindRandom(kind, session.Caller.User, session.Avoided) is { } room ? Sit(session, room, onlyBack: false, seen: -1, isNew: false) : Refusal.NoneFits;
    }

    /// <summary>The fullest room, and of those the one where somebody has waited longest.</summary>
    private Room? FindRandom(string kind, string user, Avoided[] avoided)
    {
        var (best, most) = ((Room?)null, 0);
        foreach (var room in OpenRooms.FindKind(kind))
            if (room.CountWaiting(user) is var waiting && waiting > most && !room.IsAmong(avoided)) (best, most) = (room, waiting);
        return best;
    }

    private Refusal? Sit(Session session, Room room, bool onlyBack, int seen, bool isNew)
    {
        if (room.Enter(session, onlyBack, seen, isNew, out var seat) is { } refusal) return refusal;
        session.Ration.NoteEntry(Now);
        (session.Room, session.Seat, session.EnteredAt) = (room, seat, Now);
        Move(session.Ration, seat);
        return null;
    }

    /// <summary>Nobody sits in two rooms: those who wait for him there go on without him.</summary>
    private static void Move(Ration ration, Seat? to)
    {
        if (ration.Seat is { } from && from != to) from.Room.Vacate(from);
        ration.Seat = to;
    }

    /// <param name="lost">What has become of those that the player has asked for.</param>
    private void Welcome(IClientLine line, EarlierServer[] lost) => line.Send(Say(News.Welcome, w =>
    {
        EarlierServer[] ended = [.. lost, .. Earlier];
        w.Double(Now).Text(Id).Int(ended.Length);
        foreach (var server in ended) w.Text(server.Id).Double(server.Life);
    }));

    /// <summary>Whoever opens another room has turned his back on the last one, where nobody would ever find him.</summary>
    private void Add(Room room, Session maker)
    {
        if (maker.Ration.LastRoom is { IsForsaken: true } last) End(last);
        rooms.Add((room.Version, room.Name), maker.Ration.LastRoom = room);
        maker.Ration.TakePlace();
    }

    private void End(Room room)
    {
        rooms.Remove((room.Version, room.Name));
        room.End();
    }

    private void Forget(Session session)
    {
        session.IsClosed = true;
        session.Ration.Session = null;
        if (sessions.GetValueOrDefault(session.Caller.User) == session) sessions.Remove(session.Caller.User);
        LeaveRoom(session);
    }

    /// <summary>
    /// Strangers could fill the list. So it begins with those whom the player has asked for, and has an end. Those whose games have another version
    /// come after all others: he can't go there, and they need not wait for him.
    /// </summary>
    private void TellOfRooms(Session session)
    {
        var caller = session.Caller;
        var here = from room in OpenRooms.FindInvitations(caller.User)
                   where room.CountWaiting(caller.User) > 0
                   select (Server: Id, room.Version, room.Name, Write: (Func<byte[]>)room.WriteListing);
        var elsewhere = from room in invitations[caller.User]
                        where caller.Travels || room.Version != caller.Version
                        select (room.Server, room.Version, Name: room.Room, Write: (Func<byte[]>)(() => room.Listing));
        var told = here.Concat(elsewhere).OrderByDescending(room => session.Friends.Contains(Room.HostOf(room.Name))).Take(MostInvitations)
            .ToLookup(room => room.Version == caller.Version);
        if (session.IsInLobby) session.Line.Send(Say(News.RoomList, w =>
        {
            foreach (var canGo in new[] { true, false })
            {
                w.Int(told[canGo].Count());
                foreach (var room in told[canGo]) w.Raw(room.Write());
            }
        }));
        foreach (var room in told[false])
            if (room.Server == Id) TurnAway(room.Version, room.Name, caller.User, caller.Version);
            else _ = Neighbours!.TurnAwayAsync(room.Server, room.Version, room.Name, caller.User, caller.Version);
    }
}

namespace Ostrelle.Rooms;

/// <summary>
/// A room: its members' seats, its table of properties and its events in their one order. Whatever changes here is told as an
/// event, inside the room's lock, so all members get everything in the same order.
/// </summary>
internal sealed partial class Room
{
    /// <summary>How much may be said about a room to those who aren't there: many hear it, again and again.</summary>
    private const int LongestListing = 2048;

    /// <summary>Two players' codes and the time.</summary>
    private const int LongestName = 300;

    /// <summary>An outage breaks all lines within so many seconds: some are only silent at first.</summary>
    private const double LongestBreak = 10;

    private readonly Lock gate = new();
    private readonly RoomServer server;
    private readonly MessageWriter writer = new();
    private readonly List<Seat> seats = [];
    private readonly PropertyTable properties = new();

    /// <summary>What the lobby shows, and strangers look for: as it was when the room was made.</summary>
    private readonly PropertyTable listed;

    /// <summary>What strangers look for, and what makes the room's time: nobody but the master changes it.</summary>
    private readonly HashSet<string> madeWith = [];

    /// <summary>Those who may come; none if anybody may.</summary>
    private readonly string[]? circle;

    /// <summary>That of its maker.</summary>
    private readonly Ration ration;
    private readonly TimeSpan playerTime;
    private readonly TimeSpan emptyTime;

    /// <summary>The latest events: all that somebody may not have got yet.</summary>
    private readonly Queue<RoomEvent> recent = [];

    /// <summary>Calls that everybody gets who comes later.</summary>
    private readonly List<RoomEvent> buffered = [];

    /// <summary>Those whose lines all broke at once, in the middle of a match; none as long as somebody is there.</summary>
    private List<Seat> cutOff = [];

    private int backlog;
    private int lastNumber;
    private int lastActor;
    private int master;
    private readonly double madeAt;
    private double emptySince;

    /// <summary>Nothing happens by itself before.</summary>
    private double quietUntil;
    private readonly int madeFor;
    private int maxPlayers;
    private bool isOpen;
    private bool isVisible;
    private bool isReported;

    public Room(RoomServer server, Session maker, string name, ref MessageReader options)
    {
        (this.server, Version, Name, ration) = (server, maker.Caller.Version, name, maker.Ration);
        maxPlayers = madeFor = Math.Min(options.Int(), server.Limits.SeatsPerRoom);
        (isOpen, isVisible, TakesSimilar) = (options.Bool(), options.Bool(), options.Bool());
        (playerTime, emptyTime) = (ReadStay(ref options), ReadStay(ref options));
        var keys = options.Values().OfType<string>().ToHashSet();
        var made = new List<Property>();
        PropertyTable.Read(ref options, made);
        foreach (var property in made)
        {
            properties.Set(property);
            madeWith.Add(property.Key);
            if (property.Key == RoomKeys.Circle) circle = (new MessageReader(property.Value).Value() as string)?.Split(';').Distinct().ToArray();
        }
        emptySince = madeAt = server.Now;
        listed = properties.Pick(keys);
        Kind = DescribeKind(Version, maxPlayers, listed, Circle);
        if (name.Length > LongestName || Kind.Length > LongestListing || Size > server.Limits.KeptPerPlayer) throw new FormatException("No game makes a room with so much in it.");
    }

    /// <summary>What somebody looks for, in one text.</summary>
    public static string DescribeKind(string version, int players, PropertyTable listed, params IEnumerable<string> circle) =>
        $"{version} {players} {string.Join(';', circle)} {listed.Describe()}";

    /// <summary>An invitation has the code of its host in front: "0815;4711;…".</summary>
    public static string HostOf(string room) => room.Split(';')[0];

    public string Version { get; }

    public string Name { get; }

    /// <summary>Who has asked for it would as well go to another one of its kind.</summary>
    public bool TakesSimilar { get; }

    public int MaxPlayers => maxPlayers;

    /// <summary>Where its master lives. Whether a match ever begins there is up to him.</summary>
    public UInt128 HostNetwork
    {
        get
        {
            lock (gate) return seats.Find(seat => seat.Actor == master)?.Caller.Network ?? 0;
        }
    }

    /// <summary>Those who look for rooms of one kind can share one.</summary>
    public string Kind { get; }

    /// <summary>Whether the server leads others here: it writes that down itself.</summary>
    public bool IsListed { get; set; }

    /// <summary>How many get what a member writes: he himself, too.</summary>
    public int MemberCount
    {
        get
        {
            lock (gate) return seats.Count;
        }
    }

    /// <summary>For players from anywhere, who would find somebody there.</summary>
    public int FreeSeats
    {
        get
        {
            lock (gate) return CountFreeSeats();
        }
    }

    /// <summary>Its maker has gone, and nobody else has ever come.</summary>
    public bool IsForsaken
    {
        get
        {
            lock (gate) return lastActor <= 1 && FirstPresent() is null;
        }
    }

    /// <summary>Those whom it is meant for, and who alone know of it; empty where anybody may come.</summary>
    public IReadOnlyList<string> Circle => circle ?? [];

    /// <summary>Friends are never avoided.</summary>
    public bool IsAmong(Avoided[] avoided) =>
        avoided.Length > 0 && circle is null && HostNetwork is var host && Array.Exists(avoided, rooms => rooms.Network == host && madeAt < rooms.Before);

    public bool IsFor(string user) => circle is null || circle.Contains(user);

    /// <summary>Nobody invites in the name of somebody else, or waits for the guest under the name of his invitation.</summary>
    public bool MayBeMadeBy(string user) => circle is null && !Name.Contains(';') || HostOf(Name) == user && IsFor(user) && Circle.Count <= server.Limits.SeatsPerRoom;

    /// <summary>How many seats are taken, if somebody waits there and this user isn't one of them; 0 if not.</summary>
    public int CountWaiting(string user)
    {
        lock (gate) return CountFreeSeats() > 0 && Find(user) is null ? seats.Count : 0;
    }

    /// <summary>Whether somebody waits there now. The next change is reported again.</summary>
    public bool TakeReport()
    {
        lock (gate)
        {
            isReported = false;
            return CountFreeSeats() > 0;
        }
    }

    /// <summary>Lets a user in, or back to the seat that he still has.</summary>
    /// <param name="seen">The last event that he had when his connection broke; -1 if he remembers nothing.</param>
    public Refusal? Enter(Session session, bool onlyBack, int seen, bool isNew, out Seat? seat)
    {
        lock (gate)
        {
            quietUntil = 0;
            seat = seats.Find(seat => seat.Ration == session.Ration);
            if (seat is null)
            {
                if (onlyBack) return Refusal.SeatExpired;
                if (!isOpen && !isNew) return Refusal.Closed;
                if (seats.Count >= maxPlayers || Size > server.Limits.KeptPerRoom) return Refusal.Full;
                seats.Add(seat = new Seat(this, ++lastActor, session.Caller, session.Ration));
                Publish(EventKind.PlayerEntered, seat.Actor, seat.WriteTo);
            }
            Publish(EventKind.ActivityChanged, seat.Actor, static w => w.Bool(false));
            if (!seats.Exists(static other => !other.IsAway)) MakeMaster(seat);
            var continues = seen >= 0 && (recent.Count == 0 ? seen == lastNumber : seen >= recent.Peek().Number - 1);
            if (!continues) seat.Received = 0;
            seat.Session = session;
            cutOff = [];
            seat.Seen = continues ? seen : lastNumber;
            session.Line.Send(Describe(seat, continues, isNew));
            foreach (var e in continues ? recent : (IEnumerable<RoomEvent>)buffered)
                if (e.Number > (continues ? seen : 0) && e.Concerns(seat.Actor)) session.Line.Send(e.Packet);
            Report();
            return null;
        }
    }

    /// <summary>The member has gone away; his seat stays for a while.</summary>
    public void Leave(Seat seat, Session session)
    {
        lock (gate)
        {
            if (seat.Session != session) return;
            seat.Session = null;
            seat.AwaySince = server.Now;
            Publish(EventKind.ActivityChanged, seat.Actor, static w => w.Bool(true));
            if (FirstPresent() is null) cutOff = seats.FindAll(other => server.Now - other.AwaySince < LongestBreak && IsPlaying(other));
            if (seat.Actor == master && FirstPresent() is { } next) MakeMaster(next);
            Report();
        }
    }

    /// <summary>
    /// An invited player can't come, for his game has another version. Whoever waits hears it once, as if he had looked in and left: games of all
    /// versions take that for a no.
    /// </summary>
    public void TurnAway(string user, string version)
    {
        lock (gate)
        {
            if (!isOpen) return;
            isOpen = false;
            var visit = new Seat(this, ++lastActor, new Caller(user, "", version), ration);
            visit.Properties.Set(new(RoomKeys.Version, new MessageWriter().Value(version).ToArray()));
            Publish(EventKind.PlayerEntered, visit.Actor, visit.WriteTo);
            Report();
        }
    }

    /// <summary>Something that a member does.</summary>
    public void Act(Seat seat, Session session, Request request, MessageReader reader)
    {
        lock (gate)
        {
            if (seat.Session != session) return;
            seat.Received++;
            switch (request)
            {
                case Request.SetProperties: Change(EventKind.PropertiesChanged, properties, seat, reader); break;
                case Request.SetPlayerProperties: Change(EventKind.PlayerPropertiesChanged, seat.Properties, seat, reader); break;
                case Request.SetOptions: ChangeOptions(seat, ref reader); break;
                case Request.Call: PassOn(seat, ref reader); break;
                case Request.SetMaster:
                    var actor = reader.Int();
                    if (seat.Actor == master && seats.Find(other => other.Actor == actor && !other.IsAway) is { } next) MakeMaster(next);
                    break;
            }
        }
    }

    /// <summary>Notes what a member has got and says how much has come from him.</summary>
    public int Acknowledge(Seat seat, int seen)
    {
        lock (gate)
        {
            seat.Seen = Math.Max(seat.Seen, Math.Min(seen, lastNumber));
            return seat.Received;
        }
    }

    /// <summary>Its player sits somewhere else now.</summary>
    public void Vacate(Seat seat)
    {
        lock (gate)
            if (seats.Remove(seat)) Clear(seat);
    }

    /// <summary>Gives up seats whose time is over and events that everybody has.</summary>
    /// <returns>Whether the room is over: nobody has a seat, and nobody will come.</returns>
    public bool Step(double now)
    {
        // Most of the rooms of a busy server have been left, and are not even looked into.
        if (now < quietUntil) return false;
        lock (gate)
        {
            for (var i = seats.Count - 1; i >= 0; i--)
                if (seats[i] is { IsAway: true } seat && now - seat.AwaySince >= playerTime.TotalSeconds)
                {
                    seats.RemoveAt(i);
                    Clear(seat);
                }
            // Who was alone, or with bots, may have pulled his plug: he has lost.
            if (seats.Count == 0 && cutOff.Count > 1) CallOff(cutOff, life: cutOff.Max(static seat => seat.AwaySince));
            var everybodyHas = lastNumber;
            foreach (var seat in seats) everybodyHas = Math.Min(everybodyHas, seat.Seen);
            while (recent.TryPeek(out var first) && (first.Number <= everybodyHas || backlog > server.Limits.Backlog))
            {
                backlog -= first.Size;
                recent.Dequeue();
            }
            var end = emptySince + emptyTime.TotalSeconds;
            quietUntil = seats.Count == 0 ? end : FirstPresent() is null ? seats.Min(static seat => seat.AwaySince) + playerTime.TotalSeconds : 0;
            return seats.Count == 0 && now >= end;
        }
    }

    /// <summary>The whole server has stood still, and nobody has won here.</summary>
    /// <param name="life">Until when it was there for its players.</param>
    public void CallOff(double life)
    {
        lock (gate) CallOff(seats.FindAll(IsPlaying), life);
    }

    /// <summary>The room has gone.</summary>
    public void End()
    {
        lock (gate)
            foreach (var seat in seats) seat.GiveUp();
        ration.ReturnPlace();
        if (ration.LastRoom == this) ration.LastRoom = null;
    }

    /// <summary>The room as the lobby shows it.</summary>
    public byte[] WriteListing()
    {
        lock (gate)
        {
            var list = new MessageWriter().Text(Name).Bool(isOpen).Int(seats.Count).Int(maxPlayers);
            listed.WriteTo(list);
            return list.ToArray();
        }
    }

    /// <summary>They hear of it when they come back.</summary>
    private void CallOff(List<Seat> players, double life)
    {
        foreach (var player in players) player.Ration.CalledOff = new(Name, life);
        cutOff = [];
    }

    private void Clear(Seat seat)
    {
        seat.GiveUp();
        keptBeside -= seat.Properties.Size;
        if (seats.Count == 0) emptySince = server.Now;
        quietUntil = 0;
        Publish(EventKind.PlayerGone, seat.Actor, static _ => { });
        Report();
    }

    private Seat? Find(string user) => seats.Find(seat => seat.Caller.User == user);

    private Seat? FirstPresent() => seats.Find(static seat => !seat.IsAway);

    private void MakeMaster(Seat seat)
    {
        if (master == seat.Actor) return;
        var isFirst = master == 0;
        master = seat.Actor;
        if (!isFirst) Publish(EventKind.MasterSwitched, seat.Actor, static _ => { });
    }

    /// <summary>Who goes closes the room behind him. Only the master opens it.</summary>
    private void ChangeOptions(Seat author, ref MessageReader reader)
    {
        var (isMaster, players) = (author.Actor == master, reader.Int());
        maxPlayers = Math.Min(players, isMaster ? server.Limits.SeatsPerRoom : maxPlayers);
        (isOpen, isVisible) = (reader.Bool() && (isMaster || isOpen), reader.Bool() && (isMaster || isVisible));
        Publish(EventKind.OptionsChanged, author.Actor, WriteOptions);
        Report();
    }

    /// <summary>Who looks for rooms may find it from now on, or no longer does.</summary>
    private void Report()
    {
        if (isReported) return;
        isReported = true;
        server.OpenRooms.Report(this);
    }

    private int CountFreeSeats() => isOpen && isVisible && Size <= server.Limits.KeptPerRoom && FirstPresent() is not null ? Math.Max(0, maxPlayers - seats.Count) : 0;

    private TimeSpan ReadStay(ref MessageReader options) => TimeSpan.FromMilliseconds(Math.Clamp(options.Int(), 0, server.Limits.LongestStay.TotalMilliseconds));

    private void PassOn(Seat caller, ref MessageReader reader)
    {
        var (target, isBuffered) = ((CallTarget)reader.Byte(), reader.Bool());
        var call = reader.Rest.ToArray();
        if (isBuffered && !Keep(caller, call.Length + RoomEvent.Each, isInTable: false)) return;
        var receiver = target switch { CallTarget.Master => master, CallTarget.Others => -caller.Actor, _ => 0 };
        var e = Publish(EventKind.Called, caller.Actor, w => w.Bool(caller.Actor == master).Double(server.Now).Raw(call), receiver);
        if (isBuffered) buffered.Add(e);
    }

    private RoomEvent Publish(EventKind kind, int author, Action<MessageWriter> write, int receiver = 0)
    {
        writer.Begin((byte)News.Event).Int(++lastNumber).Byte((byte)kind).Int(author);
        write(writer);
        var e = new RoomEvent(lastNumber, new Packet(writer.ToArray()), receiver);
        recent.Enqueue(e);
        backlog += e.Size;
        foreach (var seat in seats)
            if (e.Concerns(seat.Actor)) seat.Session?.Line.Send(e.Packet);
        return e;
    }

    private Packet Describe(Seat newcomer, bool continues, bool isNew)
    {
        writer.Begin((byte)News.Entered).Bool(isNew).Bool(continues).Text(Name).Int(lastNumber).Int(newcomer.Actor).Int(newcomer.Received).Int(master);
        WriteOptions(writer);
        writer.Int(seats.Count);
        foreach (var seat in seats) seat.WriteTo(writer);
        if (!continues) properties.WriteTo(writer);
        return new Packet(writer.ToArray());
    }

    private void WriteOptions(MessageWriter w) => w.Int(maxPlayers).Bool(isOpen).Bool(isVisible);
}

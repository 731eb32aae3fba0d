namespace Ostrelle.Rooms;

/// <summary>A server in a cluster: what it tells its neighbours, and when it sends a player to one of them.</summary>
public sealed partial class RoomServer
{
    /// <summary>The kinds of matches for which the neighbours are being asked.</summary>
    private readonly HashSet<string> sought = [];

    /// <summary>Whom those avoid who are on their way from a neighbour, and until when they may come.</summary>
    private readonly Dictionary<string, (Avoided[] Avoided, double End)> expected = [];

    /// <summary>The neighbours' ones, by who is invited.</summary>
    private ILookup<string, Invitation> invitations = Enumerable.Empty<Invitation>().ToLookup(static _ => "");

    /// <summary>None for a server on its own.</summary>
    public INeighbours? Neighbours { get; set; }

    /// <summary>The part of a server's id that leads to it: "2.…" can be reached at 2.</summary>
    public static string PlaceOf(string server) => server[..Math.Max(0, server.IndexOf('.'))];

    /// <summary>Where players of other servers could come in.</summary>
    public FreeSeats[] FindFreeSeats()
    {
        lock (gate) return [.. OpenRooms.All.GroupBy(FindWish, static room => room.FreeSeats).Select(static wish => new FreeSeats(wish.Key, wish.Sum())).Where(static wish => wish.Count > 0)];
    }

    /// <summary>Whom somebody here awaits who is not here himself.</summary>
    public Invitation[] FindInvitations()
    {
        lock (gate)
            return [.. from room in OpenRooms.All
                let users = room.Circle.Where(user => !sessions.ContainsKey(user) && room.CountWaiting(user) > 0).ToArray()
                where users.Length > 0
                select new Invitation(Id, room.Version, room.Name, users, room.WriteListing())];
    }

    /// <summary>Those of the users who are here.</summary>
    public Friend[] FindPresent(IEnumerable<string> users)
    {
        lock (gate)
            return [.. from user in users
                let session = sessions.GetValueOrDefault(user)
                where session is not null
                select new Friend(user, true, session.Room is null ? "" : HiddenName)];
    }

    /// <summary>
    /// A player of another server looks for somebody whom he doesn't avoid. If there is one here, he will come, and go on avoiding the same ones.
    /// </summary>
    /// <returns>This server; none if he would find nobody.</returns>
    public string? Expect(string kind, string user, Avoided[] avoided)
    {
        lock (gate)
        {
            if (FindRandom(kind, user, avoided) is null) return null;
            expected[user] = (avoided, Now + LongestSilence);
            return Id;
        }
    }

    /// <summary>The player's last room here, if all had lost it at once.</summary>
    public EarlierServer? FindCalledOff(string owner)
    {
        lock (gate) return rations.GetValueOrDefault(owner)?.CalledOff;
    }

    /// <summary>A player sits down on another server: he isn't here any more.</summary>
    public void Release(string owner)
    {
        lock (gate)
        {
            if (!rations.TryGetValue(owner, out var ration)) return;
            if (ration.Session is { } session) Close(session);
            Move(ration, to: null);
        }
    }

    /// <summary>Somebody can't come to a room here, for his game has another version.</summary>
    public void TurnAway(string roomVersion, string room, string user, string version)
    {
        lock (gate)
            if (rooms.GetValueOrDefault((roomVersion, room)) is { } waiting && waiting.IsFor(user)) waiting.TurnAway(user, version);
    }

    /// <summary>Call it when neighbours have other invitations than before.</summary>
    public void InvitationsChanged()
    {
        lock (gate)
        {
            var before = invitations;
            invitations = Neighbours!.Invitations.SelectMany(static room => room.Users, static (room, user) => (room, user)).ToLookup(static guest => guest.user, static guest => guest.room);
            foreach (var guest in before.Concat(invitations)) OpenRooms.Inform(guest.Key);
        }
    }

    /// <summary>Somebody has come whose identity has been checked. He is told what has become of the server that he has lost.</summary>
    public async Task<Session> ConnectAsync(Caller caller, IClientLine line)
    {
        if (Neighbours is null || caller.LostServer.Length == 0) return Connect(caller, line, []);
        var lost = await FindLostAsync(caller);
        var session = Connect(caller, line, lost);
        if (IsUncertain(lost)) _ = TellEndAsync(session);
        return session;
    }

    /// <summary>Answers a request if that takes the neighbours. False: it is this server's own business.</summary>
    internal async Task<bool> AskNeighboursAsync(Session session, Request request, byte[] message)
    {
        if (request != Request.FindFriends && !session.Ration.MayEnter(Now)) return false;
        if (session.Caller.Travels && await FindElsewhereAsync(session, request, message)) return true;
        if (request is >= Request.JoinRandom and < Request.Rejoin) await Neighbours!.ReleaseAsync(session.Caller.Owner);
        return false;
    }

    private async Task<bool> FindElsewhereAsync(Session session, Request request, byte[] message)
    {
        switch (request)
        {
            case Request.FindFriends:
                var reader = new MessageReader(message.AsSpan(1));
                var users = ReadUsers(ref reader);
                TellFriends(session, users, await Neighbours!.FindFriendsAsync(users));
                return true;
            case Request.JoinOrCreate:
                return FindWished(session, message) is { } room && SendTo(session, await SeekAsync(session, room));
            case Request.Join:
                var name = ReadName(message);
                return !HasRoom(session, name) && SendTo(session, InvitationsFor(session).FirstOrDefault(room => room.Room == name)?.Server);
            case Request.Rejoin when ReadLostServer(message) is { Length: > 0 } server && server != Id:
                var lost = await Neighbours!.FindEndAsync(server);
                if (!lost.HasEnded) return SendTo(session, server);
                // It may not have been certain when he came.
                Welcome(session.Line, [lost]);
                return false;
            default:
                return false;
        }
    }

    private void ForgetExpected()
    {
        foreach (var (user, (_, end)) in expected)
            if (end <= Now) expected.Remove(user);
    }

    /// <summary>What has become of the server that he has lost, and of his room there if everybody had lost that. The last word holds.</summary>
    private async Task<EarlierServer[]> FindLostAsync(Caller caller)
    {
        var lost = await Neighbours!.FindEndAsync(caller.LostServer);
        // One that doesn't answer isn't asked again: his client takes no more than five seconds in all.
        var room = lost.Life == EarlierServer.Endless && lost.Id != Id ? await Neighbours.FindCalledOffAsync(lost.Id, caller.Owner) : null;
        return room is null ? [lost] : [lost, room];
    }

    private static bool IsUncertain(EarlierServer[] lost) => double.IsNaN(lost[^1].Life);

    /// <summary>He need not wait until it is certain, but his stake does.</summary>
    private async Task TellEndAsync(Session session)
    {
        EarlierServer[] lost;
        do lost = await FindLostAsync(session.Caller);
        while (IsUncertain(lost) && !session.IsClosed);
        if (!session.IsClosed) Welcome(session.Line, lost);
    }

    /// <summary>When many search at the same moment, one of them asks, and the others find each other here.</summary>
    private async Task<string?> SeekAsync(Session session, Room room)
    {
        if (session.Avoided.Length > 0 && room.Circle.Count == 0) return await Neighbours!.SeekAsync(room.Kind, session.Caller.User, session.Avoided);
        var wish = FindWish(room);
        lock (gate)
            if (!sought.Add(wish)) return null;
        try
        {
            return await Neighbours!.SeekAsync(wish, room.MaxPlayers - 1);
        }
        finally
        {
            lock (gate) sought.Remove(wish);
        }
    }

    private bool SendTo(Session session, string? server)
    {
        if (server is null || server == Id) return false;
        session.Line.Send(Say(News.Elsewhere, w => w.Text(PlaceOf(server))));
        return true;
    }

    /// <summary>The room that would be opened; none if the player finds one here or can't open it.</summary>
    private Room? FindWished(Session session, byte[] message)
    {
        var reader = new MessageReader(message.AsSpan(1));
        var name = reader.Text();
        if (HasRoom(session, name)) return null;
        var room = new Room(this, session, name, ref reader);
        lock (gate)
            return room.MayBeMadeBy(session.Caller.User) && (!room.TakesSimilar || FindRandom(room.Kind, session.Caller.User, session.Avoided) is null) ? room : null;
    }

    /// <summary>What brings others to a room: that it is of their kind, or its very name. No kind ends like that, whatever the name is.</summary>
    private static string FindWish(Room room) => room.TakesSimilar ? room.Kind : $"{room.Version} {room.Name}!";

    private bool HasRoom(Session session, string name)
    {
        lock (gate) return rooms.ContainsKey((session.Caller.Version, name));
    }

    private IEnumerable<Invitation> InvitationsFor(Session session) =>
        invitations[session.Caller.User].Where(room => room.Version == session.Caller.Version);

    private static string ReadName(byte[] message) => new MessageReader(message.AsSpan(1)).Text();

    /// <summary>Older games don't tell it.</summary>
    private static string ReadLostServer(byte[] message)
    {
        var reader = new MessageReader(message.AsSpan(1));
        reader.Text();
        reader.Int();
        return reader.Rest.Length > 0 ? reader.Text() : "";
    }
}

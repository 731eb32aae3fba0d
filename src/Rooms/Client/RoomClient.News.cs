/*
 * Turns each server message into changes of the client's state, then into notices for the
 * listeners. Read takes the first byte as the kind of news; the fields after it carry no names, so
 * they must be read in exactly the order they were written. State changes before Tell is called,
 * so a listener finds it up to date. ReadEntry sets up Room and ReadEvent keeps it current.
 * IsJoining, IsLeaving and isDeclining, set by the requests, decide how an answer is taken.
 */
namespace Ostrelle.Rooms;

/// <summary>What the server tells, one message after the other.</summary>
public sealed partial class RoomClient
{
    private void Read(byte[] message)
    {
        var reader = new MessageReader(message);
        switch ((News)reader.Byte())
        {
            case News.Welcome:
                time.Begin(reader.Double());
                MeetServer(ref reader);
                if (isConnected)
                {
                    // He has come here for a room, or hears only now what has become of his server.
                    Tell(static listener => listener.OnLostServerKnown());
                    break;
                }
                // Set before anybody is told, as requests such as JoinLobby are dropped while it
                // is false.
                isConnected = true;
                Tell(static listener => listener.OnConnected());
                Tell(static listener => listener.OnConnectedToMaster());
                break;
            case News.Pong: ReadPong(ref reader); break;
            case News.JoinedLobby:
                IsInLobby = true;
                Tell(static listener => listener.OnJoinedLobby());
                break;
            case News.LeftLobby:
                IsInLobby = false;
                Tell(static listener => listener.OnLeftLobby());
                break;
            case News.RoomList:
                // Both calls move the same reader, so their order counts. Rooms of the second list
                // are shown but marked closed, whatever their own flag says.
                Rooms = [.. ReadRooms(ref reader), .. ReadRooms(ref reader).Select(static room => room with { IsOpen = false, HasOtherVersion = true })];
                Tell(static listener => listener.OnRoomListUpdated());
                break;
            case News.Friends:
                var friends = new Friend[reader.Count()];
                for (var i = 0; i < friends.Length; i++) friends[i] = new Friend(reader.Text(), reader.Bool(), reader.Text());
                Friends = friends;
                Tell(static listener => listener.OnFriendListUpdated());
                break;
            // Stands before the general cases, so that a declined room is left at once and
            // OnJoinedRoom is not told. Leave clears isDeclining itself.
            case News.Entered when isDeclining: Leave(); break;
            case News.Refused when isDeclining:
                // Nobody waits there any more. Who has asked for another room meanwhile asks again.
                IsJoining = isDeclining = false;
                // Has to follow the reset of the flags: JoinLobby does nothing while IsJoining is
                // set.
                JoinLobby();
                break;
            // Between Leave and News.Left, an answer to the request given up matches no case and
            // is dropped.
            case News.Refused when !IsLeaving: ReadRefusal((Request)reader.Byte(), (Refusal)reader.Byte()); break;
            case News.Entered when !IsLeaving: ReadEntry(ref reader); break;
            case News.Left:
                IsLeaving = false;
                Tell(static listener => listener.OnLeftRoom());
                Tell(static listener => listener.OnConnectedToMaster());
                break;
            case News.Dismissed:
                Dismissal = reader.Text();
                inbox.Close(Dismissal);
                break;
            case News.Elsewhere when IsJoining: Move(reader.Text()); break;
            // Leave sets Room to null at once, so events still on their way are dropped here.
            case News.Event when Room is not null: ReadEvent(Room, ref reader); break;
        }
    }

    /// <summary>One of an older version says nothing about itself.</summary>
    private void MeetServer(ref MessageReader reader)
    {
        server = reader.Rest.Length > 0 ? reader.Text() : "";
        // Only a server that gives its id sends this list. A further welcome adds to the entries
        // and overwrites those with the same key.
        for (var count = server.Length > 0 ? reader.Count() : 0; count > 0; count--) earlier[reader.Text()] = reader.Double();
    }

    private void ReadPong(ref MessageReader reader)
    {
        var sentAt = reader.Double();
        time.Learn(sentAt, reader.Double());
        // The server sends back this client's own time of sending, so one clock is enough: sent at
        // 12.5 and back at 12.75 makes 250 ms.
        RoundTrip = (int)((time.Local - sentAt) * 1000);
        unanswered = Math.Max(0, unanswered - 1);
        // The server's count of received actions: if 3 were confirmed and it says 5, the two
        // oldest leave the queue and are not sent again after a break.
        Room?.Confirm(reader.Int());
    }

    private void ReadRefusal(Request request, Refusal code)
    {
        // Cleared first, so that a listener can ask for another room as soon as it hears of the
        // refusal.
        IsJoining = false;
        var text = code switch
        {
            Refusal.NotFound => "There is no such room.",
            Refusal.Closed => "The room is closed.",
            Refusal.Full => "The room is full.",
            Refusal.SeatExpired => "The seat in the room has been given up.",
            Refusal.TooMany => "This player has entered too many rooms.",
            _ => "The name is taken.",
        };
        // A failed random join is told without a reason. Join, JoinOrCreate and Rejoin share the
        // last branch.
        if (request == Request.JoinRandom) Tell(static listener => listener.OnRandomJoinFailed());
        else if (request == Request.Create) Tell((code, text), static (listener, why) => listener.OnCreateRoomFailed(why.code, why.text));
        else Tell((code, text), static (listener, why) => listener.OnJoinRoomFailed(why.code, why.text));
    }

    private void ReadEntry(ref MessageReader reader)
    {
        var (isNew, continues, name) = (reader.Bool(), reader.Bool(), reader.Text());
        // A continued room goes on in its old object, which still holds the properties, the
        // reserved view numbers and the unconfirmed actions.
        var room = continues ? LostRoom! : new JoinedRoom(name, server);
        room.KnownUpTo = reader.Int();
        // A continued room keeps its own number because the missed events are still to come: with
        // Seen 40 and KnownUpTo 55, events 41 to 55 are told but don't touch the list of players.
        if (!continues) room.Seen = room.KnownUpTo;
        var actor = reader.Int();
        room.Confirm(reader.Int());
        room.master = reader.Int();
        ReadOptions(room, ref reader);
        var known = room.players.ToArray();
        room.players.Clear();
        for (var count = reader.Count(); count > 0; count--)
        {
            var player = ReadPlayer(ref reader, actor);
            // Whoever holds a player's record from before the connection broke sees what has become of him.
            if (Array.Find(known, other => other.Actor == player.Actor) is { } old) (old.IsInactive, player) = (player.IsInactive, old);
            room.players.Add(player);
        }
        room.Local = room.Find(actor)!;
        // A continued room keeps its table; the changes it missed come as events and are applied
        // then.
        if (!continues) room.Begin(reader.Table());
        (Room, LostRoom, IsJoining, IsInLobby) = (room, null, false, false);
        // Confirm above has dropped what the server already has, so only the rest goes out again,
        // in its old order. A new room has none.
        foreach (var action in room.Unconfirmed) line!.Send(action);
        if (isNew) Tell(static listener => listener.OnCreatedRoom());
        Tell(static listener => listener.OnJoinedRoom());
    }

    private void ReadEvent(JoinedRoom room, ref MessageReader reader)
    {
        var number = reader.Int();
        var (kind, author) = ((EventKind)reader.Byte(), reader.Int());
        // An older event told after entry must not move this back, since Rejoin names it as the
        // last one seen.
        room.Seen = Math.Max(room.Seen, number);
        // What came to pass before the room was entered is told all the same, but the lists are newer.
        var isNews = number > room.KnownUpTo;
        var player = room.Find(author);
        switch (kind)
        {
            case EventKind.PropertiesChanged:
                var changed = reader.Table();
                // Own writes are in the table already; Apply uses the flag to skip those that a
                // newer own write has overtaken.
                room.Apply(changed, isOwn: player == room.Local);
                Tell(changed, static (listener, changed) => listener.OnRoomPropertiesChanged(changed));
                break;
            case EventKind.OptionsChanged when isNews: ReadOptions(room, ref reader); break;
            case EventKind.PlayerPropertiesChanged when isNews:
                foreach (var (key, value) in reader.Table()) player?.Properties[key] = value;
                break;
            case EventKind.Called: ReadCall(player ?? Departed(author), ref reader); break;
            case EventKind.PlayerEntered:
                // Somebody who came and went before this game entered is told as entered but not
                // listed.
                if (player is null) player = ReadPlayer(ref reader, room.Local.Actor);
                if (isNews) room.players.Add(player);
                Tell(player, static (listener, player) => listener.OnPlayerEntered(player));
                break;
            case EventKind.PlayerGone:
                if (isNews) room.players.Remove(player!);
                Tell(player ?? Departed(author), static (listener, player) => listener.OnPlayerGone(player));
                break;
            case EventKind.ActivityChanged when isNews: player!.IsInactive = reader.Bool(); break;
            case EventKind.MasterSwitched:
                // The author of this event is the new master. For an older event, ReadEntry has
                // already set a newer one.
                if (isNews) room.master = author;
                Tell(player ?? Departed(author), static (listener, player) => listener.OnMasterSwitched(player));
                break;
        }
    }

    private void ReadCall(RoomPlayer sender, ref MessageReader reader)
    {
        // Taken from the message and not from room.master, which may have changed since the call
        // was made.
        var (isFromMaster, time) = (reader.Bool(), reader.Double());
        var (view, method) = (reader.Int(), reader.Text());
        Called(new RoomCall(view, method, reader.Values(), sender, isFromMaster, time));
    }

    /// <summary>
    /// Stands in for a member whose record isn't held: only his number is known, and he is not
    /// added to the room's players.
    /// </summary>
    private static RoomPlayer Departed(int actor) => new() { Actor = actor, User = "", Name = "", IsInactive = true };

    private static RoomPlayer ReadPlayer(ref MessageReader reader, int local)
    {
        var actor = reader.Int();
        // Initializers run in the order written here, which is the order in the message; swapping
        // User and Name would swap their values.
        return new RoomPlayer
        {
            Actor = actor, User = reader.Text(), Name = reader.Text(), IsInactive = reader.Bool(), Properties = reader.Table(), IsLocal = actor == local,
        };
    }

    private static void ReadOptions(JoinedRoom room, ref MessageReader reader) =>
        (room.MaxPlayers, room.IsOpen, room.IsVisible) = (reader.Int(), reader.Bool(), reader.Bool());

    /// <summary>A server of an older version has only one list.</summary>
    private static RoomInfo[] ReadRooms(ref MessageReader reader)
    {
        var rooms = new RoomInfo[reader.Rest.Length > 0 ? reader.Count() : 0];
        for (var i = 0; i < rooms.Length; i++) rooms[i] = new RoomInfo(reader.Text(), reader.Bool(), reader.Int(), reader.Int(), reader.Table());
        return rooms;
    }
}

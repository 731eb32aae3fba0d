namespace Ostrelle.Rooms;

/// <summary>What the game can ask for. A request that can't be made now, as a second room while one is being entered, is dropped.</summary>
public sealed partial class RoomClient
{
    public bool IsInLobby { get; private set; }

    /// <summary>A room has been asked for, and the answer has not come.</summary>
    public bool IsJoining { get; private set; }

    public bool IsLeaving { get; private set; }

    public JoinedRoom? Room { get; private set; }

    /// <summary>The room from which a broken connection has taken this game, until another one is entered.</summary>
    public JoinedRoom? LostRoom { get; private set; }

    public bool IsMaster => Room is { } room && room.Master == room.Local;

    /// <summary>The lobby's last list; it can still be read inside a room.</summary>
    public IReadOnlyList<RoomInfo> Rooms { get; private set; } = [];

    /// <summary>The answer to the last question for friends.</summary>
    public IReadOnlyList<Friend> Friends { get; private set; } = [];

    /// <summary>The last request for a room.</summary>
    private byte[] wanted = [];

    private bool isDeclining;

    private bool CanEnter => isConnected && Room is null && !IsJoining && !IsLeaving;

    /// <summary>Changes the name that the members of the next rooms see.</summary>
    public void Rename(string name)
    {
        if (isConnected) Send(Request.Rename, w => w.Text(name));
    }

    /// <param name="name">Empty is the lobby of all rooms.</param>
    public void JoinLobby(string name = "")
    {
        if (CanEnter) Send(Request.JoinLobby, w => w.Text(name));
    }

    /// <summary>Asks for any open room for just so many players whose listed properties have these values.</summary>
    public void JoinRandom(int maxPlayers, Dictionary<string, object?> properties) => Enter(Request.JoinRandom, w => w.Int(maxPlayers).Table(properties));

    /// <param name="name">Empty lets the server find one.</param>
    public void Create(string name, RoomOptions options) => Enter(Request.Create, w => Write(w.Text(name), options));

    public void JoinOrCreate(string name, RoomOptions options) => Enter(Request.JoinOrCreate, w => Write(w.Text(name), options));

    public void Join(string name) => Enter(Request.Join, w => w.Text(name));

    /// <summary>Tells whoever waits in a room that this player doesn't come: he enters and leaves at once, which games of all versions see.</summary>
    public void Decline(string name)
    {
        if (!CanEnter) return;
        isDeclining = true;
        Join(name);
    }

    /// <summary>Goes back to a seat that is still kept, whoever else may enter the room; all that happened meanwhile is told then.</summary>
    public void Rejoin(string name) => Enter(Request.Rejoin, w =>
    {
        w.Text(name).Int(LostRoom?.Name == name ? LostRoom.Seen : -1);
        if (LostRoom?.Name == name) w.Text(LostRoom.Server);
    });

    /// <summary>
    /// The seat stays for the room's time; what was sent before reaches the others, and nothing of the room comes here any more.
    /// A room that has been asked for is not entered, and one that is lost is forgotten.
    /// </summary>
    /// <param name="hasWaitedInVain">No match has begun there: random joins lead to no more rooms of that host as long as this client is connected.</param>
    public void Leave(bool hasWaitedInVain = false)
    {
        LostRoom = null;
        if (Room is null && !IsJoining) return;
        (Room, IsJoining, isDeclining, IsInLobby, IsLeaving) = (null, false, false, false, true);
        Send(Request.Leave, w => w.Bool(hasWaitedInVain));
    }

    /// <summary>One message with all its keys, whoever writes last holds; the writer reads the values at once and is told like all others.</summary>
    public void SetRoomProperties(Dictionary<string, object?> properties)
    {
        if (Room is null) return;
        Act(Request.SetProperties, w => w.Table(properties));
        Room.Write(properties);
    }

    /// <param name="maxPlayers">0 lets nobody in any more.</param>
    public void SetRoomOptions(int maxPlayers, bool isOpen, bool isVisible)
    {
        if (Room is null) return;
        (Room.MaxPlayers, Room.IsOpen, Room.IsVisible) = (maxPlayers, isOpen, isVisible);
        Act(Request.SetOptions, w => w.Int(maxPlayers).Bool(isOpen).Bool(isVisible));
    }

    /// <param name="isBuffered">Whoever comes later gets the call too.</param>
    public void Call(int view, string method, CallTarget target, bool isBuffered, params ReadOnlySpan<object?> arguments)
    {
        if (Room is null) return;
        var values = arguments.ToArray();
        Act(Request.Call, w =>
        {
            w.Byte((byte)target).Bool(isBuffered).Int(view).Text(method).Int(values.Length);
            foreach (var value in values) w.Value(value);
        });
    }

    public void SetMaster(RoomPlayer player)
    {
        if (Room is not null) Act(Request.SetMaster, w => w.Int(player.Actor));
    }

    /// <summary>A new number for an object that belongs to this player.</summary>
    public int AllocatePlayerViewId() => Room is null ? 0 : Room.AllocateView(ViewIds.Of(Room.Local.Actor));

    /// <summary>
    /// A new number for an object that belongs to the room; only the master gets one, all others 0. It is one that nobody has had before, unless
    /// somebody has taken the last one.
    /// </summary>
    public int AllocateSceneViewId() => IsMaster ? Room!.AllocateView(ViewIds.OfRoom(after: Room.HighestSceneView).Concat(ViewIds.OfRoom(after: 0))) : 0;

    public void FindFriends(params string[] users)
    {
        if (!isConnected) return;
        Send(Request.FindFriends, w =>
        {
            w.Int(users.Length);
            foreach (var user in users) w.Value(user);
        });
    }

    private static void Write(MessageWriter w, RoomOptions options)
    {
        w.Int(options.MaxPlayers).Bool(options.IsOpen).Bool(options.IsVisible).Bool(options.OrSimilar);
        w.Int((int)options.PlayerTime.TotalMilliseconds).Int((int)options.EmptyTime.TotalMilliseconds);
        w.Int(options.Listed.Length);
        foreach (var key in options.Listed) w.Value(key);
        w.Table(options.Properties);
    }

    private void Enter(Request request, Action<MessageWriter> write)
    {
        if (!CanEnter) return;
        IsJoining = true;
        line!.Send(wanted = Write(request, write));
    }

    private void Send(Request request, Action<MessageWriter>? write = null) => line!.Send(Write(request, write));

    /// <summary>What happens in a room must not get lost with the connection.</summary>
    private void Act(Request request, Action<MessageWriter> write)
    {
        var message = Write(request, write);
        Room!.Remember(message);
        line!.Send(message);
    }
}

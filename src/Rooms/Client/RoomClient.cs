namespace Ostrelle.Rooms;

/// <summary>
/// This game's side of the rooms. Call <see cref="Deliver"/> once a frame: all notices and calls come from there, one after
/// the other, and it is the sign of life by which the server knows that the game still runs.
/// </summary>
public sealed partial class RoomClient(TimeProvider clock)
{
    private const double BetweenPings = 1;

    /// <summary>A server that is silent for so long has gone.</summary>
    private const double LongestSilence = 5;

    /// <summary>Long before that it may have.</summary>
    private const double UsualSilence = 1;

    private readonly ServerClock time = new(clock);
    private readonly MessageWriter writer = new();

    /// <summary>How long each server has lived that any has told of, and the player's last room if all had lost it.</summary>
    private readonly Dictionary<string, double> earlier = [];
    private string server = "";
    private IRoomListener[] listeners = [];
    private IRoute? route;
    private Caller? caller;
    private ILine? line;
    private Inbox inbox = new();
    private bool isConnected;
    private bool hasHungUp;
    private double openedAt;
    private double pingedAt;
    private int unanswered;

    /// <summary>What a listener throws ends up here, and the next one has its turn.</summary>
    public Action<Exception> Failed { get; set; } = static _ => { };

    /// <summary>Gets the calls of other members, and this game's own.</summary>
    public Action<RoomCall> Called { get; set; } = static _ => { };

    public bool IsConnected => isConnected;

    public bool IsConnecting => line is not null && !isConnected;

    /// <summary>Why the server has ended a connection, if it ever said so.</summary>
    public string? Dismissal { get; private set; }

    /// <summary>The server's time in seconds, alike on all clients; it goes on while the game is paused.</summary>
    public double Time => time.Now;

    /// <summary>In milliseconds.</summary>
    public int RoundTrip { get; private set; }

    /// <summary>The seconds that an answer takes: the last one, or the one that is still due.</summary>
    public double Delay => Math.Max(RoundTrip / 1000.0, unanswered > 0 ? time.Local - pingedAt + (unanswered - 1) * BetweenPings : 0);

    /// <summary>The player's room, if its server may have ended: it is silent, or the line has broken and the room hasn't been found again.</summary>
    public JoinedRoom? RoomInDoubt => Room is not null ? Delay > UsualSilence ? Room : null : !isConnected || IsJoining ? LostRoom : null;

    /// <summary>How many signs of life have had no answer within a second.</summary>
    public int Resent { get; set; }

    /// <summary>Whether a server, or a room that all had lost, had ended by a time of its own clock. Only the server that the game is connected to now knows.</summary>
    public bool HadEnded(string serverOrRoom, double by) => isConnected && earlier.TryGetValue(serverOrRoom, out var life) && life < by;

    /// <summary>Nobody knows yet whether it has ended: <see cref="IRoomListener.OnLostServerKnown"/> follows.</summary>
    public bool MayHaveEnded(string server) => earlier.TryGetValue(server, out var life) && double.IsNaN(life);

    public string State => this switch
    {
        { IsConnected: false } => IsConnecting ? "Connecting" : "Disconnected",
        { Room: not null } => "InRoom",
        { IsLeaving: true } => "LeavingRoom",
        { IsJoining: true } => "JoiningRoom",
        _ => IsInLobby ? "InLobby" : "Connected",
    };

    /// <summary>Who comes in the middle of a notice hears the next one first.</summary>
    public void Add(IRoomListener listener) => listeners = [.. listeners, listener];

    public void Remove(IRoomListener listener) => listeners = [.. listeners.Where(other => other != listener)];

    /// <summary>Ends in one notice of success or failure.</summary>
    public void Connect(IRoute route, Caller caller)
    {
        if (line is not null) return;
        inbox = new Inbox();
        openedAt = time.Local;
        if (LostRoom is not null) caller = caller with { LostServer = LostRoom.Server };
        (this.route, this.caller) = (route, caller);
        line = route.Open(caller, inbox);
    }

    public void Disconnect()
    {
        if (line is null) return;
        hasHungUp = true;
        line.Close();
        inbox.Close("The game has hung up.");
    }

    /// <summary>Passes on what has come since the last frame.</summary>
    public void Deliver()
    {
        if (line is null) return;
        line.Step();
        var messages = inbox.Take(out var end);
        for (var i = 0; i < messages.Count && !hasHungUp; i++) Try(messages[i], Read);
        if (end is not null) End(end);
        else if (isConnected) ShowLife();
        if (IsSilent) Disconnect();
    }

    /// <summary>The server has owed an answer for too long.</summary>
    private bool IsSilent => isConnected ? unanswered * BetweenPings > LongestSilence : time.Local - openedAt >= LongestSilence;

    private void ShowLife()
    {
        if (time.Local - pingedAt < BetweenPings && pingedAt > 0) return;
        if (unanswered > 0) Resent++;
        unanswered++;
        pingedAt = time.Local;
        line!.Send(Write(Request.Ping, w => w.Double(pingedAt).Int(Room?.Seen ?? 0)));
    }

    /// <summary>The room that has been asked for is on another server: the request goes there, and the game hears nothing of it.</summary>
    private void Move(string place)
    {
        line!.Close();
        inbox = new Inbox();
        unanswered = 0;
        line = route!.Open(caller! with { LostServer = "" }, inbox, place);
        line.Send(wanted);
    }

    /// <summary>Whatever was under way is void; the room is remembered, for it may be entered again.</summary>
    private void End(string cause)
    {
        var wasConnected = isConnected;
        line = null;
        inbox = new Inbox();
        if (Room is not null) (LostRoom, Room.LostAt) = (Room, time.Now);
        Room = null;
        (isConnected, hasHungUp, IsInLobby, IsJoining, isDeclining, IsLeaving, unanswered, pingedAt) = (false, false, false, false, false, false, 0, 0);
        if (wasConnected) Tell(static listener => listener.OnDisconnected());
        else Tell(cause, static (listener, cause) => listener.OnConnectFailed(cause));
    }

    private byte[] Write(Request request, Action<MessageWriter>? write = null)
    {
        write?.Invoke(writer.Begin((byte)request));
        if (write is null) writer.Begin((byte)request);
        return writer.ToArray();
    }

    private void Tell(Action<IRoomListener> notice) => Tell(notice, static (listener, notice) => notice(listener));

    private void Tell<T>(T subject, Action<IRoomListener, T> notice)
    {
        foreach (var listener in listeners) Try((listener, subject, notice), static told => told.notice(told.listener, told.subject));
    }

    private void Try<T>(T subject, Action<T> action)
    {
        try
        {
            action(subject);
        }
        catch (Exception e)
        {
            Failed(e);
        }
    }
}

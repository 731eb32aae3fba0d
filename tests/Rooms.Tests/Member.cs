/*
 * Turns the callbacks of a RoomClient into short strings, kept in the order in which they came, so
 * that a test can compare a whole course of events with one list. The member registers itself as
 * listener, and its callbacks go through Hear, which writes the notice down and then runs
 * Reaction. A test acts through Client, Write or Call and breaks the connection through Line.
 */
namespace Ostrelle.Rooms.Tests;

/// <summary>A client that writes down all that it hears.</summary>
internal sealed class Member : IRoomListener
{
    private readonly string user;

    public Member(string user, RoomServer server, TimeProvider clock)
    {
        this.user = user;
        Line = new DirectRoute(server);
        // Failures go straight to Heard and don't run Reaction. A call without arguments ends in a
        // blank, as in "call bye ".
        Client = new RoomClient(clock) { Failed = e => Heard.Add("failed " + e.Message), Called = call => Hear($"call {call.Method} {string.Join(" ", call.Arguments)}") };
        Client.Add(this);
    }

    public RoomClient Client { get; }

    public DirectRoute Line { get; }

    public List<string> Heard { get; } = [];

    /// <summary>What the member does when he hears something.</summary>
    public Action<string> Reaction { get; set; } = static _ => { };

    /// <summary>
    /// Null outside a room, despite the type, so read it after the member has joined.
    /// </summary>
    public JoinedRoom Room => Client.Room!;

    public void Connect(string version = "1", int home = 0) => Client.Connect(Line, new Caller(user, user, version) { Network = (UInt128)home });

    /// <summary>
    /// The copy is made before clearing, so the result stays as it is and the next call returns
    /// just what came since.
    /// </summary>
    public List<string> TakeHeard()
    {
        List<string> heard = [.. Heard];
        Heard.Clear();
        return heard;
    }

    public void Write(string key, object? value) => Client.SetRoomProperties(new() { [key] = value });

    public void Call(string method, CallTarget target = CallTarget.All, bool isBuffered = false, params object?[] arguments) =>
        Client.Call(1, method, target, isBuffered, arguments);

    void IRoomListener.OnConnected() => Hear("connected");

    void IRoomListener.OnConnectedToMaster() => Hear("at master");

    void IRoomListener.OnConnectFailed(string cause) => Hear("connect failed");

    void IRoomListener.OnDisconnected() => Hear("disconnected");

    void IRoomListener.OnLostServerKnown() => Hear("lost server known");

    void IRoomListener.OnJoinedLobby() => Hear("lobby");

    void IRoomListener.OnLeftLobby() => Hear("left lobby");

    /// <summary>
    /// Leaves no notice, so lists of expected notices need not reckon with updates of the room
    /// list.
    /// </summary>
    void IRoomListener.OnRoomListUpdated() { }

    void IRoomListener.OnFriendListUpdated() => Hear("friends");

    void IRoomListener.OnCreatedRoom() => Hear("created");

    void IRoomListener.OnJoinedRoom() => Hear("joined");

    void IRoomListener.OnCreateRoomFailed(Refusal code, string message) => Hear("create failed " + code);

    void IRoomListener.OnRandomJoinFailed() => Hear("random join failed");

    void IRoomListener.OnJoinRoomFailed(Refusal code, string message) => Hear("join failed " + code);

    void IRoomListener.OnLeftRoom() => Hear("left");

    void IRoomListener.OnPlayerEntered(RoomPlayer player) => Hear("+" + player.User);

    void IRoomListener.OnPlayerGone(RoomPlayer player) => Hear("-" + player.User);

    void IRoomListener.OnRoomPropertiesChanged(Dictionary<string, object?> changed) => Hear(string.Join(" ", changed.Select(static entry => $"{entry.Key}={entry.Value}")));

    void IRoomListener.OnMasterSwitched(RoomPlayer master) => Hear("master " + master.User);

    private void Hear(string notice)
    {
        // Written down first, so that whatever Reaction sets off comes later in the list.
        Heard.Add(notice);
        Reaction(notice);
    }
}

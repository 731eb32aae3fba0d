using Ostrelle.Rooms;

namespace Ostrelle.Game;

/// <summary>This game's client of the rooms, and the way to them.</summary>
public static class RoomNetwork
{
    /// <summary>
    /// Only games of the same version meet. It goes up with every change after which two games could come to different ends of the same match:
    /// who sits where, what is played, which step comes next, who has won.
    /// </summary>
    public const string Version = "2.2.0";

    private static readonly Action deliver = Deliver;

    private static RoomClient client;
    private static IRoute route;

    /// <summary>Its notices come with all other news from outside, before the frame callbacks.</summary>
    public static RoomClient Client
    {
        get
        {
            if (client is not null) return client;
            client = new RoomClient(Clock.Device) { Failed = static e => Log.Exception(e), Called = NetworkView.Receive };
            Notices.Add(deliver);
            return client;
        }
    }

    /// <summary>
    /// The rooms are where the web service is. Without one they lie in this game itself: nobody else comes there, but bots do.
    /// </summary>
    public static IRoute Route
    {
        get => route ??= ProductConfig.HasService ? new SignalRRoute(ProductConfig.ServiceAddress) : new DirectRoute(new RoomServer(Clock.Device));
        set => route = value;
    }

    /// <summary>Whether rooms could be reached now: those in this game always can.</summary>
    public static bool IsWithinReach => !ProductConfig.HasService || ConnectivityMonitor.pIsInternetAvailable;

    /// <summary>Until when the player has his seat if he is away from now on, or has been since he lost the room: by the clock of its server.</summary>
    public static double SeatEndIn(JoinedRoom room) => (room == Client.Room ? Client.Time : room.LostAt) + ZVMultiplayerManager.pPlayerTTL / 1000.0;

    /// <summary>The room that he has lost ended while he still had his seat: a match there has no result.</summary>
    public static bool HasLostServer => Client.LostRoom is { } room && HadEnded(room.Name, room.Server, SeatEndIn(room));

    /// <summary>Whether a room went with its server, or everybody in it had lost his line, before the player's seat was given up.</summary>
    public static bool HadEnded(string room, string server, double seatEnd) => Client.HadEnded(server, seatEnd) || Client.HadEnded(room, seatEnd);

    /// <summary>Ends in <see cref="IRoomListener.OnConnected"/> or <see cref="IRoomListener.OnConnectFailed"/>.</summary>
    public static void Connect() =>
        Client.Connect(Route, new Caller(UserData.pBudyCode, UserData.pBudyCode, Version, Utilities.GetUUID() ?? "", Device.Key)
        {
            LostServer = UserData.pInstance is { } user ? (user.EarlierStake ?? user.StakeInDoubt)?.Server ?? "" : "",
        });

    private static void Deliver()
    {
        client.Deliver();
        Notices.Add(deliver);
    }
}

namespace Ostrelle.Game;

/// <summary>The one way to the rooms of online matches. It answers safely before there is a network.</summary>
public static class ZVMultiplayerManager
{
    public enum NetworkQuality
    {
        Good = 0, Poor = 1, Bad = 2, VeryBad = 3,
    }

    private const int DefaultPlayerTtl = 25000;

    private static ZVPhotonNetworkManager mNetworkManager;

    /// <summary>What the network tells; see <see cref="ZVNetworkEventCode"/> for the arguments.</summary>
    public static readonly Signal<ZVNetworkEventCode, object[]> OnNetworkEventCall = new();

    /// <summary>Whether rooms can be reached: without a web service they lie in this game, and no internet is needed.</summary>
    public static bool pIsWithinReach => RoomNetwork.IsWithinReach;

    public static bool pIsConnected => mNetworkManager && mNetworkManager.pIsConnected;

    public static bool mIsInLobby => mNetworkManager && mNetworkManager.pIsInLobby;

    public static bool pIsInRoom => mNetworkManager && mNetworkManager.pIsInRoom;

    /// <summary>He is in a room or on his way there, be it back after a broken connection.</summary>
    public static bool pHasRoom => mNetworkManager && mNetworkManager.pHasRoom;

    /// <summary>-1 outside of rooms.</summary>
    public static int pPlayersInRoom => mNetworkManager ? mNetworkManager.pPlayersInRoom : 0;

    public static int pMaxPlayersInCurrentRoom => mNetworkManager ? mNetworkManager.pMaxPlayersInCurrentRoom : 0;

    public static bool pIsRoomFull => pPlayersInRoom == pMaxPlayersInCurrentRoom;

    public static bool pIsMaster => mNetworkManager && mNetworkManager.pIsMaster;

    /// <summary>The room was entered again after the connection had broken.</summary>
    public static bool pWasRejoined => mNetworkManager && mNetworkManager.pWasRejoined;

    /// <summary>The entity id of the master's player; -1 without one.</summary>
    public static int pMasterID => mNetworkManager ? mNetworkManager.pMasterID : -1;

    /// <summary>How long the seat of somebody who has gone away is kept, in milliseconds.</summary>
    public static int pPlayerTTL => mNetworkManager ? mNetworkManager.pPlayerTtl : DefaultPlayerTtl;

    /// <summary>The service's time in seconds.</summary>
    public static double pServerTime => mNetworkManager ? mNetworkManager.pServerTicks : 0;

    /// <summary>The same for all players of the room.</summary>
    public static DateTime pRoomTime => mNetworkManager ? mNetworkManager.pRoomTime : default;

    public static string pConnectionState => mNetworkManager ? mNetworkManager.pConnectionState : "";

    public static NetworkQuality pNetworkQuality => mNetworkManager ? mNetworkManager.GetNetworkQuality() : NetworkQuality.VeryBad;

    /// <summary>Later calls connect if need be.</summary>
    public static void Init(bool connectToServerOnInit)
    {
        if (!mNetworkManager)
        {
            var host = new SceneObject("NetworkManager") { SurvivesSceneLoads = true };
            mNetworkManager = host.Add<ZVPhotonNetworkManager>();
        }
        mNetworkManager.Init(connectToServerOnInit);
    }

    /// <summary>Drops the connection and makes it anew.</summary>
    public static void ReInit()
    {
        if (mNetworkManager) mNetworkManager.ReInit();
    }

    /// <summary>The account's key proves who comes, also for players with a social account.</summary>
    public static void EstablishConnectionToServer()
    {
        if (mNetworkManager) mNetworkManager.ConnectToServer();
    }

    /// <summary>Whether a lost connection may show that it is being made again.</summary>
    public static void AllowRetryConnectionPopUp(bool state)
    {
        if (mNetworkManager) mNetworkManager.AllowRetryConnectionMessageBox(state);
    }

    public static void JoinLobby(string asPlayer, string lobbyName)
    {
        if (!string.IsNullOrEmpty(asPlayer)) mNetworkManager.SetPlayerName(asPlayer);
        if (!mIsInLobby) mNetworkManager.JoinLobby(lobbyName);
    }

    public static void FetchFriendsStatus(string[] friendIds)
    {
        if (pIsConnected) mNetworkManager.FetchFriendsStatus(friendIds);
    }

    public static void JoinOrCreateRoom(Dictionary<string, object> properties, int maxPlayers, bool isOpen, bool isVisible)
    {
        if (pIsConnected) mNetworkManager.JoinOrCreateRoom(properties, maxPlayers, isOpen, isVisible);
    }

    public static void CreatePrivateRoom(string roomName, Dictionary<string, object> properties, string[] expectedUserIds)
    {
        if (pIsConnected) mNetworkManager.CreatePrivateRoom(roomName, properties, expectedUserIds);
    }

    public static void JoinPrivateRoom(string roomName)
    {
        if (pIsConnected) mNetworkManager.JoinPrivateRoom(roomName);
    }

    /// <summary>Also without a connection: then there is no way back.</summary>
    /// <param name="hasWaitedInVain">Searches lead to no more rooms of that host.</param>
    public static void LeaveRoom(bool hasWaitedInVain = false)
    {
        if (CanLeave()) mNetworkManager.LeaveRoom(hasWaitedInVain);
    }

    /// <summary>Sends everybody away; only the master can.</summary>
    public static void CloseRoom()
    {
        if (CanLeave()) mNetworkManager.CloseRoom();
    }

    public static void SetRoomProperty(string key, object value) => mNetworkManager.SetRoomProperty(key, value);

    /// <summary>One write: everybody gets all of it at once.</summary>
    public static void SetRoomProperty(Dictionary<string, object> properties) => mNetworkManager.SetRoomProperty(properties);

    /// <summary>Outside of rooms it is the last value that any room had.</summary>
    public static T GetRoomProperty<T>(string key, T defaultValue) => mNetworkManager ? mNetworkManager.GetRoomProperty(key, defaultValue) : defaultValue;

    /// <summary>How much later than usual a heartbeat may come, in seconds.</summary>
    public static void SetHeartBeatLatencyOffset(float latency)
    {
        if (pIsInRoom) mNetworkManager.SetHeartBeatLatency(latency);
    }

    public static void SendDataToOthers(string key, object value)
    {
        if (pIsInRoom) mNetworkManager.SendDataToOthers(key, value);
    }

    /// <summary>Everybody in the room logs what its master says, and whoever comes later.</summary>
    public static void MasterLog(string message, string prefix) => mNetworkManager.MasterLog(message, prefix);

    private static bool CanLeave()
    {
        if (pHasRoom) return true;
        ZVDebug.LogError("ZVMultiplayerManager: Not in any room, ignoring leave room call", Mask.Networking);
        return false;
    }
}

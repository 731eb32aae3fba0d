using Ostrelle.Rooms;

namespace Ostrelle.Game;

/// <summary>What the game needs of a network of rooms.</summary>
public interface INetworkManager
{
    bool pIsRunning { get; }

    bool pIsConnected { get; }

    bool pIsInLobby { get; }

    bool pIsInRoom { get; }

    /// <summary>He is in a room or on his way there, be it back after a broken connection.</summary>
    bool pHasRoom { get; }

    /// <summary>The room was entered again after the connection had broken.</summary>
    bool pWasRejoined { get; }

    bool pIsMaster { get; }

    /// <summary>The entity id of the master's player; -1 without one.</summary>
    int pMasterID { get; }

    /// <summary>How long the seat of somebody who has gone away is kept, in milliseconds.</summary>
    int pPlayerTtl { get; }

    int pRoomTtl { get; }

    /// <summary>-1 outside of rooms.</summary>
    int pPlayersInRoom { get; }

    int pMaxPlayersInCurrentRoom { get; }

    /// <summary>The service's time in seconds.</summary>
    double pServerTicks { get; }

    string pConnectionState { get; }

    /// <summary>The same for all players of the room.</summary>
    DateTime pRoomTime { get; }

    IReadOnlyList<Friend> pFriends { get; }

    void Init(bool connectToServerOnInit);

    void DeInit();

    void ReInit();

    void ConnectToServer();

    void DisconnectFromServer();

    void JoinLobby(string name);

    void LeaveLobby();

    void CreatePrivateRoom(string roomName, Dictionary<string, object> properties, string[] expectedUserIds);

    void JoinPrivateRoom(string roomName);

    void JoinOrCreateRoom(Dictionary<string, object> properties, int maxPlayers, bool isOpen, bool isVisible);

    void LeaveRoom();

    void CloseRoom();

    void SendDataToOthers(string key, object value);

    bool HasRoomProperty(string key);

    T GetRoomProperty<T>(string key, T defaultValue);

    void SetRoomProperty(string key, object value);

    void SetRoomProperty(Dictionary<string, object> properties);

    ZVMultiplayerManager.NetworkQuality GetNetworkQuality();

    /// <summary>Whether a lost connection may show that it is being made again.</summary>
    void AllowRetryConnectionMessageBox(bool state);

    /// <param name="latency">How much later than usual a heartbeat may come, in seconds.</param>
    void SetHeartBeatLatency(float latency);

    void SetPlayerName(string name);

    void FetchFriendsStatus(string[] ids);

    ZVNetworkPlayer LocalPlayer { get; }

    List<ZVNetworkPlayer> GetNetworkPlayers();

    void UniversalLog(string message, Mask mask, string prefix);

    void UniversalVitalLog(string message, string prefix);

    void MasterLog(string message, string prefix);
}

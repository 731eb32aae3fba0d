/*
 * None of the methods has a default body, so a class that takes this on must write all of them,
 * and must cast players, causes and arguments from object itself.
 */
namespace Ostrelle.Game;

/// <summary>For those who want the network's events as methods.</summary>
public interface INetworkManagerCallbacks
{
    void OnNetworkEventCallback(ZVNetworkEventCode code, object[] arguments);

    void OnInitComplete();

    void OnInitFailed();

    void OnConnectedToServer();

    void OnConnectionLost(object cause);

    void OnJoiningLobby();

    void OnLeavingLobby();

    void OnCreatingRoom();

    void OnJoiningRoom();

    void OnJoinRoomfailed();

    void OnLeavingRoom();

    void OnOtherPlayerConnected(object player);

    void OnOtherPlayerDisconnected(object player);
}

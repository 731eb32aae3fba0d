/*
 * Turns a network event, which comes as a code with an array of arguments, into a call of the
 * method that belongs to it. The signature of the dispatcher fits the handlers of
 * ZVMultiplayerManager.OnNetworkEventCall, but nothing subscribes here: the events have to be
 * passed in. Every method has a body, so an implementer writes only those it needs and the rest do
 * nothing.
 */
namespace Ostrelle.Game;

/// <summary>For those who want the network's events as methods: they hand <see cref="OnNetworkEventCallback"/> each of them.</summary>
public interface INetworkManagerCallbacks
{
    void OnNetworkEventCallback(ZVNetworkEventCode code, object[] arguments)
    {
        // A code without a case is ignored. Only the cases that read arguments[0] need an
        // argument: an empty array throws there, while elsewhere even null will do.
        switch (code)
        {
            case ZVNetworkEventCode.InitComplete: OnInitComplete(); break;
            case ZVNetworkEventCode.InitFailed: OnInitFailed(); break;
            case ZVNetworkEventCode.ConnectedToServer: OnConnectedToServer(); break;
            case ZVNetworkEventCode.ConnectionLost: OnConnectionLost(arguments[0]); break;
            case ZVNetworkEventCode.JoinedLobby: OnJoiningLobby(); break;
            case ZVNetworkEventCode.LeftLobby: OnLeavingLobby(); break;
            case ZVNetworkEventCode.CreatedRoom: OnCreatingRoom(); break;
            case ZVNetworkEventCode.JoinedRoom: OnJoiningRoom(); break;
            case ZVNetworkEventCode.JoinRoomFailed: OnJoinRoomfailed(); break;
            case ZVNetworkEventCode.LeftRoom: OnLeavingRoom(); break;
            case ZVNetworkEventCode.OtherPlayerConnected: OnOtherPlayerConnected(arguments[0]); break;
            case ZVNetworkEventCode.OtherPlayerDisconnected: OnOtherPlayerDisconnected(arguments[0]); break;
        }
    }

    void OnInitComplete() { }

    void OnInitFailed() { }

    void OnConnectedToServer() { }

    void OnConnectionLost(object cause) { }

    void OnJoiningLobby() { }

    void OnLeavingLobby() { }

    void OnCreatingRoom() { }

    void OnJoiningRoom() { }

    void OnJoinRoomfailed() { }

    void OnLeavingRoom() { }

    void OnOtherPlayerConnected(object player) { }

    void OnOtherPlayerDisconnected(object player) { }
}

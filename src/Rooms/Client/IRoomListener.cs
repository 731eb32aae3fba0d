namespace Ostrelle.Rooms;

/// <summary>Hears what happens between this game and the rooms, one notice after the other, never inside the call that caused it.</summary>
public interface IRoomListener
{
    void OnConnected();

    /// <summary>Lobbies and rooms can be entered; comes again after each room.</summary>
    void OnConnectedToMaster();

    void OnConnectFailed(string cause);

    void OnDisconnected();

    /// <summary>It is certain by now what has become of a lost server, if it wasn't yet when the connection was made.</summary>
    void OnLostServerKnown();

    void OnJoinedLobby();

    void OnLeftLobby();

    void OnRoomListUpdated();

    void OnFriendListUpdated();

    /// <summary>Before <see cref="OnJoinedRoom"/>.</summary>
    void OnCreatedRoom();

    void OnJoinedRoom();

    void OnCreateRoomFailed(Refusal code, string message);

    void OnRandomJoinFailed();

    void OnJoinRoomFailed(Refusal code, string message);

    void OnLeftRoom();

    void OnPlayerEntered(RoomPlayer player);

    void OnPlayerGone(RoomPlayer player);

    /// <summary>One write, this game's own included, with all that it wrote.</summary>
    void OnRoomPropertiesChanged(Dictionary<string, object?> changed);

    void OnMasterSwitched(RoomPlayer master);
}

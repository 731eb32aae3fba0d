namespace Ostrelle.Game;

/// <summary>What the network tells the game, with the arguments that come along.</summary>
public enum ZVNetworkEventCode
{
    InitComplete = 0,
    InitFailed = 1,
    ConnectedToServer = 2,

    /// <summary>All attempts have failed; with the last cause.</summary>
    ConnectionLost = 3,
    JoinedLobby = 4,
    LeftLobby = 5,
    CreatedRoom = 6,
    JoinedRoom = 7,

    /// <summary>Also when there is no way back into a room: whoever waits for it has to go on.</summary>
    JoinRoomFailed = 8,
    LeftRoom = 9,

    /// <summary>With his record.</summary>
    OtherPlayerConnected = 10,

    /// <summary>Gone for good; with the <see cref="Player"/>.</summary>
    OtherPlayerDisconnected = 11,

    /// <summary>With the table that somebody sent.</summary>
    OnRecievingDataFromOthers = 12,
}

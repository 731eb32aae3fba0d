/*
 * Pairs the numbered network events with the callback type that ZVMultiplayerManager.Init takes,
 * through which an event arrives together with an array of objects.
 */
namespace Ostrelle.Game;

/// <summary>What the network tells the game.</summary>
public enum ZVNetworkEventCode
{
    InitComplete = 0, InitFailed = 1, ConnectedToServer = 2, ConnectionLost = 3, JoinedLobby = 4, LeftLobby = 5, CreatedRoom = 6,
    JoinedRoom = 7, JoinRoomFailed = 8, LeftRoom = 9, OtherPlayerConnected = 10, OtherPlayerDisconnected = 11, OnRecievingDataFromOthers = 12,
}

public delegate void NetworkEventCallback(ZVNetworkEventCode inEventCode, object[] inEventObjects);

/*
 * Requests go to the room client, and its answers come back through the overridden On methods,
 * which update the state and raise the game's events. The room's name and the count of joins are
 * shared with the connection part, which uses the name to go back after a broken line. Leaving
 * ends the players after a short delay, or sooner when the answer to leaving or the next room
 * arrives. Properties are read from the room, from a lost room, or at last from the cache.
 */
using System.Collections;
using Ostrelle.Rooms;

namespace Ostrelle.Game;

/// <summary>Entering and leaving rooms, and their properties.</summary>
public sealed partial class ZVPhotonNetworkManager
{
    /// <summary>
    /// Seconds that the players outlive LeaveRoom, unless FinishShutDown ends them sooner.
    /// </summary>
    private const float TimeToLeave = 0.25f;

    /// <summary>The last value of every property of every room.</summary>
    private readonly Dictionary<string, object> mCachedProperties = [];

    /// <summary>In seconds since 1970.</summary>
    private long mRoomStartTime = -1;
    /// <summary>
    /// Kept from the search in JoinOrCreateRoom until OnRandomJoinFailed opens a room with them.
    /// </summary>
    private RoomOptions mRoomOptionsTriedToJoin = new();
    private Routine shutDown;

    public bool pIsInLobby => Client.IsInLobby;

    public bool pIsInRoom => Client.Room is not null;

    /// <summary>
    /// OnJoinedRoom counts up and LeaveRoom sets the count to 0, so a second join without leaving
    /// in between is a return.
    /// </summary>
    public bool pWasRejoined => mJoinCount > 1;

    public bool pIsMaster => Client.IsMaster;

    /// <summary>
    /// Gives -1 without a room, while pMaxPlayersInCurrentRoom gives 0.
    /// </summary>
    public int pPlayersInRoom => Client.Room?.Players.Count ?? -1;

    public int pMaxPlayersInCurrentRoom => Client.Room?.MaxPlayers ?? 0;

    /// <summary>
    /// The start comes from the room's properties, so its members count from the same moment: a
    /// start of 1,700,000,000 and 12.5 server ticks give 1,700,000,012.5 seconds since 1970.
    /// </summary>
    public DateTime pRoomTime => TimeUtilities.GetEpoch2DateTime(mRoomStartTime).AddSeconds(pServerTicks);

    /// <summary>A lost room still has what this game has written and nobody has heard of yet.</summary>
    public IReadOnlyDictionary<string, object> pRoomProperties => (Client.Room ?? Client.LostRoom)?.Properties ?? mCachedProperties;

    public void JoinLobby(string name) => Client.JoinLobby(name ?? "");

    /// <summary>Looks for a room with these properties, and opens one when there is none.</summary>
    public void JoinOrCreateRoom(Dictionary<string, object> properties, int maxPlayers, bool isOpen, bool isVisible)
    {
        ZVDebug.Log(Mask.Networking, "Joining Or Creating A Public Room");
        // Must be set before CreateOptions, which takes the times to live from it: by default 25
        // and 20 seconds for a public room, 300 each for a private one.
        mIsInPrivateRoom = false;
        // The table must not be null here. All its keys are listed, but not the start time, which
        // CreateOptions adds by itself.
        mRoomOptionsTriedToJoin = CreateOptions(properties, maxPlayers, [.. properties.Keys]) with { IsOpen = isOpen, IsVisible = isVisible, OrSimilar = isVisible };
        Client.JoinRandom(maxPlayers, properties);
    }

    public void CreatePrivateRoom(string roomName, Dictionary<string, object> properties, string[] expectedUserIds)
    {
        ZVDebug.Log(Mask.Networking, $"Creating Private Room: {roomName}");
        mIsInPrivateRoom = true;
        var isInvitation = expectedUserIds is { Length: > 0 };
        // Room for the invited and the player himself: three ids make four places. Without an
        // invitation there are two.
        var options = CreateOptions(properties, isInvitation ? expectedUserIds.Length + 1 : 2, [ZVMultiplayerRoomProperty.PrivateRoomName, RoomKeys.Circle]);
        // Friends who have invited each other meet in the room of the first one.
        if (isInvitation) options.Properties[RoomKeys.Circle] = string.Join(';', expectedUserIds.Append(UserData.pBudyCode).Order(StringComparer.Ordinal));
        // The circle holds the sorted codes of everybody, so A inviting B and B inviting A both
        // write "A;B" and count as similar, whatever the names of their rooms.
        Client.JoinOrCreate(roomName, options with { OrSimilar = isInvitation });
    }

    public void JoinPrivateRoom(string roomName)
    {
        // Also lifts the limit of connection attempts and lengthens the time after which a return
        // is given up.
        mIsInPrivateRoom = true;
        Client.Join(roomName);
    }

    public void LeaveRoom(bool hasWaitedInVain)
    {
        ZVDebug.Log(Mask.Networking, "Leaving Room");
        // Cleared before leaving, or the next connection would try to rejoin this room.
        mLastRoomName = null;
        mJoinCount = 0;
        if (ZVPhotonPlayer.LocalPlayer is var player && player) player.DisconnectPermanently();
        else LogError("Local player has been destroyed pre-maturely");
        shutDown = StartRoutine(ShutDownPlayers());
        // Has to come before Leave, while there is still a room to change.
        if (Client.Room is { } room) Client.SetRoomOptions(0, room.IsOpen, room.IsVisible);
        Client.Leave(hasWaitedInVain);
        // While connected, OnLeftRoom ends the watch; with the line down it ends here, together
        // with the popup.
        if (pIsConnected) return;
        StopWatchingActivity();
        ShowConnectionRetryPopUp(false);
    }

    public void CloseRoom()
    {
        if (!pIsMaster) return;
        // Closed first, so that nobody enters while the others are told to go. RPCForceLeaveRoom
        // ignores the call in a game whose match has begun.
        Client.SetRoomOptions(0, isOpen: false, isVisible: false);
        mPhotonView.Call(nameof(RPCForceLeaveRoom), CallTarget.All, isBuffered: false);
    }

    public T GetRoomProperty<T>(string key, T defaultValue)
    {
        // Outside a room this can still find a value, from the lost room or the cache.
        if (pRoomProperties.TryGetValue(key, out var value)) return RoomValues.Read(value, defaultValue);
        if (pIsInRoom) ZVDebug.Log(Mask.Networking, $"Getter: Room property not found for key {key}, returning default.");
        else LogError("Getter: NOTE* Not In Room!!!, returning default for key: " + key + ".");
        return defaultValue;
    }

    public void SetRoomProperty(string key, object value) => SetRoomProperty(new Dictionary<string, object> { [key] = value });

    /// <summary>
    /// Stricter than reading: without internet, connection or room the change is logged and
    /// dropped, not kept for later.
    /// </summary>
    public void SetRoomProperty(Dictionary<string, object> properties)
    {
        if (RoomNetwork.IsWithinReach && pIsConnected && pIsInRoom) Client.SetRoomProperties(properties);
        else LogError("Not in any room, ignoring room property set: " + string.Join(", ", properties));
    }

    /// <summary>What the second table has that the first one lacks, or has otherwise.</summary>
    public static Dictionary<string, object> GetUpdatedProperties(Dictionary<string, object> source, Dictionary<string, object> target) =>
        target.Where(entry => !source.TryGetValue(entry.Key, out var before) || !Equals(before, entry.Value)).ToDictionary();

    public override void OnJoinedLobby() => Raise(ZVNetworkEventCode.JoinedLobby);

    public override void OnLeftLobby() => Raise(ZVNetworkEventCode.LeftLobby);

    /// <summary>
    /// The second half of JoinOrCreateRoom rather than an end, so no failure is raised.
    /// </summary>
    public override void OnRandomJoinFailed()
    {
        ZVDebug.Log(Mask.Networking, "Failed To Join Random Room");
        mLastRoomName = null;
        Client.JoinOrCreate("", mRoomOptionsTriedToJoin);
    }

    public override void OnCreatedRoom()
    {
        ZVDebug.Log(Mask.Networking, "Successfully Created Room");
        Raise(ZVNetworkEventCode.CreatedRoom);
    }

    public override void OnJoinedRoom()
    {
        // Comes first, so that a pending shutdown ends the old players and not those who come with
        // this room.
        FinishShutDown();
        var room = Client.Room;
        mJoinCount++;
        mLastRoomName = room.Name;
        // The player is back in time, so the moment when he went says nothing about the next time.
        mLastOutOfFocus = default;
        // Whoever has made the room may have written any number, and there is no date for some.
        mRoomStartTime = Math.Clamp(GetRoomProperty(ZVMultiplayerRoomProperty.RoomStartTime, -1L), -1, uint.MaxValue);
        ZVDebug.Log(Mask.Networking, $"Joined as {room.Local}");
        foreach (var (key, value) in room.Properties)
        {
            // Whoever loses the room still shows what he knew of the others.
            mCachedProperties[key] = value;
            ReserveView(key);
        }
        // The others learn from this property whom to treat as master.
        if (pIsMaster) pMasterPhotonID = room.Local.Actor;
        WatchActivity();
        // Raised after the start time, the cache and the watch are in place, since listeners may
        // ask for them at once.
        Raise(ZVNetworkEventCode.JoinedRoom);
        ShowConnectionRetryPopUp(false);
    }

    public override void OnLeftRoom()
    {
        ZVDebug.Log(Mask.Networking, "Left Room");
        StopWatchingActivity();
        FinishShutDown();
        Raise(ZVNetworkEventCode.LeftRoom);
    }

    public override void OnCreateRoomFailed(Refusal code, string message)
    {
        ZVDebug.Log(Mask.Networking, "Failed To Create Room");
        Raise(ZVNetworkEventCode.JoinRoomFailed);
    }

    public override void OnJoinRoomFailed(Refusal code, string message)
    {
        LogError("Failed To Join Room, msg: " + message);
        // A refused return is not tried again: the next connection goes to the lobby.
        mLastRoomName = null;
        Raise(ZVNetworkEventCode.JoinRoomFailed);
        // A rejoin is sent straight after connecting, without entering the lobby, so that is made
        // up for here.
        if (!pIsInLobby) JoinLobby(null);
    }

    public override void OnRoomPropertiesChanged(Dictionary<string, object> changed)
    {
        var ofPlayers = new Dictionary<int, Dictionary<string, object>>();
        foreach (var (key, value) in changed)
        {
            mCachedProperties[key] = value;
            // Keys of the room itself stop here. Two changed properties of player 3 end up in one
            // table under 3, with the player's part taken off their keys.
            if (!RoomKeys.TryReadPlayers(key, out var id, out var playerKey)) continue;
            Client.Room?.ReserveView(id);
            if (!ofPlayers.TryGetValue(id, out var table)) ofPlayers[id] = table = [];
            table[playerKey] = value;
        }
        // Runs after the sorting, so each player hears once of all changes and once of his own, if
        // there are any.
        foreach (var player in PlayerManager.Players)
        {
            player.FCALLRoomPropertyUpdated(changed);
            if (ofPlayers.TryGetValue(player.ID, out var own)) player.FCALLPropertyUpdated(own);
        }
    }

    /// <summary>
    /// Needs a current room; keys that belong to no player are passed over.
    /// </summary>
    private void ReserveView(string key)
    {
        if (RoomKeys.TryReadPlayers(key, out var id, out _)) Client.Room.ReserveView(id);
    }

    /// <summary>
    /// Depends on mIsInPrivateRoom, which callers set first. Null properties leave just the start
    /// time, and a start time given by the caller is overwritten.
    /// </summary>
    private RoomOptions CreateOptions(Dictionary<string, object> properties, int maxPlayers, string[] listed) => new()
    {
        MaxPlayers = maxPlayers,
        PlayerTime = TimeSpan.FromMilliseconds(pPlayerTtl),
        EmptyTime = TimeSpan.FromMilliseconds(pRoomTtl),
        Listed = listed,
        Properties = new(properties ?? []) { [ZVMultiplayerRoomProperty.RoomStartTime] = TimeUtilities.GetEpochTime(ServerTime.pCurrentTime) },
    };

    private IEnumerator ShutDownPlayers()
    {
        yield return Wait.Seconds(TimeToLeave);
        // Cleared before the players end, so that FinishShutDown doesn't end them a second time.
        shutDown = null;
        PlayerManager.DeInit();
    }

    /// <summary>What is left of the old room must not end the players of the next one.</summary>
    private void FinishShutDown()
    {
        // After a broken line nothing is pending, so the players survive the return to their room.
        if (shutDown is null) return;
        StopRoutine(shutDown);
        shutDown = null;
        PlayerManager.DeInit();
    }
}

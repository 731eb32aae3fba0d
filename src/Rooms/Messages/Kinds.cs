namespace Ostrelle.Rooms;

/// <summary>What a client asks the server for: the first byte of its messages.</summary>
internal enum Request : byte
{
    Ping, Rename, JoinLobby, LeaveLobby, FindFriends, JoinRandom, Create, JoinOrCreate, Join, Rejoin, Leave,

    // From here on: what happens inside a room, and is counted, so that nothing is lost or done twice when a line breaks.
    SetProperties, SetOptions, SetPlayerProperties, Call, SetMaster,
}

/// <summary>What the server tells a client: the first byte of its messages.</summary>
internal enum News : byte
{
    /// <summary>Which server this is, and which have ended. It may come again when there is news of them.</summary>
    Welcome,

    Pong, JoinedLobby, LeftLobby, RoomList, Friends, Entered, Refused, Left, Event,

    /// <summary>The connection ends, and why.</summary>
    Dismissed,

    /// <summary>The room that has been asked for is on another server, and where that is.</summary>
    Elsewhere,
}

/// <summary>What happened in a room.</summary>
internal enum EventKind : byte
{
    PropertiesChanged, OptionsChanged, PlayerPropertiesChanged, Called, PlayerEntered, PlayerGone, ActivityChanged, MasterSwitched,
}

/// <summary>Whom a call reaches.</summary>
public enum CallTarget : byte
{
    /// <summary>Everybody in the room, the caller included.</summary>
    All,
    Others,
    Master,
}

/// <summary>Why a room can't be entered.</summary>
public enum Refusal : byte
{
    NotFound = 1, Closed = 2, Full = 3, SeatExpired = 4, NameTaken = 5,

    /// <summary>No room fits a random join.</summary>
    NoneFits = 6,

    /// <summary>He has made too many rooms, or enters one after the other.</summary>
    TooMany = 7,
}

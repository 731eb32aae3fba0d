namespace Ostrelle.Game;

/// <summary>Keys of rooms' properties.</summary>
public static class ZVMultiplayerRoomProperty
{
    public const string SkillLevel = "SL";
    public const string MinSkillLevel = "MNSL";
    public const string MaxSkillLevel = "MXSL";
    public const string StageIndex = Rooms.RoomKeys.Arena;
    public const string TournamentName = "TN";
    public const string PrivateRoomName = "PRN";

    /// <summary>When the room was made, in seconds since 1970.</summary>
    internal const string RoomStartTime = "RoomStartTime";

    internal const string MasterID = Rooms.RoomKeys.Master;
}

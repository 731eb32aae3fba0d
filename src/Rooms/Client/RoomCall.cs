namespace Ostrelle.Rooms;

/// <summary>A member of the room calls a method of an object that everybody has.</summary>
/// <param name="View">The object's number.</param>
/// <param name="Sender">His record; one who has gone for good still has his number here.</param>
/// <param name="IsFromMaster">Whether he was the master when he called: the server says so, not he.</param>
/// <param name="Time">The server's time.</param>
public sealed record RoomCall(int View, string Method, object?[] Arguments, RoomPlayer Sender, bool IsFromMaster, double Time);

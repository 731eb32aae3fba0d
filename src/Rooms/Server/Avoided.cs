namespace Ostrelle.Rooms;

/// <summary>Public rooms that a player isn't led to any more: he has waited in vain for a match with their host.</summary>
/// <param name="Network">The host's. He may have a room for each of many accounts.</param>
/// <param name="Before">Those that were made later are all right, where the player lives there himself: neighbours who have left the same host wait in them.</param>
public sealed record Avoided(UInt128 Network, double Before);

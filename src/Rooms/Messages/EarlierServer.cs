namespace Ostrelle.Rooms;

/// <summary>A server that the present one has followed: its rooms went with it.</summary>
/// <param name="Life">The seconds that it is known to have lived, by its own clock.</param>
public sealed record EarlierServer(string Id, double Life);

namespace Ostrelle.Rooms;

/// <summary>A room as the lobby lists it.</summary>
public sealed record RoomInfo(string Name, bool IsOpen, int PlayerCount, int MaxPlayers, IReadOnlyDictionary<string, object?> Properties)
{
    /// <summary>Whoever waits there has another version of the game, so nobody can go to him.</summary>
    public bool HasOtherVersion { get; init; }
}

/// <param name="Room">Empty when he is in none.</param>
public sealed record Friend(string User, bool IsOnline, string Room);

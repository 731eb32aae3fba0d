namespace Ostrelle.Rooms;

/// <summary>A member of the room, also one who is away for a moment.</summary>
public sealed class RoomPlayer
{
    /// <summary>His number in this room, from 1 on; nobody else ever gets it.</summary>
    public required int Actor { get; init; }

    public required string User { get; init; }

    public required string Name { get; set; }

    public bool IsLocal { get; init; }

    /// <summary>The connection has broken; the seat is still his.</summary>
    public bool IsInactive { get; set; }

    public Dictionary<string, object?> Properties { get; init; } = [];

    public override string ToString() => $"'{Name}' ({Actor}{(IsInactive ? ", away" : "")})";
}

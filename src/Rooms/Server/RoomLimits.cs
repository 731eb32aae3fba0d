namespace Ostrelle.Rooms;

/// <summary>
/// What one user or one room may take of the server. Honest games stay far below; who goes beyond is refused, and the others
/// notice nothing. Sizes are in bytes.
/// </summary>
public sealed record RoomLimits
{
    /// <summary>Rooms that a user has made, as long as they last.</summary>
    public int PlacesPerPlayer { get; init; } = 64;

    /// <summary>How often a user may enter rooms.</summary>
    public int EntriesPerMinute { get; init; } = 20;

    public int SeatsPerRoom { get; init; } = 32;

    /// <summary>How long a seat is kept for who is away, and a room without any.</summary>
    public TimeSpan LongestStay { get; init; } = TimeSpan.FromMinutes(5);

    /// <summary>What a user may send at once.</summary>
    public int BytesAtOnce { get; init; } = 256 * 1024;

    /// <summary>And each second from then on.</summary>
    public int BytesPerSecond { get; init; } = 8 * 1024;

    /// <summary>All behind one address may send as much as so many users. Who sends little always may, so a school has enough.</summary>
    public int SharesPerAddress { get; init; } = 16;

    /// <summary>Properties and kept calls of one member.</summary>
    public int KeptPerPlayer { get; init; } = 128 * 1024;

    /// <summary>All that, whoever it comes from. Whoever enters is sent it.</summary>
    public int KeptPerRoom { get; init; } = 512 * 1024;

    /// <summary>The latest events, for members who are away.</summary>
    public int Backlog { get; init; } = 2 * 1024 * 1024;

    /// <summary>Messages that a client has not taken yet.</summary>
    public int Unread { get; init; } = 4 * 1024 * 1024;
}

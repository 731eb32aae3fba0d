namespace Ostrelle.Rooms;

/// <summary>What a new room is like.</summary>
public sealed record RoomOptions
{
    /// <summary>0 lets nobody in any more.</summary>
    public int MaxPlayers { get; init; }

    public bool IsOpen { get; init; } = true;

    /// <summary>Invisible rooms are neither in the lobby's list nor found by random joins.</summary>
    public bool IsVisible { get; init; } = true;

    /// <summary>A room that a random join for the listed properties would find is as good: somebody may just have made one.</summary>
    public bool OrSimilar { get; init; }

    /// <summary>How long the seat of somebody who has gone away is kept.</summary>
    public TimeSpan PlayerTime { get; init; }

    /// <summary>How long the room lasts without any seat taken.</summary>
    public TimeSpan EmptyTime { get; init; }

    public Dictionary<string, object?> Properties { get; init; } = [];

    /// <summary>The keys of those properties that the lobby shows and random joins look at.</summary>
    public string[] Listed { get; init; } = [];
}

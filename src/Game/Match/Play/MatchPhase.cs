namespace Ostrelle.Game;

/// <summary>How far a match has come.</summary>
internal enum MatchPhase
{
    /// <summary>None has begun yet.</summary>
    None,

    /// <summary>The stadium stands, and the opening may still run.</summary>
    Opening,

    Playing,

    /// <summary>The last shot is taken, or the time is up. A ball in the air still counts.</summary>
    Ending,

    /// <summary>Nothing counts any more until the next stadium stands.</summary>
    Left,
}

namespace Ostrelle.Game;

/// <summary>How far a match has come. It decides what follows a shot.</summary>
internal enum MatchPhase
{
    /// <summary>None has begun yet.</summary>
    None,

    /// <summary>The stadium stands, and the opening may still run.</summary>
    Opening,

    /// <summary>One shot follows the other.</summary>
    Playing,

    /// <summary>All that the round asks for is reached.</summary>
    Won,

    /// <summary>The level was won early: one more shot comes, and it is the last.</summary>
    Bonus,

    /// <summary>The last shot is taken, or the time is up. A ball in the air still counts.</summary>
    Ending,

    /// <summary>Nothing counts any more until the next stadium stands.</summary>
    Left,
}

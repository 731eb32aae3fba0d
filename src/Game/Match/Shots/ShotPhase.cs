namespace Ostrelle.Game;

/// <summary>How far a shot has come.</summary>
public enum ShotPhase
{
    /// <summary>Nothing is set up.</summary>
    None,

    /// <summary>All stand in their places, and the player may still be reading.</summary>
    Placed,

    /// <summary>The kicker runs up, then waits for the flick.</summary>
    Open,

    /// <summary>The flick is accepted: the player has had this shot, even if the foot has yet to meet the ball.</summary>
    Taken,

    /// <summary>The ball is on its way.</summary>
    Kicked,

    /// <summary>It was a goal or a miss.</summary>
    Over,
}

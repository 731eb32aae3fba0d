namespace Ostrelle.Game;

/// <summary>How far a kick has come.</summary>
public enum KickAnimState
{
    None, Approach,

    /// <summary>The flick winds the kick on.</summary>
    Kick,

    KickTakeOverReady,

    /// <summary>The flick is accepted: the rest of the kick plays by itself.</summary>
    KickTakeOver,

    Followthrough,
}

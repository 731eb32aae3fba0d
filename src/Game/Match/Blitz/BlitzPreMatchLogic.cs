namespace Ostrelle.Game;

/// <summary>Drives the screen before a match against the clock.</summary>
public sealed class BlitzPreMatchLogic : StateBase
{
    /// <summary>The next match is one more try.</summary>
    [Runtime] public bool pIsReplaying { get; set; }
}

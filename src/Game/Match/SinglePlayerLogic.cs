namespace Ostrelle.Game;

/// <summary>Drives the state in which the player plays a level by himself.</summary>
public sealed class SinglePlayerLogic : StateBase
{
    /// <summary>A match has ended, won or lost.</summary>
    public static readonly Signal OnSinglePlayerMatchEnded = new();
}

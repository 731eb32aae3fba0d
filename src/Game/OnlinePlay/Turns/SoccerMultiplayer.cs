namespace Ostrelle.Game;

/// <summary>One of two players who shoot in turns.</summary>
public sealed class SoccerMultiplayer : ZVPhotonPlayer
{
    /// <summary>Told by a game that knows what is played.</summary>
    public const string ReadyProp = "Ready";

    public bool pIsReady => GetTold(ReadyProp, 0) != 0;
}

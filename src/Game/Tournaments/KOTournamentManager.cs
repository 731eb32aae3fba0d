namespace Ostrelle.Game;

/// <summary>Runs a knock-out tournament of online matches.</summary>
public sealed class KOTournamentManager : BaseBehaviour
{
    /// <summary>What is being played.</summary>
    public static GameType CurrentGameType;

    /// <summary>The local player's match has ended.</summary>
    public static readonly Signal OnLocalMatchEnded = new();
}

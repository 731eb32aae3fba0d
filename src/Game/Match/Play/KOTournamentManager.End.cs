namespace Ostrelle.Game;

/// <summary>What the stands hear of matches against others.</summary>
public partial class KOTournamentManager
{
    /// <summary>The local player's match has ended.</summary>
    public static readonly Signal OnLocalMatchEnded = new();
}

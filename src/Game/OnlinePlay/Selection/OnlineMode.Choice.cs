namespace Ostrelle.Game;

/// <summary>What the player has chosen, and whether he may.</summary>
public abstract partial record OnlineMode
{
    /// <summary>That of the match being chosen or played.</summary>
    public static OnlineMode Current => Of(KOTournamentManager.CurrentGameType);

    public int MissingMedals => MedalSystemManager.GetRequiredQuanitityToUnlockMode(Game) - MedalSystemManager.GetPlayersTotalMedals();

    public bool IsLocked => MissingMedals > 0 && !MedalSystemManager._OverrideMedalsCountForTiers;
}

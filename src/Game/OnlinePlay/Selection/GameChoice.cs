namespace Ostrelle.Game;

/// <summary>A kind of online match that players can choose.</summary>
/// <param name="State">The application's state that plays it.</param>
/// <param name="Arenas">The data with its arenas.</param>
/// <param name="Name">The text that names it.</param>
public sealed record GameChoice(GameType Game, string State, string Arenas, string Name)
{
    /// <summary>Of two with the same state the second one has to be earned.</summary>
    private static readonly GameChoice[] all =
    [
        new(GameType.OneVsOne, States.OneVsOne, "onevsonedata.gpak/OneVsOne", "onevsone"),
        new(GameType.OneVsThree, States.OneVsOne, "onevsonedata.gpak/OneVsThree", "onevsthree"),
        new(GameType.TwoRounds, States.KOTournament, "tournamentsettings.gpak/KOTournament2Rounds", "2rounds"),
        new(GameType.ThreeRounds, States.KOTournament, "tournamentsettings.gpak/KOTournament3Rounds", "3rounds"),
        new(GameType.WithFriends, States.ChallengeFriends, "onevsonedata.gpak/OneVsOne", "play_with_friends"),
    ];

    public int MissingMedals => MedalSystemManager.GetRequiredQuanitityToUnlockMode(Game) - MedalSystemManager.GetPlayersTotalMedals();

    public bool IsLocked => MissingMedals > 0 && !MedalSystemManager._OverrideMedalsCountForTiers;

    public static GameChoice[] In(string state) => Array.FindAll(all, choice => choice.State == state);
}

namespace Ostrelle.Game;

/// <summary>How far a match is from the title. Room properties and data files hold these names and numbers.</summary>
public enum TournamentStages
{
    None = 0, Final = 1, SemiFinal = 2, QuarterFinal = 3, PreQuarter = 4,
}

public static class PlayersCountInStages
{
    /// <summary>The stage that so many players begin with.</summary>
    public static TournamentStages FindTournamentStage(int playersCount, int playersPerMatch) =>
        playersCount == playersPerMatch ? TournamentStages.Final
        : playersCount == Math.Pow(playersPerMatch, 2) ? TournamentStages.SemiFinal
        : playersCount == Math.Pow(playersPerMatch, 3) ? TournamentStages.QuarterFinal
        : TournamentStages.PreQuarter;
}

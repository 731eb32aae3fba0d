namespace Ostrelle.Game;

/// <summary>What kinds of awards there are, by the names that the service gives them.</summary>
public static class AwardCategory
{
    /// <summary>A grant of the team, or a correction.</summary>
    public const string ServerAward = "ServerAwards";

    /// <summary>The prize for a place in last week's event.</summary>
    public const string TournamentAward = "LeaderboardAwards";
    public const string ServerMessage = "ServerMessage";

    /// <summary>How the week in a league ended.</summary>
    public const string LeagueReward = "LeagueReward";
}

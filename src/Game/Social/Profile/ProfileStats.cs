namespace Ostrelle.Game;

/// <summary>The figures of a player's online matches, in all or of one kind.</summary>
public readonly record struct ProfileStats(int Played, int Won, int Streak)
{
    /// <summary>A whole number, rounded down.</summary>
    public int WinPercentage => Played > 0 ? (int)(Won * 100L / Played) : 0;

    /// <summary>The streak is the longest that lasts: each kind of match has its own.</summary>
    public static ProfileStats Overall(UserData player) => new(
        player.GetPlayersTotalMatches(), player.GetTotalWins, Math.Max(player.PWFWinStreak, Math.Max(player.VsGlobalWinStreak, player.TournamentWinStreak)));

    /// <param name="mode">The name of the application's state for the matches.</param>
    public static ProfileStats Of(UserData player, string mode)
    {
        var kind = OnlineMode.In(mode)[0];
        return new(player.GetPlayersTotalMatchesForMode(mode), kind.WinsOf(player), kind.StreakOf(player));
    }
}

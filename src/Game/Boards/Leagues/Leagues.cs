using System.Globalization;

namespace Ostrelle.Game;

/// <summary>The leagues from the lowest up. They are numbered from 1, and the profile names the player's own by its "zone".</summary>
public static class Leagues
{
    public static string[] Names => GameDataConfig.GetString("LeagueNames", "Beginner;Novice").Split(';');

    /// <summary>0 for a zone that is no league.</summary>
    public static int GetNumber(string zone) => Array.FindIndex(Names, name => Utilities.Equals(name, zone)) + 1;

    /// <summary>The player's own; the lowest for who has none yet.</summary>
    public static int Own => Math.Max(1, GetNumber(UserData.pInstance.Zone));

    public static string GetNameKey(int number) => "league_name_" + number;

    /// <summary>The place with which one leaves a league upwards, or praise for the last one.</summary>
    public static string GetDescriptionKey(int number) => "league_description_" + number;

    public static string GetShield(int number) => "Shield" + number;

    /// <summary>What a player must win in a week to leave the league upwards; none for a league without such a line.</summary>
    public static long? GetWinningsToAdvance(string zone)
    {
        var lines = GameDataConfig.GetString("LeagueMinScoreToAdvance", "5;1000").Split(';');
        return GetNumber(zone) is > 0 and var number && number <= lines.Length
            && long.TryParse(lines[number - 1], NumberStyles.Integer, CultureInfo.InvariantCulture, out var winnings) ? winnings : null;
    }

    /// <summary>
    /// The first league of a ladder with a few steps: the one below the player's new league, from which he has come, as far as the
    /// steps don't lead past the last league or below the first.
    /// </summary>
    public static int GetLadderStart(string zone, int steps) => Math.Max(1, Math.Min(GetNumber(zone) - 1, Names.Length - steps + 1));
}

using System.Globalization;
using System.Xml.Linq;
using Ostrelle.Shared;

namespace Ostrelle.Backend.Boards;

/// <summary>What is played for in the arenas. It is read when somebody first plays for something.</summary>
internal static class Arenas
{
    private const string Duels = "OneVsOne";

    private static readonly Lazy<Dictionary<string, List<Arena>>> modes = new(static () =>
        ((string[])[Duels, "OneVsThree", "KOTournament2Rounds", "KOTournament3Rounds"]).ToDictionary(static mode => mode, Read));

    /// <summary>The most that a tournament of so many players brings in a city, of whatever mode it is.</summary>
    public static int FindPrize(int city, int seats) =>
        modes.Value.Values.SelectMany(static arenas => arenas).Where(arena => (arena.City, arena.Seats) == (city, seats)).Select(static arena => arena.Prize).DefaultIfEmpty().Max();

    /// <summary>For friends who challenge each other to a match in a city; none where nobody plays.</summary>
    public static Arena? ForChallenge(int city) => modes.Value[Duels].Find(arena => arena.City == city);

    private static List<Arena> Read(string mode) =>
        [.. GameData.Read(mode + ".data.xml").Descendants("item").Select(static item => new Arena(Number(item, "_Id"), Number(item, "_BetAmount"), Number(item, "_WinnerAmount"), Number(item, "_PlayDuration"), Number(item, "_PlayersCount")))];

    private static int Number(XElement item, string name) => int.Parse(item.Attribute(name)!.Value, CultureInfo.InvariantCulture);
}

/// <summary>What each player stakes, what the winner gets, how many seconds they play, and how many there are.</summary>
internal sealed record Arena(int City, int Stake, int Prize, int Duration, int Seats)
{
    /// <summary>Whether somebody can have shot so many points in a match without extra time.</summary>
    public bool Allows(long score) => score >= 0 && score <= ScoreLimit.OfSeconds(Duration);
}

using System.Globalization;
using System.Xml.Linq;
using Ostrelle.Shared;

namespace Ostrelle.Backend.Boards;

/// <summary>What is played for in the arenas. It is read when somebody first plays for something.</summary>
internal static class Arenas
{
    private static readonly Lazy<List<Arena>> all = new(static () =>
        [.. Read("OneVsOne", "OneVsOne"), .. Read("OneVsThree", "OneVsThree"), .. Read("KOTournament2Rounds", "TwoRounds"), .. Read("KOTournament3Rounds", "ThreeRounds")]);

    /// <summary>The most that a tournament of so many players brings in a city, of whatever mode it is.</summary>
    public static (int Cash, int Medals) FindPrize(int city, int seats) => all.Value.Where(arena => (arena.City, arena.Seats) == (city, seats))
        .Aggregate((Cash: 0, Medals: 0), static (most, arena) => (Math.Max(most.Cash, arena.Prize), Math.Max(most.Medals, arena.Medals)));

    /// <summary>For friends who challenge each other to a match in a city; none where nobody plays.</summary>
    public static Arena? ForChallenge(int city) => all.Value.Find(arena => (arena.City, arena.Seats) == (city, 2));

    /// <param name="game">The mode, as the medals' rules name it.</param>
    private static IEnumerable<Arena> Read(string file, string game)
    {
        var medals = GameData.Read("MedalSystemRuleSet.xml").Descendants("Mode").Single(mode => (string?)mode.Element("Key") == game)
            .Descendants("Tier").ToDictionary(static tier => (int)tier.Element("TierNo")!, static tier => (int)tier.Element("MedalsOnWin")!);
        return GameData.Read(file + ".data.xml").Descendants("item").Select(item => new Arena(
            Number(item, "_Id"), Number(item, "_BetAmount"), Number(item, "_WinnerAmount"), medals[Number(item, "_Id")], Number(item, "_PlayDuration"), Number(item, "_PlayersCount")));
    }

    private static int Number(XElement item, string name) => int.Parse(item.Attribute(name)!.Value, CultureInfo.InvariantCulture);
}

/// <summary>What each player stakes, what the winner gets in cash and in medals, how many seconds they play, and how many there are.</summary>
internal sealed record Arena(int City, int Stake, int Prize, int Medals, int Duration, int Seats)
{
    /// <summary>Whether somebody can have shot so many points in a match without extra time.</summary>
    public bool Allows(long score) => score >= 0 && score <= ScoreLimit.OfSeconds(Duration);
}

using System.Globalization;
using System.Xml.Linq;

namespace Ostrelle.Backend.Boards;

/// <summary>What is played for in the arenas. It is read when somebody first plays for something.</summary>
internal static class Arenas
{
    private const string Duels = "OneVsOne";

    private static readonly Lazy<Dictionary<string, List<Arena>>> modes = new(static () =>
        ((string[])[Duels, "OneVsThree", "KOTournament2Rounds", "KOTournament3Rounds"]).ToDictionary(static mode => mode, Read));

    /// <summary>The most that one match brings, in whatever mode.</summary>
    public static int TopPrize => modes.Value.Values.Max(static arenas => arenas.Max(static arena => arena.Prize));

    /// <summary>For friends who challenge each other to a match in a city; none where nobody plays.</summary>
    public static Arena? ForChallenge(int city) => modes.Value[Duels].Find(arena => arena.City == city);

    private static List<Arena> Read(string mode) =>
        [.. GameData.Read(mode + ".data.xml").Descendants("item").Select(static item => new Arena(Number(item, "_Id"), Number(item, "_BetAmount"), Number(item, "_WinnerAmount")))];

    private static int Number(XElement item, string name) => int.Parse(item.Attribute(name)!.Value, CultureInfo.InvariantCulture);
}

/// <summary>What each player stakes, and what the winner gets.</summary>
internal sealed record Arena(int City, int Stake, int Prize);

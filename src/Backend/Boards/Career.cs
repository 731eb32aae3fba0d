using System.Xml.Linq;
using Ostrelle.Shared;

namespace Ostrelle.Backend.Boards;

/// <summary>The career's levels, as the game has them.</summary>
internal static class Career
{
    /// <summary>More kicks or more time can be bought for each round that is about to be lost. Nobody does so more often.</summary>
    private const int Purchases = 3;

    private static readonly Lazy<int[]> limits = Read(FindLimit);
    private static readonly Lazy<int[]> greatScores = Read(static level => (int)level.Element("BallRange")!.Elements().Last());

    /// <summary>For each level, from the first on, more points than anybody reaches there.</summary>
    public static IReadOnlyList<int> Limits => limits.Value;

    /// <summary>What a very good player scores in each: the points for the third golden ball.</summary>
    public static IReadOnlyList<int> GreatScores => greatScores.Value;

    private static Lazy<int[]> Read(Func<XElement, int> find) => new(() => [.. GameData.Read("QuestData.xml").Root!.Elements("Quest").Select(find)]);

    private static int FindLimit(XElement level) => level.Elements("QuestRoundData").Sum(static round => Asked(round, "Timer") is { } seconds
        ? ScoreLimit.OfSeconds(seconds + Purchases * (int)round.Element("OutOfKickTime")!)
        : ScoreLimit.OfKicks(Asked(round, "NumberOfShots")!.Value + Purchases * (int)round.Element("OutOfKickShots")!));

    private static int? Asked(XElement round, string name) => (int?)round.Element("QuestSagaRoundData")!.Element(name);
}

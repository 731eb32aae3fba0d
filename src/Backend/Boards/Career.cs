using System.Xml.Linq;
using Ostrelle.Shared;

namespace Ostrelle.Backend.Boards;

/// <summary>The career's levels, as the game has them.</summary>
internal static class Career
{
    /// <summary>More kicks or more time can be bought for each round that is about to be lost. Nobody does so more often.</summary>
    private const int Purchases = 3;

    private static readonly Lazy<int[]> limits = new(static () => [.. GameData.Read("QuestData.xml").Root!.Elements("Quest").Select(FindLimit)]);

    /// <summary>For each level, from the first on, more points than anybody reaches there.</summary>
    public static IReadOnlyList<int> Limits => limits.Value;

    private static int FindLimit(XElement level) => level.Elements("QuestRoundData").Sum(static round => Asked(round, "Timer") is { } seconds
        ? ScoreLimit.OfSeconds(seconds + Purchases * (int)round.Element("OutOfKickTime")!)
        : ScoreLimit.OfKicks(Asked(round, "NumberOfShots")!.Value + Purchases * (int)round.Element("OutOfKickShots")!));

    private static int? Asked(XElement round, string name) => (int?)round.Element("QuestSagaRoundData")!.Element(name);
}

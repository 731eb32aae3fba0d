using System.Xml.Linq;

namespace Ostrelle.Baker;

/// <summary>Writes what a level asks for and what it brings.</summary>
internal static class QuestRecord
{
    /// <summary>What the first, second and third ball bring.</summary>
    private static readonly int[] ballPrizes = [10, 15, 25];

    /// <summary>What a player may buy when a round is about to be lost: few enough kicks for the shortest round.</summary>
    private const int ExtraKicks = 3;
    private const int ExtraSeconds = 15;
    private const int ExtraCost = 10;

    public static XElement Of(Level level) =>
        new("Quest", new XElement("MatchID", Source.PlaceInFile),
            ballPrizes.Select(static prize => new XElement("ArrayOfBallRewards", Prize("CollectibleRewards", new Prize("CROWNS", $"{prize}")))),
            new XElement("BallRange", new XElement("int", level.FirstBall), level.MoreBalls.Select(static score => new XElement("int", score))),
            level.Rounds.Select((round, index) => Round(level, round, isFirst: index == 0)));

    private static XElement Round(Level level, Round round, bool isFirst) =>
        new("QuestRoundData",
            new XElement("QuestSagaRoundData",
                new XElement("QuestType", round.IsTimed ? "TIMER" : "SHOOT"),
                new XElement(round.IsTimed ? "Timer" : "NumberOfShots", round.Length),
                LevelWords.Counts.Select(target => new XElement(target.Value, round.Counts.GetValueOrDefault(target.Key))),
                round.Items.Select(static item => new XElement("QuestCollectData", new XElement("CollectibleType", item.Kind), new XElement("CollectCount", item.Count))),
                round.Bonus is var (kind, chance, most)
                    ? new XElement("BonusCollectData", new XElement("CollectibleType", kind), new XElement("ScenarioAppearance", chance), new XElement("AppearanceCount", most))
                    : null,
                new XElement("ShowGift", isFirst && level.Gifts.Count > 0),
                isFirst ? level.Gifts.Select(static gift => Prize("GiftRewards", gift)) : null),
            new XElement("OutOfKickShots", ExtraKicks), new XElement("OutOfKickTime", ExtraSeconds), new XElement("OutOfKickCost", ExtraCost),
            new XElement("EnergyData", new XElement("RoundEnergyCost", isFirst ? level.Energy : Share(level)), new XElement("ReduceOnLevelComplete", true)));

    /// <summary>The first round pays for the level. Later ones cost something only when they are played once more: their share of it.</summary>
    private static int Share(Level level) => (level.Energy + level.Rounds.Count - 1) / level.Rounds.Count;

    private static XElement Prize(string name, Prize prize) =>
        new(name, new XElement("BallRewardType", prize.Kind), new XElement("BallReward", prize.Amount));
}

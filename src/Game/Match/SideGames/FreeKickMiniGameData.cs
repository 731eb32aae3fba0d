using System.Xml.Serialization;

namespace Ostrelle.Game;

/// <summary>The deck of the card game, and what it costs to go on or to begin again.</summary>
public sealed class FreeKickMiniGameData
{
    public float ConsolationPrecentage;

    /// <summary>Hard currency for a run that isn't free.</summary>
    public int RetryCost;

    /// <summary>One for each stage.</summary>
    [XmlElement("ContinueCost")] public List<MiniGameContinueCost> ContinueCost = [];

    [XmlElement("MiniGameCard")] public List<MiniGameRewardData> MiniGameCard = [];

    /// <summary>So many prizes make a whole run; -1 without cards.</summary>
    [XmlIgnore] public int StageLength => MiniGameCard is [var first, ..] ? first.StageData.Count : -1;

    /// <summary>The most soft currency that a run can bring.</summary>
    [XmlIgnore]
    public int MaximumReward => Enumerable.Range(0, ContinueCost.Count).Sum(stage =>
        GetStage(stage).Where(static entry => entry.Type == Money.Cash && !entry.IsJoker).Select(static entry => entry.Reward).DefaultIfEmpty().Max());

    /// <summary>What the cards hold at a stage, in the order of the deck.</summary>
    public IEnumerable<MiniGameStageData> GetStage(int stage) =>
        from card in MiniGameCard where stage >= 0 && stage < card.StageData.Count select card.StageData[stage];

    public MiniGameContinueCost GetContinueCost(int stage) => stage >= 0 && stage < ContinueCost.Count ? ContinueCost[stage] : null;
}

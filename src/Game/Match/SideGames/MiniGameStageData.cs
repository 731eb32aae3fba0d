using System.Xml.Serialization;

namespace Ostrelle.Game;

/// <summary>What a card holds: money, a bag, or the joker.</summary>
public sealed class MiniGameStageData
{
    private const int Joker = -1;
    private const string CommonBag = "Common";

    /// <summary>The chance to be drawn. A joker has one for each time that the player has gone on at the same stage.</summary>
    [XmlElement("Probability")] public List<int> Probability = [];

    public int Reward;
    public CurrencyType Type;

    /// <summary>Which bag it is.</summary>
    public string SubType;

    public bool IsJoker => Reward == Joker;

    public bool IsCommonBag => Type == CurrencyType.Bag && string.Equals(SubType, CommonBag, StringComparison.OrdinalIgnoreCase);

    /// <summary>Whether a hit on it counts.</summary>
    public bool Counts => Reward != 0 && Probability is [not 0, ..];

    public int GetWeight(int continues) => IsJoker ? Probability[Math.Min(continues, Probability.Count - 1)] : Probability[0];
}

using System.Xml.Serialization;

namespace Ostrelle.Game;

/// <summary>What one round of a level asks for, and what more kicks or time cost in it.</summary>
public sealed class QuestRoundData
{
    /// <summary>The career can be played through several times; each time another set holds.</summary>
    [XmlElement("QuestSagaRoundData")] public List<QuestSagaRoundData> _SagaRound = [];

    [XmlElement("OutOfKickShots")] public int _OutOfKickShots = 5;

    /// <summary>Seconds.</summary>
    [XmlElement("OutOfKickTime")] public int _OutOfKickTime = 15;

    /// <summary>In hard currency.</summary>
    [XmlElement("OutOfKickCost")] public int _OutOfKickCost = 10;

    [XmlElement("EnergyData")] public RoundBasedEnergy _EnergyData;
}

/// <summary>What a level takes of the player's energy. The one of the first round holds for the whole level.</summary>
public sealed class RoundBasedEnergy
{
    [XmlElement("RoundEnergyCost")] public int _LivesDeduction;

    /// <summary>Charged at the first kick; otherwise when the level is lost.</summary>
    [XmlElement("ReduceOnLevelComplete")] public bool _ReduceLivesOnLevelComplete;
}

using System.Xml.Serialization;

namespace Ostrelle.Game;

/// <summary>"QuestData.xml": what the career's levels ask for and what they give.</summary>
[XmlRoot("QuestData")]
public sealed class QuestData
{
    [XmlElement("Quest")] public List<ZVQuest> _ZVQuest = [];
}

/// <summary>One level.</summary>
public sealed class ZVQuest
{
    /// <summary>The level's number, counted from 1.</summary>
    [XmlElement("MatchID")] public int _MatchID;

    /// <summary>What the first, second and third ball bring.</summary>
    [XmlElement("ArrayOfBallRewards")] public List<ArrayOfBallRewards> _BallRewards = [];

    /// <summary>The scores that earn a ball each.</summary>
    [XmlArray("BallRange"), XmlArrayItem("int")] public List<int> _BallRange = [];

    [XmlElement("QuestRoundData")] public List<QuestRoundData> _QuestRoundData = [];
}

public sealed class ArrayOfBallRewards
{
    [XmlElement("CollectibleRewards")] public List<CollectibleRewards> _CollectibleRewards = [];
}

using System.Xml.Serialization;

namespace Ostrelle.Game;

/// <summary>A card of the deck: what it holds at each stage of a run.</summary>
public sealed class MiniGameRewardData
{
    [XmlElement("MiniGameStageData")] public List<MiniGameStageData> StageData = [];
}

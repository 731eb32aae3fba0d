using System.Xml.Serialization;

namespace Ostrelle.Game;

/// <summary>What bags can hold besides currency and energy.</summary>
[XmlRoot("BagRewards")]
public sealed class XMLBagRewards
{
    [XmlElement("Rewards")] public Rewards _Rewards;
}

using System.Xml.Serialization;

namespace Ostrelle.Game;

/// <summary>How players come by bags without buying them.</summary>
[XmlRoot("BagDrops")]
public sealed class XMLBagDrop
{
    [XmlElement("BagDrop")] public BagDrop _Drop;
}

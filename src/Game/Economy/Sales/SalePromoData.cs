using System.Xml.Serialization;

namespace Ostrelle.Game;

/// <summary>The timed offers; the first that suits the player and the hour is on.</summary>
public sealed class SalePromoData
{
    [XmlElement("SalePromoItem")] public List<SalePromoItemData> Items = [];
}

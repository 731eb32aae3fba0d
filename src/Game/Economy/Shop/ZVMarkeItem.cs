using System.Xml.Serialization;

namespace Ostrelle.Game;

/// <summary>An offer of the currency store.</summary>
public sealed class ZVMarkeItem : ZVPurchasableItem
{
    /// <summary>In the spending currency; 0 makes the offer free.</summary>
    [XmlElement("Price")] public double _Price;
}

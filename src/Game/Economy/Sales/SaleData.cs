using System.Xml.Serialization;

namespace Ostrelle.Game;

/// <summary>A bag that is offered for less.</summary>
public sealed class SaleData
{
    [XmlElement("BagID")] public string _BagID;

    /// <summary>In hard currency.</summary>
    [XmlElement("OriginalValue")] public int _OriginalValue;

    /// <summary>In percent.</summary>
    [XmlElement("Discount")] public int _Discount;

    [XmlIgnore] public int PriceAfterDiscount => _OriginalValue - _OriginalValue * _Discount / 100;
}

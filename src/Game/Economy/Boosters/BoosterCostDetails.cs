using System.Xml.Serialization;

namespace Ostrelle.Game;

/// <summary>The ways to pay for a booster.</summary>
public sealed class BoosterCostDetails
{
    [XmlElement("CostDetails")] public List<Details> _Details = [];

    /// <summary>So many charges for such a price.</summary>
    public sealed class Details
    {
        [XmlElement("BoosterCurrency")] public CurrencyType _CurrencyType;
        [XmlElement("Amount")] public int _Amount;
        [XmlElement("Charges")] public int _Charges;
    }
}

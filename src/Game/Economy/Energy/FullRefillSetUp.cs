using System.Xml.Serialization;

namespace Ostrelle.Game;

/// <summary>The price of a full refill, in hard currency, for a player with so much energy left.</summary>
public sealed class FullRefillSetUp
{
    /// <summary>Both ends count.</summary>
    [XmlElement("EnergyRange")] public IntRange _EnergyRange;

    [XmlElement("Cost")] public int _Cost;
}

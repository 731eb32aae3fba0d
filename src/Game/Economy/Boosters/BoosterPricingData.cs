using System.Xml.Serialization;

namespace Ostrelle.Game;

/// <summary>The price steps of the powerups.</summary>
public sealed class BoosterPricingData
{
    [XmlElement("BoosterData")] public List<PowerUpUsageDetail> _BoosterData = [];

    /// <summary>In seconds.</summary>
    [XmlElement("CountDownHoldTime")] public float _CountDownHoldTime = 10;
}

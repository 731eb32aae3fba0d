using System.Xml.Serialization;

namespace Ostrelle.Game;

/// <summary>How much energy there is, how it comes back and what it costs.</summary>
public sealed class EnergyData
{
    public int BaseMaxEnergy = 20;
    public int AdditionalMaxEnergy;

    /// <summary>The maximum never grows beyond it.</summary>
    public int MaxEnergyLimit = 20;

    /// <summary>What each refill brings while the game runs.</summary>
    public int RecoverEnergyCount = 1;

    /// <summary>Seconds between two refills.</summary>
    public float RecoveryEnergyDuration = 300;

    [XmlElement("FullRefillValues")] public List<FullRefillSetUp> FullRefillValues = [];

    public int UnlimitedEnergyDurationInMin = 60;
    public int UnlimitedEnergyIIDurationInMin = 120;
    public int FreeEnergyOnWatchingVideoAd = 1;
    public int MaxEnergyPerDayByVideoAds = 5;
}

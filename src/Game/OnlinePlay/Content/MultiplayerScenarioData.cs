using System.Xml.Serialization;

namespace Ostrelle.Game;

/// <summary>"MultiplayerScenarioData.xml": how hard the shots of online matches are, city by city.</summary>
public sealed class MultiplayerScenarioData
{
    [XmlElement("TierScenarioData")] public List<TierScenarioData> _TierData = [];
}

/// <summary>So many shots of each pool go into a round of drawing.</summary>
public sealed class TierScenarioData
{
    public Stage Stage;
    public int EasyPercentage;
    public int MediumPercentage;
    public int HardPercentage;
}

using System.Xml.Serialization;

namespace Ostrelle.Game;

/// <summary>Which bags there are and how their rewards are drawn.</summary>
[XmlRoot("BagRuleSet")]
public sealed class XMLBagRules
{
    [XmlElement("ProbabilityRules")] public ProbabilityRule _Rules;
}

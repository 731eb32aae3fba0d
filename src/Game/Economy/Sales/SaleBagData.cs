using System.Xml.Serialization;

namespace Ostrelle.Game;

/// <summary>Which bags are offered for less after a bag was closed, and how often.</summary>
public sealed class SaleBagData
{
    [XmlElement("RuleSet")] public RuleSet _RuleSet = new();

    /// <summary>None, with an error in the log, for a bag that is never offered.</summary>
    public SaleData GetSaleDataFor(string inBag)
    {
        var data = _RuleSet._SaleData.Find(data => data._BagID == inBag);
        if (data is null) ZVDebug.LogError("No rule set found for " + inBag);
        return data;
    }

    /// <summary>The bag to offer after another; the empty text when the roll or the data names none.</summary>
    public string GetBagByChanceForPrecededBag(string inBag)
    {
        if (_RuleSet._AppearanceRules._Rules.Find(rule => rule._PrecededBag == inBag) is { } rule)
            return Lot.Draw(rule._ProbabilityCriterias, static criteria => criteria._Probability)?._BagID ?? "";
        ZVDebug.LogError("No probablity found for bag " + inBag);
        return "";
    }

    public sealed class RuleSet
    {
        /// <summary>How often an offer follows a closed bag, in percent.</summary>
        [XmlElement("UIAppearanceProbability")] public int _UIAppearanceProbability;

        [XmlElement("SaleData")] public List<SaleData> _SaleData = [];
        [XmlElement("AppearanceRules")] public AppearanceRules _AppearanceRules = new();
    }

    public sealed class AppearanceRules
    {
        [XmlElement("Rule")] public List<Rule> _Rules = [];

        public sealed class Rule
        {
            [XmlElement("PrecededBag")] public string _PrecededBag;
            [XmlElement("ProbabilityCriteria")] public List<ProbabilityCriteria> _ProbabilityCriterias = [];
        }

        public sealed class ProbabilityCriteria
        {
            [XmlElement("BagID")] public string _BagID;

            /// <summary>In percent.</summary>
            [XmlElement("Probability")] public int _Probability;
        }
    }
}

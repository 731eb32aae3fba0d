/*
 * Looks rules up by key or by powerup type in a list read from XML. With duplicates the first in
 * the list wins, and a miss logs an error and gives null, which the two key helpers turn into
 * defaults.
 */
using System.Xml.Serialization;

namespace Ostrelle.Game;

/// <summary>The boosters that there are, in the order in which every list shows them.</summary>
[XmlRoot("BoosterDetals")]
public sealed class BoosterDetails
{
    [XmlElement("BoosterRuleSet")] public List<BoosterRuleSet> _RuleSet = [];

    /// <summary>Seconds to pick boosters before an online match.</summary>
    [XmlElement("EquipBoosterTimeout")] public float _EquipBoosterTimeout;

    public BoosterRuleSet GetRuleSet(string key) => Find(rule => rule._Key == key, "key " + key);

    public BoosterRuleSet GetRuleSet(PowerupType type)
    {
        foreach (var rule in _RuleSet)
            if (rule._Type == type)
                return rule;
        return ReportMissing(type.ToString());
    }

    public PowerupType GetBoosterType(string key) => GetRuleSet(key)?._Type ?? PowerupType.Undefined;

    /// <summary>
    /// An unknown key counts as active, the same default as a rule's own field, though the miss is
    /// still logged.
    /// </summary>
    public bool IsActiveBooster(string key) => GetRuleSet(key)?._IsActiveBooster ?? true;

    private BoosterRuleSet Find(Predicate<BoosterRuleSet> match, string wanted) => _RuleSet.Find(match) ?? ReportMissing(wanted);

    /// <summary>
    /// Returns null rather than nothing, so both lookups can end in this call.
    /// </summary>
    private static BoosterRuleSet ReportMissing(string wanted)
    {
        ZVDebug.LogError("Failed to get booster rule set for " + wanted);
        return null;
    }
}

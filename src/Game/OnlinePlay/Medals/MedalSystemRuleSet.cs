using System.Xml.Serialization;

namespace Ostrelle.Game;

/// <summary>How many medals online matches give and take, and what they unlock.</summary>
public sealed class MedalSystemRuleSet
{
    [XmlElement("RuleSet")] public List<RuleSet> _RuleSet = [];
    [XmlElement("GameModeUnlockInfo")] public GameModeUnlockInfo _GameModeUnlockInfo;

    /// <summary>The rules of one kind of match.</summary>
    public sealed class RuleSet
    {
        [XmlElement("Mode")] public Mode _Mode;
    }

    public sealed class Mode
    {
        /// <summary>The name of a <see cref="GameType"/>.</summary>
        [XmlElement("Key")] public string _Key;
        [XmlElement("MedalsRequiredToUnlockMode")] public int _MedalsRequiredToUnlockMode;
        [XmlElement("Tiers")] public Tiers _Tiers;
    }

    public sealed class Tiers
    {
        [XmlElement("Tier")] public List<Tier> _Tier = [];
    }

    public sealed class Tier
    {
        [XmlElement("TierNo")] public int _TierNo;
        [XmlElement("MedalsOnWin")] public int _MedalsOnWin;
        [XmlElement("MedalsOnLose")] public int _MedalsOnLose;
        [XmlElement("MedalsToUnlockBag")] public int _MedalsToUnlockBag;
        [XmlElement("TotalMedalsToUnlockTier")] public int _TotalMedalsToUnlockTier;
    }

    public sealed class GameModeUnlockInfo
    {
        [XmlElement("UnlockInfo")] public List<UnlockInfo> _UnlockInfo = [];
    }

    public sealed class UnlockInfo
    {
        /// <summary>The name of the mode's application state.</summary>
        [XmlElement("GameMode")] public string _ModeName;
        [XmlElement("MedalsToUnlockGameMode")] public int _MedalsToUnlockGameMode;
    }
}

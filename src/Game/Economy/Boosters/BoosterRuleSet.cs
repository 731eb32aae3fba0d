using System.Xml.Serialization;

namespace Ostrelle.Game;

/// <summary>One booster: a powerup that the player owns as charges.</summary>
public sealed class BoosterRuleSet
{
    /// <summary>Names the owned charges, the rewards of bags and the icon.</summary>
    [XmlElement("Key")] public string _Key;

    [XmlElement("ForSagaMode")] public bool _ForSagaMode;
    [XmlElement("BoosterType")] public PowerupType _Type = PowerupType.Undefined;
    [XmlElement("BoosterCostDetails")] public BoosterCostDetails _CostDetails;

    /// <summary>A passive booster needs no button: it works as soon as it is equipped.</summary>
    [XmlElement("IsActiveBooster")] public bool _IsActiveBooster = true;

    [XmlElement("PercentageIncreaseInStat")] public float _PercentageIncreaseInStat;
    [XmlElement("BoosterDescriptionKey")] public string _BoosterDescriptionKey;

    /// <summary>Fills the card of a booster: each has a colour of its own.</summary>
    public void Show(SpriteWidget card, TextureWidget picture)
    {
        card.SpriteName = "card-tint-" + _Type switch { PowerupType.FireBall => "red", PowerupType.FreezeBall => "sky", PowerupType.ComboBooster => "violet", _ => "blue" };
        ResourceManager.Show(Rewards.GetPicture(_Key), picture);
    }
}

using System.Xml.Serialization;

namespace Ostrelle.Game;

/// <summary>What an offer gives, and how it is shown.</summary>
public class ZVPurchasableItem
{
    /// <summary>Key of the name's text; an empty one hides the name.</summary>
    [XmlElement("Name")] public string _Name;

    [XmlElement("Description")] public string _Description;
    [XmlElement("ActualReward")] public int _ActualRewardCount;
    [XmlElement("RewardCount")] public int _RewardCount;

    /// <summary>What the offer gives; it is listed under this category.</summary>
    [XmlElement("RewardingCurrencyType")] public StorePurchaseCurrencyType _RewardingCurrencyType;

    [XmlElement("SpendingCurrencyType")] public StorePurchaseCurrencyType _SpendingCurrencyType;
    [XmlElement("InGameItemId")] public string _ItemId;

    /// <summary>Bundle and name of the picture.</summary>
    [XmlElement("IconPath")] public string _IconPath;

    /// <summary>A bonus in percent that the tile boasts of.</summary>
    [XmlElement("ExtraOffer")] public int _ExtraOffer;

    [XmlElement("OnSale")] public bool _OnSale;
    [XmlElement("Popular")] public bool _Popular;

    /// <summary>Listed only on developers' devices.</summary>
    [XmlElement("DebugItem")] public bool _DebugItem;

    /// <summary>Sold in timed offers, never in the store.</summary>
    [XmlElement("IsSaleItem")] public bool _IsSaleItem;
}

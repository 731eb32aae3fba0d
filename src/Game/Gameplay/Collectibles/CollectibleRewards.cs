using System.Xml.Serialization;

namespace Ostrelle.Game;

public sealed class CollectibleRewards
{
    [XmlElement("BallRewardType")] public ItemListType _RewardType;

    /// <summary>An amount or an id.</summary>
    [XmlElement("BallReward")] public string _Reward;
}

public enum ItemListType
{
    NONE, CROWNS, TICKETS, EQUIPMENT, VIDEO, TIME, CASH, SCORE, ENERGY,
}

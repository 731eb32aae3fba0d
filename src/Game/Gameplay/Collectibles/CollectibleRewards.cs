using System.Globalization;
using System.Xml.Serialization;

namespace Ostrelle.Game;

/// <summary>A prize as content writes it.</summary>
public sealed class CollectibleRewards
{
    [XmlElement("BallRewardType")] public ItemListType _RewardType;

    /// <summary>An amount, or the ids of articles with "/" between them.</summary>
    [XmlElement("BallReward")] public string _Reward;

    /// <summary>An amount that is no number brings nothing.</summary>
    public static IEnumerable<Prize> Read(IEnumerable<CollectibleRewards> rewards)
    {
        foreach (var reward in rewards)
            if (reward._RewardType != ItemListType.EQUIPMENT)
            {
                if (int.TryParse(reward._Reward, CultureInfo.InvariantCulture, out var amount)) yield return new(reward._RewardType, amount);
            }
            else
                foreach (var id in reward._Reward.Split('/')) yield return new(ItemListType.EQUIPMENT, 1, id);
    }
}

public enum ItemListType
{
    NONE, CROWNS, TICKETS, EQUIPMENT, VIDEO, TIME, CASH, SCORE, ENERGY,
}

namespace Ostrelle.Game;

public sealed class CollectibleRewards
{
    public ItemListType _RewardType;

    /// <summary>An amount or an id.</summary>
    public string _Reward;
}

public enum ItemListType
{
    NONE, CROWNS, TICKETS, EQUIPMENT, VIDEO, TIME, CASH, SCORE, ENERGY,
}

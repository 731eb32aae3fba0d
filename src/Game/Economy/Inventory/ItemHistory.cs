namespace Ostrelle.Game;

/// <summary>What the player has got and not looked at yet, in the order in which it first came.</summary>
public sealed class ItemHistory
{
    public List<ItemHistoryInfo> _History = [];

    public sealed class ItemHistoryInfo
    {
        /// <summary>The kind, one of the constants of <see cref="ZVItemsHistoryManager"/>.</summary>
        public string _TypeId;

        public string _Id;
        public int _Quantity;
    }
}

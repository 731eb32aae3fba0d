using System.Xml.Serialization;

namespace Ostrelle.Game;

/// <summary>The pool that the bags draw from. Cards and clothes come group by group.</summary>
public sealed class Rewards
{
    /// <summary>The group that every item belongs to.</summary>
    public const string DefaultGroup = "Default";

    [XmlElement("GroupUnlockOrder")] public GroupUnlockOrder _GroupUnlockOrder = new();
    [XmlElement("Item")] public List<Item> _Items = [];

    /// <summary>The groups' names, the first one unlocked first.</summary>
    [XmlIgnore] public List<string> pUnlockOrder => _GroupUnlockOrder._Group;

    /// <summary>Where the picture lies that shows a prize as a thing one could touch.</summary>
    /// <param name="name">The key of a booster, or the type of another prize.</param>
    public static string GetPicture(string name) => $"bagicons.gpak/Prize-{name}";

    public List<Item> GetItemsInBag(string bag) => _Items.FindAll(item => item.BagID == bag);

    /// <param name="tier">-1 stands for any.</param>
    public List<Item> GetItemsInGroup(string bag, string group, Item.Type type, int tier) => _Items.FindAll(item =>
        item.BagID == bag && item._Type == type && (tier == -1 || item.Tier == tier) && (group == DefaultGroup || item.Group == group));

    public sealed class GroupUnlockOrder
    {
        [XmlElement("Group")] public List<string> _Group = [];
    }

    public sealed class Item
    {
        /// <summary>The data files know these names. Gold is hard currency, cash soft currency.</summary>
        public enum Type
        {
            Gold = 0, Energy = 1, Cash = 2, Booster = 3, BallCard = 4, AvatarItem = 5,
        }

        /// <summary>The key of a booster, or the id of a ball or another article.</summary>
        public string ID;

        public string BagID;
        [XmlElement("Type")] public Type _Type;
        public string Group = DefaultGroup;
        public int Tier = -1;

        public override string ToString() => $"Item ID: {ID} Type: {_Type} BagID: {BagID} Group: {Group} Tier: {Tier}";
    }
}

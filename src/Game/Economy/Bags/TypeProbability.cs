using System.Xml.Serialization;

namespace Ostrelle.Game;

/// <summary>The kinds of reward in each bag, with their chances.</summary>
public sealed class TypeProbability
{
    /// <summary>In place of a chance: a kind that is always in the bag, or a quantity that is as likely as its fellows.</summary>
    public const int Always = -1;

    [XmlElement("ItemType")] public List<ItemType> _Items = [];

    /// <summary>In the file's order. A bag without any can't be drawn.</summary>
    public List<ItemType> GetItemTypesInBag(string bag)
    {
        var types = _Items.FindAll(type => type.BagID == bag);
        return types.Count > 0 ? types : throw new InvalidOperationException($"Bag Rewards Log: Item Types for bag id: {bag} not found");
    }

    /// <summary>One kind of reward in one bag.</summary>
    public sealed class ItemType
    {
        public string BagID;
        [XmlElement("Type")] public Rewards.Item.Type _Type;

        /// <summary>In percent, or <see cref="Always"/>.</summary>
        [XmlElement("Probabilty")] public int _Probabilty;

        [XmlElement("QuantityProbability")] public List<ProbableQuantity> _QuantityProbability = [];

        /// <summary>With fewer cards or clothes than this to choose from, later groups lend some.</summary>
        [XmlElement("BorrowThreshold")] public int _BorrowThreshold;

        [XmlIgnore] public bool IsGuaranteed => _Probabilty == Always;

        /// <summary>-1 when no chance covers the roll.</summary>
        public int GetQuantityByChance()
        {
            var equal = _QuantityProbability.FindAll(static entry => entry.Probabilty == Always);
            return equal.Count > 0 ? Chance.Pick(equal).Quantity : Lot.Draw(_QuantityProbability, static entry => entry.Probabilty)?.Quantity ?? -1;
        }

        public override string ToString() => $"Type: {_Type}, BagID: {BagID}, Probability: {_Probabilty}";
    }

    public sealed class ProbableQuantity
    {
        public int Quantity;

        /// <summary>In percent, or <see cref="Always"/>.</summary>
        public int Probabilty = Always;

        public override string ToString() => $"Quantity: {Quantity} Probability: {Probabilty}";
    }
}

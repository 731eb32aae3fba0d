using System.Xml.Serialization;

namespace Ostrelle.Game;

/// <summary>Sets of rules for bags, each with a key; the game draws by "Normal".</summary>
public sealed class ProbabilityRule
{
    [XmlElement("Rule")] public List<Rule> _Items = [];

    public sealed class Rule
    {
        public string Key;
        [XmlElement("Declaration")] public Declaration _Declaration = new();
        [XmlElement("TypeProbability")] public TypeProbability _TypeProbability = new();

        /// <summary>None for an unknown bag.</summary>
        public Declaration.Bag GetBag(string id) => _Declaration._Bags.Find(bag => bag.ID == id);
    }

    public sealed class Declaration
    {
        [XmlElement("Bag")] public List<Bag> _Bags = [];

        public sealed class Bag
        {
            public string ID;

            /// <summary>The fewest rewards in it.</summary>
            public int MinQuantity;

            public int MaxQuantity;

            /// <summary>In hard currency.</summary>
            public int Cost;
        }
    }
}

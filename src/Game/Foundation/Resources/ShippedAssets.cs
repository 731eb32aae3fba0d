using System.Xml.Serialization;

namespace Ostrelle.Game;

/// <summary>A list of data files with their hashes: those that ship with the game, or those that the content server has.</summary>
public class ShippedAssets
{
    /// <summary>The hash of a file that is not to be compared.</summary>
    public const string NotCompared = "NA";

    public List<Asset> Assets;

    /// <summary>None for a file that is not in the list.</summary>
    public string FindHash(string name) =>
        Assets?.Find(asset => asset.Name.Equals(name, StringComparison.OrdinalIgnoreCase))?.Hash;

    [XmlType("Asset")]
    public class Asset
    {
        public string Name;
        public string Hash;
    }
}

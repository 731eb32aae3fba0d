using System.Xml.Serialization;

namespace Ostrelle.Game;

/// <summary>Names of bundles and data files to be fetched.</summary>
public class PrefetchList
{
    [XmlArray("BundleNames")]
    [XmlArrayItem("string")]
    public List<string> Bundles = [];
}

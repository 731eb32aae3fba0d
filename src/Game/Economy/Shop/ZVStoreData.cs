using System.Xml.Serialization;

namespace Ostrelle.Game;

/// <summary>What the currency store sells.</summary>
[XmlRoot("PurchaseItems")]
public sealed class ZVStoreData
{
    private static readonly DataFile<ZVStoreData> file = new("PurchaseItems.xml", "Failed to load {0}", "Failed to load : {0}\n{1}");

    [XmlElement("Version")] public int _Version;

    /// <summary>The store's categories, in the order in which it shows them.</summary>
    [XmlElement("VirtualCurrency")] public List<StorePurchaseCurrencyType> _VirtualCurrencyTypes = [];

    [XmlElement("MarketItem")] public List<ZVMarkeItem> _MarketItems = [];

    /// <summary>None before the data file has been read.</summary>
    public static ZVStoreData pCatalogue => file.Record;

    public static void Init() => file.Load();
}

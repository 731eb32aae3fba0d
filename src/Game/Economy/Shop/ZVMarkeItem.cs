using System.Xml.Serialization;

namespace Ostrelle.Game;

/// <summary>An offer of the currency store.</summary>
public sealed class ZVMarkeItem : ZVPurchasableItem
{
    /// <summary>In the spending currency; 0 makes the offer free.</summary>
    [XmlElement("Price")] public double _Price;

    /// <summary>The exchange that the offer promises; the price's fraction isn't charged.</summary>
    public Purchase MakePurchase() => new(
        _SpendingCurrencyType.GetUserDataCurrencyTypeFor(), (int)_Price,
        () => UserData.pInstance.AddCurrency(_RewardingCurrencyType.GetUserDataCurrencyTypeFor(), _RewardCount));
}

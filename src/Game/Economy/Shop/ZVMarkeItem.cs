using System.Globalization;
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

    /// <summary>Boasts of what the offer gives on top, if anything; the badge is the object around the label.</summary>
    public void ShowBonus(Label label)
    {
        label.Text = _ExtraOffer > 0 ? string.Create(CultureInfo.InvariantCulture, $"+{_ExtraOffer}%") : Localization.Get("hot");
        label.Object.Parent.SetActive(_ExtraOffer > 0 || _Popular);
    }
}

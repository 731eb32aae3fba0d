/*
 * Takes the reports that ZVAnalyticsManager passes to each adapter in its list; Init brings the
 * keys of the current platform.
 */
namespace Ostrelle.Game;

/// <summary>One vendor's way to take reports.</summary>
public interface IAnalytics
{
    void Init(List<string> keys);

    void RecordVirtualItemPurchase(double totalCost, string currencyType, string itemName, double costPerItem, int quantity);

    void SendCustomEvent(string eventName, Dictionary<string, object> values);

    void SendFunnelEvent(string funnelName, string eventName, int stepNumber);
}

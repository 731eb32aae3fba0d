/*
 * Keeps the names of custom and funnel events in the order they arrive, so that a test can compare
 * Reports; values, step numbers, purchases and keys are dropped.
 */
namespace Ostrelle.Game.Tests;

/// <summary>Hears what the game reports of its players.</summary>
internal sealed class Vendor : IAnalytics
{
    public List<string> Reports { get; } = [];

    public void Init(List<string> keys) { }

    public void RecordVirtualItemPurchase(double totalCost, string currencyType, string itemName, double costPerItem, int quantity) { }

    public void SendCustomEvent(string eventName, Dictionary<string, object> values) => Reports.Add(eventName);

    public void SendFunnelEvent(string funnelName, string eventName, int stepNumber) => Reports.Add(eventName);
}

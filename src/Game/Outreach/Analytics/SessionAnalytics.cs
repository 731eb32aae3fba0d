namespace Ostrelle.Game;

/// <summary>Counts sessions and takes no reports. Nothing leaves the device: a session is a line in the log.</summary>
public sealed class SessionAnalytics : IAnalytics
{
    public void Init(List<string> keys)
    {
        StartSession();
        UtBehaviour.OnAppPauseEvent.Add(OnAppPause);
    }

    public void RecordVirtualItemPurchase(double totalCost, string currencyType, string itemName, double costPerItem, int quantity) { }

    public void SendCustomEvent(string eventName, Dictionary<string, object> values) { }

    public void SendFunnelEvent(string funnelName, string eventName, int stepNumber) { }

    private static void OnAppPause(bool isPaused)
    {
        if (!isPaused) StartSession();
    }

    private static void StartSession() => ZVDebug.Log(Mask.Analytics, "Analytics session started");
}

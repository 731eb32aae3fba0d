using System.Globalization;

namespace Ostrelle.Game;

/// <summary>
/// Tells the game's makers what players do: events with values, and on the very first launch the steps of funnels. Who
/// hears of it stands in a data file; without anybody there all reports end here.
/// </summary>
public static class ZVAnalyticsManager
{
    /// <summary>The preference that counts the launches of the game, this one included once <see cref="Init"/> has run.</summary>
    public const string LaunchCount = "Wuna_LaunchCount";

    private const string FunnelStepNumber = "StepNumber";
    private const string NewUser = "NewUser";
    private const string FileName = "AnalyticsData.xml";

    private static readonly DataFile<ZVAnalyticsData> fetched =
        new(FileName, "Failed to load the analytics data xml{0}", "Failed to load :{0}\n{1}");

    private static readonly List<IAnalytics> mAdapters = [];
    private static ZVAnalyticsData mData;

    /// <summary>How often the game had been launched before.</summary>
    private static int mLaunchCount;

    public static bool pIsReady => mData is not null;

    /// <summary>A list that has been fetched counts before the program's own.</summary>
    public static void Init()
    {
        CountLaunch();
        if (!Preferences.Has(FileName))
        {
            CreateAdapters();
            return;
        }
        fetched.OnSettled.AddForNext(CreateAdapters);
        fetched.Load();
    }

    /// <summary>The values also get the version and who is playing.</summary>
    public static void SendCustomEvent(string eventName, Dictionary<string, object> values)
    {
        values["clientVersion"] = ProductSettings.GetProductVersion();
        values["uniqueID"] = Device.Id;
        values["uuid"] = Utilities.GetUUID() is { Length: > 0 } id ? id : "NotYetLoggedIn";
        foreach (var adapter in mAdapters) adapter.SendCustomEvent(eventName, values);
    }

    /// <summary>One step on a way that most players go. Only the first launch reports them, each once and none after a later one.</summary>
    public static void SendFunnelEvent(string funnelName, string eventName)
    {
        if (mLaunchCount > 0) return;
        var step = ZVAnalyticEventsData.GetStepNumber(funnelName, eventName);
        if (step <= Preferences.GetInt(FunnelStepNumber)) return;
        foreach (var adapter in mAdapters) adapter.SendFunnelEvent(funnelName, eventName, step);
        Preferences.Set(FunnelStepNumber, step);
    }

    /// <summary>A step on the way that all new players go.</summary>
    /// <param name="values">What belongs into its places.</param>
    public static void SendStep(string step, params ReadOnlySpan<object> values) =>
        SendFunnelEvent(ZVAnalyticEventsData.pInstance._GameProgressFunnel, string.Format(CultureInfo.InvariantCulture, step, values));

    public static void RecordVirtualItemPurchase(double totalCost, string currencyType, string itemName, double costPerItem, int quantity)
    {
        foreach (var adapter in mAdapters) adapter.RecordVirtualItemPurchase(totalCost, currencyType, itemName, costPerItem, quantity);
    }

    /// <summary>Also tells an adapter for tests, which no data file can name.</summary>
    internal static void Tell(IAnalytics adapter) => mAdapters.Add(adapter);

    private static void CountLaunch()
    {
        mLaunchCount = Preferences.GetInt(LaunchCount);
        Preferences.Set(LaunchCount, mLaunchCount + 1);
        if (mLaunchCount == 0) Preferences.Set(NewUser, 0);
        Preferences.Save();
    }

    private static void CreateAdapters()
    {
        mData = fetched.Record ?? ReadBuiltIn();
        foreach (var provider in mData?.AnalyticsProviderInfo ?? [])
        {
            var keys = provider.AnalyticsProviderData.Find(static data => data.Platform == PlatformUtilities.GetCurrentPlatform());
            if (!provider.Enabled || keys is null || provider.AnalyticsProvider != AnalyticsProvider.Provider0) continue;
            var adapter = new SessionAnalytics();
            mAdapters.Add(adapter);
            adapter.Init(keys.Keys);
        }
    }

    private static ZVAnalyticsData ReadBuiltIn()
    {
        var text = ResourceManager.LoadFromResources<TextAsset>("AnalyticsData");
        return text ? Utilities.DeserializeFromXml<ZVAnalyticsData>(text.Text) : null;
    }
}

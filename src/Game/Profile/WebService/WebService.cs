namespace Ostrelle.Game;

/// <summary>The requests about accounts, saved profiles and awards.</summary>
public static class WebService
{
    public const string mTag = "WS";

    private static long mTicks;

    /// <summary>Where operators' tools add awards: a secret address of its own, outside the product configuration.</summary>
    public static string AwardAddress { get; set; } = "";

    /// <summary>Lets developers' tools speak for other players; only who runs the service has it.</summary>
    public static string OperatorKey { get; set; } = "";

    /// <summary>A number that has not been used before: it begins at the device's clock and counts up.</summary>
    public static long pTicks => mTicks = mTicks == 0 ? Clock.UtcNow.Ticks : mTicks + 1;

    internal static string pSecret => ProductSettings.pInstance._SecretKey;

    internal static string mCurrentPlatform => PlatformUtilities.GetCurrentPlatform().ToString();

    public static void InitGuest(WebServiceEventHandler inHandler, string inJsonData, object inUserData) =>
        Post(ProductConfig.pInstance.InitGuest, Utilities.GetUniqueID(), inJsonData, inHandler, inUserData);

    public static void SyncGuest(WebServiceEventHandler inHandler, string inJsonData, object inUserData)
    {
        if (HasChanged("SyncGuest", "SyncGuest no change in data ", inHandler, inJsonData, inUserData))
            Post(ProductConfig.pInstance.SyncGuest, Utilities.GetUniqueID(), inJsonData, inHandler, inUserData);
    }

    /// <summary>Progress is on its way: no change of scene drops it.</summary>
    public static void Save(WebServiceEventHandler inHandler, string inJsonData, object inUserData)
    {
        if (HasChanged("Save", "Save no changes in data ", inHandler, inJsonData, inUserData))
            Post(ProductConfig.pInstance.Save, Utilities.GetUUID(), inJsonData, inHandler, inUserData, canBeKilled: false);
    }

    /// <summary>Asks for the server's time. The clock waits for it, so no change of scene drops it.</summary>
    public static void Startup(WebServiceEventHandler inHandler, object inUserData)
    {
        var request = new WebRequest(ProductConfig.pInstance.Startup, inHandler, inUserData) { pCanBeKilled = false };
        request.AddUUID(Utilities.GetUniqueID());
        request.Execute(WebRequestType.POST);
    }

    public static void ReportOnline(WebServiceEventHandler inHandler, string inData, object inUserData) =>
        PostAsPlayer(ProductConfig.pInstance.ReportOnline, inData, inHandler, inUserData);

    public static void RequestAwardStatus(WebServiceEventHandler inHandler, object inUserData)
    {
        var request = new WebRequest(ProductConfig.pInstance.RequestAwardStatus, inHandler, inUserData);
        request.AddUUID(Utilities.GetUUID());
        request.Execute(WebRequestType.GET);
    }

    public static void AddAwardStatus(WebServiceEventHandler inHandler, string inData, object inUserData) =>
        Post(AwardAddress, Utilities.GetUUID(), inData, inHandler, inUserData);

    internal static void PostAsPlayer(string inURL, string inData, WebServiceEventHandler inHandler, object inUserData) =>
        Post(inURL, Utilities.GetUUID(), inData, inHandler, inUserData);

    internal static void Post(string inURL, string inID, string inData, WebServiceEventHandler inHandler, object inUserData, bool canBeKilled = true)
    {
        var request = new WebRequest(inURL, inHandler, inUserData) { pCanBeKilled = canBeKilled };
        request.AddUUID(inID);
        request.AddData(inData);
        request.Execute(WebRequestType.POST);
    }

    /// <summary>Answers at once, with the body itself, when the same body was the last one that was sent under this key.</summary>
    internal static bool HasChanged(string inKey, string inLine, WebServiceEventHandler inHandler, string inData, object inUserData)
    {
        if (Utilities.HasChanged(inKey, inData)) return true;
        ZVDebug.Log(Mask.WebService, $"{inLine}{Clock.Frame}");
        inHandler?.Invoke(WebServiceEvent.COMPLETE, inData, inUserData);
        return false;
    }
}

namespace Ostrelle.Game;

/// <summary>The requests about accounts and saved profiles.</summary>
public static class WebService
{
    /// <summary>Takes the place of the network until the client is built, and in tests.</summary>
    internal static Action<string, string, WebServiceEventHandler, object> Transport { get; set; } =
        static (_, _, handler, userData) => handler?.Invoke(WebServiceEvent.ERROR, "The web service can't be reached.", userData);

    public static void Startup(WebServiceEventHandler inHandler, object inUserData) =>
        Transport(ProductConfig.pInstance.Startup, "{}", inHandler, inUserData);

    /// <summary>Uploads the profile, unless this very text was the last one that was sent.</summary>
    public static void Save(WebServiceEventHandler inHandler, string inJsonData, object inUserData)
    {
        if (Utilities.HasChanged("Save", inJsonData)) Transport(ProductConfig.pInstance.Save, inJsonData, inHandler, inUserData);
        else inHandler?.Invoke(WebServiceEvent.COMPLETE, inJsonData, inUserData);
    }
}

/*
 * Starts the clock from the service's first answer, or from SetDefaults when an error comes or the
 * build has no service.
 */
namespace Ostrelle.Game;

/// <summary>The clock is set by the web service's first answer.</summary>
public static partial class ServerTime
{
    public static void Init()
    {
        pLocalTime = Preferences.Has(GameConfig.LocalTimeKey);
        if (ProductConfig.HasService) WebService.Startup(OnStartupEvent, null);
        else OnStartupEvent(WebServiceEvent.ERROR, "no network", null);
    }

    internal static void OnStartupEvent(WebServiceEvent inEvent, string inData, object inUserData)
    {
        // Other events than these two leave the clock as it is.
        if (inEvent == WebServiceEvent.ERROR) SetDefaults(inData);
        else if (inEvent == WebServiceEvent.COMPLETE) TakeAnswer(inData);
    }
}

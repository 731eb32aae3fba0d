namespace Ostrelle.Game;

/// <summary>Reminds the player of the game while it is closed. The list of what is planned outlasts the run.</summary>
public sealed class LocalNotifications
{
    private const string PPREF_DATA_KEY = "LOCAL_NOTIFICATIONS_DATA";

    private static LocalNotifications mInstance;

    private NotificationData mData;

    /// <summary>The list has been read, and there is a player to remind.</summary>
    public static bool pIsReady => mInstance?.mData is not null && UserData.pInstance is not null;

    public static void Init()
    {
        mInstance ??= new LocalNotifications();
        mInstance.mData = Preferences.Has(PPREF_DATA_KEY) ? Json.Read<NotificationData>(Preferences.GetText(PPREF_DATA_KEY)) : new NotificationData();
        ZVDebug.Log("Initialised", Mask.Notifications);
    }

    /// <summary>Nothing that is planned will be shown.</summary>
    public static void CancellAll()
    {
        if (!pIsReady)
        {
            ZVDebug.LogError("LocalNotifications: Is not ready, ignoring call");
            return;
        }
        mInstance.mData.RemoveAll();
        Preferences.Set(PPREF_DATA_KEY, Json.Write(mInstance.mData));
        ZVDebug.Log("Cancelled All", Mask.Notifications);
    }
}

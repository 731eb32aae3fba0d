namespace Ostrelle.Game;

/// <summary>
/// Reminds the player of the game while he is away. The device keeps what the game hands it under ids of its own; beside
/// that there is a list of planned notifications that outlasts the run.
/// </summary>
public sealed partial class LocalNotifications
{
    private const string PPREF_DATA_KEY = "LOCAL_NOTIFICATIONS_DATA";

    private static LocalNotifications mInstance;

    private NotificationData mData;

    /// <summary>The list has been read, and there is a player to remind.</summary>
    public static bool pIsReady => mInstance?.mData is not null && UserData.IsReady;

    /// <summary>What shows notifications on this device.</summary>
    internal static ILocalNotificationScheduler Scheduler { get; set; } = new LoggedNotifications();

    /// <summary>False where the device has no way to tell the player anything while the game is closed.</summary>
    public static bool CanBeSeen => Scheduler is not LoggedNotifications;

    public static void Init()
    {
        mInstance ??= new LocalNotifications();
        mInstance.mData = GetSavedData();
        ZVDebug.Log(Mask.Notifications, "Initialised");
    }

    public static void ScheduleLocalNotification(int id, DateTime fireDate, string title, string message) =>
        Scheduler.Schedule(id, fireDate, title, message);

    public static void CancelLocalNotification(int id) => Scheduler.Cancel(id);

    /// <summary>Has the device tell the player something after a while; the text is given by its key.</summary>
    internal static void Remind(int id, TimeSpan after, string messageKey) =>
        ScheduleLocalNotification(id, Clock.UtcNow + after, Localization.Get("notification_title"), Localization.Get(messageKey));

    private static NotificationData GetSavedData()
    {
        var text = Preferences.GetText(PPREF_DATA_KEY);
        if (text is "" or "[]") return new NotificationData();
        try
        {
            return Json.Read<NotificationData>(text) ?? new NotificationData();
        }
        catch (System.Text.Json.JsonException e)
        {
            LogError(e.Message);
            return new NotificationData();
        }
    }

    private static void LogError(string text) => ZVDebug.LogError("LocalNotifications: " + text, Mask.Notifications);
}

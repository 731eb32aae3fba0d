namespace Ostrelle.Game;

/// <summary>The list of what is planned. All calls answer -1 before there is a list and a player.</summary>
public sealed partial class LocalNotifications
{
    private const int Refused = -1;

    /// <summary>Plans a notification and answers its id. The same one twice is planned once.</summary>
    /// <param name="seconds">From now; fractions don't count.</param>
    public static int Schedule(string title, string message, double seconds, string tag = null) =>
        Schedule(title, message, Clock.UtcNow.AddSeconds(Math.Truncate(seconds)), tag);

    public static int Schedule(string title, string message, DateTime fireDate, string tag = null)
    {
        if (!CheckReady()) return Refused;
        if (!UserData.pInstance.LocalNotificationsEnabled)
        {
            LogError("Disabled in UserData, ignoring call");
            return Refused;
        }
        var item = new NotificationItem
        {
            _ID = Guid.NewGuid().GetHashCode(), _FireDate = fireDate, _AlertAction = title, _AlertBody = message, _Tag = tag,
        };
        var isNew = mInstance.mData.Add(item) == 0;
        ZVDebug.Log(Mask.Notifications, $"{(isNew ? "Successfully scheduled" : "Scheduled already")}: {item}");
        Save();
        return item._ID;
    }

    /// <summary>0, or -1 when there is no such notification.</summary>
    public static int Cancel(int id)
    {
        if (!CheckReady()) return Refused;
        var result = mInstance.mData.Remove(id);
        ZVDebug.Log(Mask.Notifications, $"ID {id} {(result == 0 ? "cancelled" : "not found, nothing to cancel")}");
        Save();
        return result;
    }

    public static int CancelWithTag(string tag) => CancelWhere(item => item._Tag == tag);

    public static int CancelWithBody(string message) => CancelWhere(item => item._AlertBody == message);

    public static int CancelWithTitle(string title) => CancelWhere(item => item._AlertAction == title);

    /// <summary>Nothing that is planned will be shown.</summary>
    public static void CancellAll()
    {
        if (!CheckReady()) return;
        mInstance.mData.RemoveAll();
        Save();
        ZVDebug.Log(Mask.Notifications, "Cancelled All");
    }

    /// <summary>0, or below it the number of those that could not be cancelled.</summary>
    private static int CancelWhere(Predicate<NotificationItem> isMeant) =>
        CheckReady() ? mInstance.mData.pNotifications.FindAll(isMeant).Sum(static item => Cancel(item._ID)) : Refused;

    private static bool CheckReady()
    {
        if (!pIsReady) LogError("Is not ready, ignoring call");
        return pIsReady;
    }

    private static void Save() => Preferences.Set(PPREF_DATA_KEY, Json.Write(mInstance.mData));
}

/*
 * Keeps one waiting routine for each id, in memory only, and writes the text to the log when its
 * time comes.
 */
using System.Collections;

namespace Ostrelle.Game;

/// <summary>Stands for a device without notifications: while the game runs, what is due comes into the log.</summary>
public sealed class LoggedNotifications : ILocalNotificationScheduler
{
    private readonly Dictionary<int, Routine> planned = [];

    public void Schedule(int id, DateTime fireDate, string title, string message)
    {
        // Otherwise the older routine would run on and, when due, remove the newer one's entry.
        Cancel(id);
        planned[id] = UtBehaviour.RunRoutine(Tell(id, fireDate, $"{title}: {message}"));
    }

    public void Cancel(int id)
    {
        if (planned.Remove(id, out var routine)) UtBehaviour.Stop(routine);
    }

    private IEnumerator Tell(int id, DateTime fireDate, string text)
    {
        // A date already past gives a negative span, which becomes a wait of 0.
        yield return Wait.RealSeconds(Math.Max(0, (float)(fireDate - Clock.UtcNow).TotalSeconds));
        planned.Remove(id);
        if (UserData.IsReady && UserData.pInstance.LocalNotificationsEnabled) Log.Message("Notification " + text);
    }
}

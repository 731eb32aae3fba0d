namespace Ostrelle.Game;

/// <summary>The notifications that are planned.</summary>
public sealed class NotificationData
{
    public List<NotificationItem> mItems;

    internal List<NotificationItem> pNotifications => mItems ??= [];

    /// <summary>-1 when the same notification is planned already, else 0.</summary>
    public int Add(NotificationItem item)
    {
        if (pNotifications.Exists(known => known.GetHash() == item.GetHash())) return -1;
        mItems.Add(item);
        return 0;
    }

    /// <summary>-1 when there is none with this id, else 0.</summary>
    public int Remove(int id) => pNotifications.RemoveAll(item => item._ID == id) > 0 ? 0 : -1;

    public void RemoveAll() => pNotifications.Clear();

    /// <summary>Removes those whose time is over.</summary>
    public void CleanUp() => pNotifications.RemoveAll(static item => item.pHasExpired);

    public int GetExpiredCount() => pNotifications.Count(static item => item.pHasExpired);
}

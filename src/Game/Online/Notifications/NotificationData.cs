namespace Ostrelle.Game;

/// <summary>The reminders that are planned.</summary>
public sealed class NotificationData
{
    public List<NotificationItem> mItems = [];

    public void RemoveAll() => mItems.Clear();
}

/// <summary>One reminder; the date is in universal time.</summary>
public sealed class NotificationItem
{
    public DateTime _FireDate;
    public string _AlertAction;
    public string _AlertBody;
    public string _Tag;
    public int _ID = -1;

    /// <summary>The number that the device's own scheduler gave it.</summary>
    public int _SystemID = -1;
    public string _Hash = "";
}

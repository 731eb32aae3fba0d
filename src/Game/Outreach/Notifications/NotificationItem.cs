using System.Globalization;

namespace Ostrelle.Game;

/// <summary>A planned notification; its date is in universal time.</summary>
public sealed class NotificationItem
{
    public DateTime _FireDate;

    /// <summary>The title.</summary>
    public string _AlertAction;
    public string _AlertBody;

    /// <summary>Groups notifications, so that they can be cancelled together.</summary>
    public string _Tag;
    public int _ID = -1;

    /// <summary>The number that the device's own scheduler gave it.</summary>
    public int _SystemID = -1;
    public string _Hash = "";

    public bool pHasExpired => _FireDate < Clock.UtcNow;

    /// <summary>Equal for notifications that say the same at the same time.</summary>
    public string GetHash()
    {
        if (string.IsNullOrEmpty(_Hash))
            _Hash = Utilities.MD5Hash(_AlertAction + _AlertBody + _FireDate.ToString(CultureInfo.InvariantCulture));
        return _Hash;
    }

    public override string ToString() =>
        $"ID: {_ID} [OS ID: {_SystemID} ] Alert: {_AlertAction} Body: {_AlertBody} scheduled for: {_FireDate.ToLocalTime()} Tag: {(string.IsNullOrEmpty(_Tag) ? "-" : _Tag)}";
}

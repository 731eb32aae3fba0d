/*
 * Takes the limits of the rooms from the operator's settings, and for each one that he hasn't set,
 * the value that a new RoomLimits has.
 */
using Ostrelle.Rooms;

namespace Ostrelle.Backend.Rooms;

/// <summary>The limits of the rooms among the service's settings.</summary>
internal static class RoomSettings
{
    /// <summary>
    /// Has to run before Settings.RefuseOthers, which knows a name only once it has been read.
    /// Count takes whole numbers from 1 on, so a 0 ends in a SettingException and never switches a
    /// limit off.
    /// </summary>
    public static RoomLimits Read(Settings settings)
    {
        // RoomLongestStay is in whole seconds: 90 gives a minute and a half.
        var limits = new RoomLimits();
        return new()
        {
            PlacesPerPlayer = settings.Count("RoomPlacesPerPlayer", limits.PlacesPerPlayer),
            EntriesPerMinute = settings.Count("RoomEntriesPerMinute", limits.EntriesPerMinute),
            SeatsPerRoom = settings.Count("RoomSeats", limits.SeatsPerRoom),
            LongestStay = TimeSpan.FromSeconds(settings.Count("RoomLongestStay", (int)limits.LongestStay.TotalSeconds)),
            BytesAtOnce = settings.Count("RoomBytesAtOnce", limits.BytesAtOnce),
            BytesPerSecond = settings.Count("RoomBytesPerSecond", limits.BytesPerSecond),
            SharesPerAddress = settings.Count("RoomSharesPerAddress", limits.SharesPerAddress),
            KeptPerPlayer = settings.Count("RoomKeptPerPlayer", limits.KeptPerPlayer),
            KeptPerRoom = settings.Count("RoomKept", limits.KeptPerRoom),
            Backlog = settings.Count("RoomBacklog", limits.Backlog),
            Unread = settings.Count("RoomUnread", limits.Unread),
        };
    }
}

using Ostrelle.Rooms;

namespace Ostrelle.Backend.Rooms;

/// <summary>The limits of the rooms among the service's settings.</summary>
internal static class RoomSettings
{
    /// <param name="count">Reads the number of this name, or gives the default back.</param>
    public static RoomLimits Read(Func<string, int, int> count)
    {
        var limits = new RoomLimits();
        return new()
        {
            PlacesPerPlayer = count("RoomPlacesPerPlayer", limits.PlacesPerPlayer),
            EntriesPerMinute = count("RoomEntriesPerMinute", limits.EntriesPerMinute),
            SeatsPerRoom = count("RoomSeats", limits.SeatsPerRoom),
            LongestStay = TimeSpan.FromSeconds(count("RoomLongestStay", (int)limits.LongestStay.TotalSeconds)),
            BytesAtOnce = count("RoomBytesAtOnce", limits.BytesAtOnce),
            BytesPerSecond = count("RoomBytesPerSecond", limits.BytesPerSecond),
            SharesPerAddress = count("RoomSharesPerAddress", limits.SharesPerAddress),
            KeptPerPlayer = count("RoomKeptPerPlayer", limits.KeptPerPlayer),
            KeptPerRoom = count("RoomKept", limits.KeptPerRoom),
            Backlog = count("RoomBacklog", limits.Backlog),
            Unread = count("RoomUnread", limits.Unread),
        };
    }
}

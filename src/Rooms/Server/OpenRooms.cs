using System.Collections.Concurrent;

namespace Ostrelle.Rooms;

/// <summary>
/// The rooms in which somebody waits for others, by what strangers look for and by whom he waits for: there are never more of them than
/// players, however many rooms there are. Rooms report from any thread; all else happens inside the server's lock.
/// </summary>
internal sealed class OpenRooms
{
    private readonly ConcurrentQueue<Room> changed = [];
    private readonly Dictionary<string, List<Room>> kinds = [];
    private readonly Dictionary<string, List<Room>> guests = [];
    private HashSet<string> uninformed = [];

    public IEnumerable<Room> All
    {
        get
        {
            Sort();
            return kinds.Values.SelectMany(static rooms => rooms);
        }
    }

    /// <summary>Something has changed for those who may come.</summary>
    public void Report(Room room) => changed.Enqueue(room);

    /// <summary>Where somebody has waited longest comes first.</summary>
    public IReadOnlyList<Room> FindKind(string kind) => Find(kinds, kind);

    public IReadOnlyList<Room> FindInvitations(string user) => Find(guests, user);

    /// <summary>What he knows of his invitations is old.</summary>
    public void Inform(string user) => uninformed.Add(user);

    /// <summary>Those who have to hear of their invitations.</summary>
    public HashSet<string> TakeUninformed()
    {
        Sort();
        (var users, uninformed) = (uninformed, []);
        return users;
    }

    private IReadOnlyList<Room> Find(Dictionary<string, List<Room>> table, string key)
    {
        Sort();
        return table.TryGetValue(key, out var rooms) ? rooms : [];
    }

    private void Sort()
    {
        while (changed.TryDequeue(out var room))
        {
            var (wasOpen, isOpen) = (room.IsListed, room.TakeReport());
            if (wasOpen || isOpen) uninformed.UnionWith(room.Circle);
            if (wasOpen == isOpen) continue;
            room.IsListed = isOpen;
            Put(kinds, room.Kind, room);
            foreach (var user in room.Circle) Put(guests, user, room);
        }
    }

    private static void Put(Dictionary<string, List<Room>> table, string key, Room room)
    {
        if (!table.TryGetValue(key, out var rooms)) table[key] = rooms = [];
        if (room.IsListed) rooms.Add(room);
        else if (rooms.Remove(room) && rooms.Count == 0) table.Remove(key);
    }
}

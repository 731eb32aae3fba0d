namespace Ostrelle.Rooms;

/// <summary>
/// On which servers of a cluster players wait for others. It only has to be about right: who is sent to a server and finds nobody there asks again,
/// and is then the one who waits. All of it is told anew each second, so it may get lost.
/// </summary>
public sealed class WaitingList(TimeProvider clock)
{
    private static readonly TimeSpan memory = TimeSpan.FromSeconds(3);

    /// <summary>By the kind of match; who has waited longest comes first.</summary>
    private readonly Dictionary<string, List<Waiting>> kinds = [];
    private readonly Dictionary<string, (DateTimeOffset Until, Invitation[] Rooms)> invitations = [];

    private DateTimeOffset End => clock.GetUtcNow() + memory;

    /// <summary>Finds somebody for a player, or puts him down himself. His own server has looked for him already.</summary>
    public string? Seek(string kind, string asking, int seats)
    {
        var waiting = Find(kind);
        waiting.RemoveAll(other => other.Server == asking || other.Until <= clock.GetUtcNow());
        if (waiting is [var first, ..])
        {
            if (--first.Seats == 0) waiting.RemoveAt(0);
            return first.Server;
        }
        if (seats > 0) waiting.Add(new(asking) { Seats = seats, Until = End });
        return null;
    }

    /// <summary>What a server tells every second; the answer is who waits on the others for friends.</summary>
    public Invitation[] Exchange(string server, FreeSeats[] free, Invitation[] rooms)
    {
        foreach (var (kind, count) in free)
        {
            var waiting = Find(kind);
            if (waiting.Find(other => other.Server == server) is not { } own) waiting.Add(own = new(server));
            (own.Seats, own.Until) = (count, End);
        }
        invitations[server] = (End, rooms);
        Forget(clock.GetUtcNow());
        return [.. invitations.Where(other => other.Key != server).SelectMany(static other => other.Value.Rooms)];
    }

    private List<Waiting> Find(string kind) => kinds.TryGetValue(kind, out var waiting) ? waiting : kinds[kind] = [];

    private void Forget(DateTimeOffset now)
    {
        foreach (var (kind, waiting) in kinds)
            if (waiting.TrueForAll(other => other.Until <= now)) kinds.Remove(kind);
        foreach (var (server, (until, _)) in invitations)
            if (until <= now) invitations.Remove(server);
    }

    private sealed class Waiting(string server)
    {
        public string Server { get; } = server;
        public int Seats { get; set; }
        public DateTimeOffset Until { get; set; }
    }
}

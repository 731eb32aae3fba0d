namespace Ostrelle.Rooms;

/// <summary>The room that this client is in, as far as the news have told of it.</summary>
public sealed class JoinedRoom
{
    /// <summary>Own writes that have not come back yet, by key: their values hold until then.</summary>
    private readonly Dictionary<string, int> underWay = [];

    /// <summary>Own actions that the server has not confirmed, in their order.</summary>
    private readonly Queue<byte[]> unconfirmed = [];
    private readonly HashSet<int> views = [];
    private int confirmed;

    internal JoinedRoom(string name, string server) => (Name, Server) = (name, server);

    public string Name { get; }

    /// <summary>The id of the server that has made it.</summary>
    public string Server { get; }

    /// <summary>When the connection broke, by that server's clock.</summary>
    public double LostAt { get; internal set; }

    public int MaxPlayers { get; internal set; }

    public bool IsOpen { get; internal set; }

    public bool IsVisible { get; internal set; }

    /// <summary>All members in the order of their numbers, those who are away included.</summary>
    public IReadOnlyList<RoomPlayer> Players => players;

    public RoomPlayer Local { get; internal set; } = null!;

    /// <summary>None once a master who was alone has gone.</summary>
    public RoomPlayer? Master => Find(master);

    public IReadOnlyDictionary<string, object?> Properties => properties;

    internal List<RoomPlayer> players { get; } = [];

    internal Dictionary<string, object?> properties { get; private set; } = [];

    internal int master { get; set; }

    /// <summary>The last event that came.</summary>
    internal int Seen { get; set; }

    /// <summary>Up to this event the lists of players were up to date when the room was entered.</summary>
    internal int KnownUpTo { get; set; }

    internal IEnumerable<byte[]> Unconfirmed => unconfirmed;

    internal int HighestSceneView { get; private set; }

    /// <summary>Notes a view's number that is in use or has been: it is never given away again.</summary>
    public void ReserveView(int id)
    {
        views.Add(id);
        if (ViewIds.OwnerOf(id) == 0 && id <= ViewIds.LastOfRoom) HighestSceneView = Math.Max(HighestSceneView, id);
    }

    public RoomPlayer? Find(int actor)
    {
        foreach (var player in players)
            if (player.Actor == actor) return player;
        return null;
    }

    /// <summary>Takes the first free one; 0 if there is none.</summary>
    internal int AllocateView(IEnumerable<int> candidates)
    {
        var id = candidates.FirstOrDefault(id => !views.Contains(id));
        ReserveView(id);
        return id;
    }

    internal void Begin(Dictionary<string, object?> table) => properties = table;

    /// <summary>Whoever writes reads it at once.</summary>
    internal void Write(IDictionary<string, object?> table)
    {
        foreach (var (key, value) in table)
        {
            properties[key] = value;
            underWay[key] = underWay.GetValueOrDefault(key) + 1;
        }
    }

    /// <summary>
    /// A write has been given its place among all others. An own one that has been overtaken by a newer own one changes
    /// nothing, so everybody ends with the same table.
    /// </summary>
    internal void Apply(Dictionary<string, object?> table, bool isOwn)
    {
        foreach (var (key, value) in table)
        {
            if (isOwn && underWay.TryGetValue(key, out var count))
            {
                if (count > 1)
                {
                    underWay[key] = count - 1;
                    continue;
                }
                underWay.Remove(key);
            }
            properties[key] = value;
        }
    }

    internal void Remember(byte[] action) => unconfirmed.Enqueue(action);

    internal void Confirm(int received)
    {
        for (; confirmed < received && unconfirmed.Count > 0; confirmed++) unconfirmed.Dequeue();
    }
}

#nullable enable
using Ostrelle.Rooms;

namespace Ostrelle.Tests;

/// <summary>Several servers of rooms on one clock, which find each other's players as those of a real cluster do.</summary>
internal sealed class Town
{
    private readonly TimeProvider clock;
    private readonly WaitingList waiting;
    private readonly Dictionary<string, Member> members = [];

    /// <summary>How long those have lived that are no more.</summary>
    private readonly Dictionary<string, double> ended = [];
    private readonly Queue<TaskCompletionSource> asking = [];
    private int exchangedAt;

    /// <summary>Whether the servers agree on who has ended. Until then who asks has to wait.</summary>
    public bool IsCertain
    {
        get;
        set
        {
            field = value;
            while (value && asking.TryDequeue(out var turn)) turn.SetResult();
        }
    } = true;

    /// <summary>So many don't wait for that, and hear that nobody knows.</summary>
    public int Doubts { get; set; }

    /// <summary>So many hear that their server is there, and nothing of their room.</summary>
    public int Silences { get; set; }

    public Town(TimeProvider clock, int servers)
    {
        this.clock = clock;
        waiting = new WaitingList(clock);
        for (var i = 1; i <= servers; i++) members.Add($"{i}", new Member(this, new RoomServer(clock) { Id = $"{i}.first" }));
    }

    public RoomServer Server(int place) => members[$"{place}"].Server;

    /// <summary>The way of somebody whom the balancer leads to this place, unless he has to go to another one.</summary>
    public IRoute RouteTo(int place) => new Route(this, $"{place}");

    /// <summary>Once a second the servers tell each other who waits for whom.</summary>
    public void Step()
    {
        if (clock.GetUtcNow().Second == exchangedAt) return;
        exchangedAt = clock.GetUtcNow().Second;
        foreach (var member in members.Values) member.Exchange();
    }

    /// <summary>Its players are thrown out, and the others know of its end.</summary>
    public void End(int place)
    {
        members.Remove($"{place}", out var gone);
        gone!.HasEnded = true;
        ended[gone.Server.Id] = gone.Server.Now;
    }

    /// <summary>Each by himself: who is alone goes on in the same frame, and not on another thread.</summary>
    private Task WaitAsync()
    {
        var turn = new TaskCompletionSource();
        asking.Enqueue(turn);
        return turn.Task;
    }

    private sealed class Member : INeighbours
    {
        private readonly Town town;

        public Member(Town town, RoomServer server)
        {
            (this.town, Server, Line) = (town, server, new DirectRoute(server));
            server.Neighbours = this;
        }

        public RoomServer Server { get; }

        public DirectRoute Line { get; }

        public bool HasEnded { set => Line.IsCut = Line.IsRefused = value; }

        public Invitation[] Invitations { get; private set; } = [];

        private IEnumerable<RoomServer> Others => town.members.Values.Select(static member => member.Server).Where(server => server != Server);

        public void Exchange()
        {
            Invitations = town.waiting.Exchange(Server.Id, Server.FindFreeSeats(), Server.FindInvitations());
            Server.InvitationsChanged();
        }

        public Task<string?> SeekAsync(string kind, int seats) => Task.FromResult(town.waiting.Seek(kind, Server.Id, seats));

        public Task<string?> SeekAsync(string kind, string user, Avoided[] avoided) => Task.FromResult(Others.Select(server => server.Expect(kind, user, avoided)).FirstOrDefault(static place => place is not null));

        public async Task<EarlierServer> FindEndAsync(string server)
        {
            if (town.Doubts-- > 0) return new(server, EarlierServer.Uncertain);
            if (!town.IsCertain) await town.WaitAsync();
            return new(server, town.ended.GetValueOrDefault(server, EarlierServer.Endless));
        }

        public async Task<EarlierServer?> FindCalledOffAsync(string server, string owner)
        {
            if (town.Silences-- > 0) return new(server, EarlierServer.Uncertain);
            if (!town.IsCertain) await town.WaitAsync();
            return Others.SingleOrDefault(other => other.Id == server)?.FindCalledOff(owner);
        }

        public Task<Friend[]> FindFriendsAsync(string[] users) => Task.FromResult<Friend[]>([.. Others.SelectMany(server => server.FindPresent(users))]);

        public Task TurnAwayAsync(string server, string roomVersion, string room, string user, string version)
        {
            Others.Single(other => other.Id == server).TurnAway(roomVersion, room, user, version);
            return Task.CompletedTask;
        }

        public Task ReleaseAsync(string owner)
        {
            foreach (var server in Others) server.Release(owner);
            return Task.CompletedTask;
        }
    }

    private sealed class Route(Town town, string first) : IRoute
    {
        public ILine Open(Caller caller, Inbox inbox, string place = IRoute.Anywhere)
        {
            var member = town.members.GetValueOrDefault(place == IRoute.Anywhere ? first : place) ?? town.members.Values.First();
            return member.Line.Open(caller with { Travels = true }, inbox);
        }
    }
}

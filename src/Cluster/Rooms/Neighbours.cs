using System.Data.Common;
using System.Diagnostics;
using Microsoft.Extensions.Logging;
using Orleans.Runtime;
using Ostrelle.Backend.Rooms;
using Ostrelle.Backend.Storage;
using Ostrelle.Rooms;

namespace Ostrelle.Cluster.Rooms;

/// <summary>Asks the other servers through Orleans. Players wait for the answers, so one that takes too long is none.</summary>
internal sealed class Neighbours : INeighbours, IAsyncDisposable
{
    private static readonly TimeSpan betweenExchanges = TimeSpan.FromSeconds(1);
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(1);

    /// <summary>A client takes five seconds without an answer for a broken line.</summary>
    private static readonly TimeSpan longestDoubt = TimeSpan.FromSeconds(3);

    /// <summary>Until a cluster on busy machines has taken a new member in.</summary>
    private static readonly TimeSpan longestWelcome = TimeSpan.FromSeconds(60);

    private readonly RoomServer server;
    private readonly IDatabase database;
    private readonly IGrainFactory grains;
    private readonly IClusterMembershipService membership;
    private readonly ILogger log;
    private readonly PeriodicTimer turns = new(betweenExchanges);
    private MembershipVersion known;

    /// <summary>It begins anew seconds after its server has died; until then players find each other on each server by itself.</summary>
    private volatile bool hasMeetingPoint = true;
    private Task exchanges = Task.CompletedTask;

    public Neighbours(RoomServer server, IDatabase database, IGrainFactory grains, IClusterMembershipService membership, ILogger log) =>
        (this.server, this.database, this.grains, this.membership, this.log) = (server, database, grains, membership, log);

    public Invitation[] Invitations { get; private set; } = [];

    private IMeetingPoint MeetingPoint => grains.GetGrain<IMeetingPoint>(0);

    /// <summary>The servers that run, as far as anybody knows.</summary>
    private IEnumerable<string> Running => membership.CurrentSnapshot.Members.Values.Where(static member => member.Status == SiloStatus.Active).Select(static member => member.Name);

    /// <summary>From now on the neighbours know this server.</summary>
    public async Task MeetAsync()
    {
        for (var start = Stopwatch.GetTimestamp(); !await IsThereAsync(server.Id);)
            if (Stopwatch.GetElapsedTime(start) > longestWelcome) throw new IOException("The cluster doesn't answer.");
        server.Neighbours = this;
        Remember();
        exchanges = RunAsync();
    }

    public async Task<string?> SeekAsync(string kind, int seats)
    {
        while (hasMeetingPoint && await TryAsync(MeetingPoint.SeekAsync(kind, server.Id, seats), () => hasMeetingPoint = false) is { } place)
            // One that has just died may still be on the list.
            if (await IsThereAsync(place)) return place;
        return null;
    }

    /// <summary>The meeting point only counts seats, so all are asked. Older services don't answer this.</summary>
    public async Task<string?> SeekAsync(string kind, string user, Avoided[] avoided) =>
        Array.Find(await AskOthersAsync(other => other.ExpectAsync(kind, user, avoided)), static place => place is not null);

    public async Task<EarlierServer> FindEndAsync(string lost)
    {
        var isThere = IsThereAsync(lost);
        for (var start = Stopwatch.GetTimestamp(); Stopwatch.GetElapsedTime(start) < longestDoubt; await Task.Delay(100))
        {
            if (!Running.Contains(lost))
            {
                if (FindLife(lost) is { } life) return new(lost, life);
            }
            else if (isThere.IsCompleted)
            {
                if (await isThere) return new(lost, EarlierServer.Endless);
                isThere = IsThereAsync(lost);
            }
        }
        return new(lost, EarlierServer.Uncertain);
    }

    public async Task<EarlierServer?> FindCalledOffAsync(string other, string owner)
    {
        try
        {
            return await grains.GetGrain<IServerDoor>(other).FindCalledOffAsync(owner).WaitAsync(patience);
        }
        catch (TimeoutException)
        {
            return new(other, EarlierServer.Uncertain);
        }
        catch (Exception)
        {
            // Older services don't know the question, however often they are asked.
            return null;
        }
    }

    public async Task<Friend[]> FindFriendsAsync(string[] users)
    {
        var answers = await AskOthersAsync(other => other.FindPresentAsync(users, ""));
        return [.. answers.SelectMany(static friends => friends ?? [])];
    }

    /// <summary>Older services don't answer this: whoever waits there waits until his patience ends.</summary>
    public Task TurnAwayAsync(string other, string roomVersion, string room, string user, string version) =>
        TryAsync(grains.GetGrain<IServerDoor>(other).TurnAwayAsync(roomVersion, room, user, version));

    public Task ReleaseAsync(string owner) => AskOthersAsync(other => other.ReleaseAsync(owner));

    public async ValueTask DisposeAsync()
    {
        turns.Dispose();
        await exchanges;
    }

    /// <summary>None while the database is away.</summary>
    private double? FindLife(string ended)
    {
        try
        {
            return RoomLife.ReadLife(database, ended);
        }
        catch (DbException)
        {
            return null;
        }
    }

    private Task<T?[]> AskOthersAsync<T>(Func<IServerDoor, Task<T>> question) =>
        Task.WhenAll(Running.Where(other => other != server.Id).Select(other => TryAsync(question(grains.GetGrain<IServerDoor>(other)))));

    private async Task<bool> IsThereAsync(string other) => await TryAsync(grains.GetGrain<IServerDoor>(other).FindPresentAsync([], "")) is not null;

    private async Task RunAsync()
    {
        while (await turns.WaitForNextTickAsync())
            try
            {
                await ExchangeAsync();
            }
            catch (Exception e)
            {
                // Without any more exchanges its players would find nobody elsewhere, until the next start.
                log.LogError(e, "An exchange with the other services failed");
            }
    }

    private async Task ExchangeAsync()
    {
        var answer = await TryAsync(MeetingPoint.ExchangeAsync(server.Id, server.FindFreeSeats(), server.FindInvitations()));
        hasMeetingPoint = answer is not null;
        var hadInvitations = Invitations.Length > 0;
        Invitations = answer ?? [];
        if (hadInvitations || Invitations.Length > 0) server.InvitationsChanged();
        if (known != membership.CurrentSnapshot.Version) Remember();
    }

    /// <summary>Players who come learn which servers have ended.</summary>
    private void Remember()
    {
        var (version, running) = (membership.CurrentSnapshot.Version, Running.ToHashSet());
        try
        {
            server.Earlier = [.. RoomLife.ReadEarlier(database).Where(earlier => !running.Contains(earlier.Id))];
            known = version;
        }
        catch (DbException)
        {
            // The next second is another chance.
        }
    }

    /// <summary>None if nobody answers.</summary>
    private static async Task<T?> TryAsync<T>(Task<T> question, Action? failed = null)
    {
        try
        {
            return await question.WaitAsync(patience);
        }
        catch (Exception)
        {
            failed?.Invoke();
            return default;
        }
    }
}

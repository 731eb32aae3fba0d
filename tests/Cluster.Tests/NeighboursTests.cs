/*
 * Tests how Neighbours copes with another server that fails or keeps silent, without starting a
 * cluster. Proxy stands in for the Orleans interfaces and returns one prepared answer, which leads
 * the calls to OtherServer. That one plays the meeting point, the other server's door and the log
 * at once, so a test can read from it what was logged.
 */
using System.Collections.Immutable;
using System.Reflection;
using Microsoft.Extensions.Logging;
using Orleans.Runtime;
using Ostrelle.Backend.Storage;
using Ostrelle.Cluster.Rooms;
using Ostrelle.Rooms;

namespace Ostrelle.Cluster.Tests;

public sealed class NeighboursTests
{
    /// <summary>Whoever comes to this server would find nobody elsewhere any more.</summary>
    [Fact]
    public async Task After_an_exchange_that_fails_comes_the_next_and_the_log_tells_of_it()
    {
        using var database = new Database(":memory:");
        var cluster = new OtherServer();
        var membership = DispatchProxy.Create<IClusterMembershipService, Proxy>();
        // The created object is both the interface and a Proxy, so its answer is set through a
        // cast by way of object.
        var grains = DispatchProxy.Create<IGrainFactory, Proxy>();
        ((Proxy)(object)grains).Answer = cluster;
        ((Proxy)(object)membership).Answer = new ClusterMembershipSnapshot(ImmutableDictionary<SiloAddress, ClusterMember>.Empty, new(1));
        await using var neighbours = new Neighbours(new RoomServer(TimeProvider.System), database, grains, membership, cluster);
        await neighbours.MeetAsync();
        // Exchanges go on in the background; this waits up to about ten seconds for the one that
        // succeeds after the first has failed.
        for (var i = 0; i < 100 && neighbours.Invitations.Length == 0; i++) await Task.Delay(100);
        Assert.Equal("2.x", Assert.Single(neighbours.Invitations).Server);
        Assert.Equal("The first one fails.", cluster.Logged?.Message);
    }

    /// <summary>Taken for a no, it would cost the player the stake of a match that was called off there.</summary>
    [Fact]
    public async Task Silence_is_no_answer()
    {
        using var database = new Database(":memory:");
        var grains = DispatchProxy.Create<IGrainFactory, Proxy>();
        ((Proxy)(object)grains).Answer = new OtherServer();
        // Membership gets no answer here, so whatever is asked of it returns null.
        await using var neighbours = new Neighbours(new RoomServer(TimeProvider.System), database, grains, DispatchProxy.Create<IClusterMembershipService, Proxy>(), new OtherServer());
        Assert.Equal(new("2.x", EarlierServer.Uncertain), await neighbours.FindCalledOffAsync("2.x", "ann"));
    }

    /// <summary>
    /// Can't be sealed: DispatchProxy derives a class from it at run time.
    /// </summary>
    private class Proxy : DispatchProxy
    {
        public object? Answer { get; set; }

        /// <summary>
        /// The same answer for whichever method is called; it must fit the return type, or the cast
        /// in the generated method throws.
        /// </summary>
        protected override object? Invoke(MethodInfo? method, object?[]? values) => Answer;
    }

    /// <summary>Somebody waits there for a friend. It doesn't get round to telling what was called off.</summary>
    private sealed class OtherServer : IMeetingPoint, IServerDoor, ILogger
    {
        private int exchanges;

        public Exception? Logged { get; private set; }

        /// <summary>
        /// Throws on the first call itself instead of returning a failed task; later calls return
        /// one invitation.
        /// </summary>
        public Task<Invitation[]> ExchangeAsync(string server, FreeSeats[] free, Invitation[] rooms) =>
            exchanges++ == 0 ? throw new InvalidOperationException("The first one fails.") : Task.FromResult<Invitation[]>([new("2.x", "1", "ann;bob", ["bob"], [])]);

        public Task<string?> SeekAsync(string kind, string asking, int seats) => Task.FromResult<string?>(null);

        public Task<Friend[]?> FindPresentAsync(string[] users, string asking) => Task.FromResult<Friend[]?>([]);

        public Task<bool> ReleaseAsync(string owner) => Task.FromResult(true);

        public Task<bool> TurnAwayAsync(string roomVersion, string room, string user, string version) => Task.FromResult(true);

        public Task<string?> ExpectAsync(string kind, string user, Avoided[] avoided) => Task.FromResult<string?>(null);

        /// <summary>
        /// This task never completes, so the caller gets on only by a time limit of its own.
        /// </summary>
        public Task<EarlierServer?> FindCalledOffAsync(string owner) => new TaskCompletionSource<EarlierServer?>().Task;

        /// <summary>
        /// Keeps the last entry only: one without an exception sets Logged back to null.
        /// </summary>
        public void Log<T>(LogLevel level, EventId id, T state, Exception? exception, Func<T, Exception?, string> format) => Logged = exception;

        public bool IsEnabled(LogLevel level) => true;

        public IDisposable? BeginScope<T>(T state) where T : notnull => null;
    }
}

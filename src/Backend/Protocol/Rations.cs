using System.Buffers.Binary;
using System.Data.Common;
using System.Net;
using System.Net.Sockets;
using System.Threading.RateLimiting;
using Microsoft.AspNetCore.Http;
using Ostrelle.Backend.Accounts;

namespace Ostrelle.Backend.Protocol;

/// <summary>
/// What one game, and all games behind one address, may ask for. Whoever asks for more is refused, and let in again by and by; nobody else waits for
/// him. Who comes with a player's own key has a modest part for himself: made-up keys and whoever signs nothing have only what the address may have.
/// </summary>
internal sealed class Rations(ServiceOptions options, PlayerKeys keys, Turns turns, SparingLog log)
{
    /// <summary>So small a part of what a player may ask for is enough for a game that starts.</summary>
    private const int Modest = 8;

    /// <summary>Bodies that are in the memory at once. Only those on slow lines are there for longer than a moment.</summary>
    private const int BodiesPerAddress = 50;
    private const int BodiesPerPlayer = 4;

    /// <summary>Of answers that nobody has read yet, in pieces. What is shorter than one counts for nothing.</summary>
    private const int UnreadPerAddress = 1000;
    private const int Piece = 64 * 1024;

    private static readonly TimeSpan requestTime = TimeSpan.FromSeconds(10);

    private readonly Share newPlayers = new(options.NewPlayersPerAddress, TimeSpan.FromHours(1), FindNetwork);
    private readonly Share address = new(options.RequestsPerAddress, requestTime, FindNetwork);
    private readonly Share own = new(options.RequestsPerPlayer, requestTime, FindKey);
    private readonly Share ownModest = new((options.RequestsPerPlayer + Modest - 1) / Modest, requestTime, FindKey);

    private readonly PartitionedRateLimiter<HttpContext> addressBodies = LimitBodies(BodiesPerAddress, FindNetwork);
    private readonly PartitionedRateLimiter<HttpContext> ownBodies = LimitBodies(BodiesPerPlayer, FindKey);
    private readonly PartitionedRateLimiter<HttpContext> unread = LimitBodies(UnreadPerAddress, FindNetwork);

    /// <summary>Lets a request go on, or answers it. It comes before all else.</summary>
    public async Task AdmitAsync(HttpContext http, RequestDelegate next)
    {
        if (!Spend(http, 1) && !(await IsPlayersAsync(http) && Spend(http, 1)))
        {
            await EndpointMap.RefuseAsync(http, RefusedException.TooMuch, log);
            return;
        }
        // A room's line brings only this request, and after a start of the service nobody is remembered.
        if (http.Features.Get<Line>() is { } line && line.Player == 0 && (IsRemembered(http) || await IsPlayersAsync(http))) line.Player = FindKey(http);
        await next(http);
    }

    /// <summary>Whether he may have something that is as much work as so many requests.</summary>
    public bool Spend(HttpContext http, int cost) =>
        !IsRemembered(http) ? address.Take(http, cost) : own.Take(http, cost) && (address.Take(http, cost) || (cost <= Modest && ownModest.Take(http, cost)));

    /// <summary>Waits until a body may be read. Its place is free again when it is disposed of. A known player waits only for himself.</summary>
    public async ValueTask<IDisposable> AwaitBodyAsync(HttpContext http)
    {
        if (!IsRemembered(http))
        {
            var place = addressBodies.AttemptAcquire(http);
            if (place.IsAcquired) return place;
            if (!await IsPlayersAsync(http)) return await addressBodies.AcquireAsync(http, 1, http.RequestAborted);
        }
        return await ownBodies.AcquireAsync(http, 1, http.RequestAborted);
    }

    /// <summary>Whether there is room for an answer: it stays in the memory until it has been read.</summary>
    public bool TakeRoom(HttpContext http, int length)
    {
        if (length < Piece) return true;
        var room = unread.AttemptAcquire(http, Math.Min(length / Piece, UnreadPerAddress));
        http.Response.RegisterForDispose(room);
        return room.IsAcquired;
    }

    /// <summary>Whether one more player may begin there. Each costs nothing but a name, and could send gifts, requests and challenges.</summary>
    public bool AdmitsPlayer(HttpContext http) => newPlayers.IsLeft(http);

    public void CountPlayer(HttpContext http) => newPlayers.Take(http, 1);

    /// <summary>One connection has a whole network of the new addresses, and many homes have 256 of those.</summary>
    public static UInt128 FindNetwork(IPAddress? address)
    {
        if (address is null) return 0;
        var bytes = address.MapToIPv6().GetAddressBytes();
        if (address.AddressFamily == AddressFamily.InterNetworkV6 && !address.IsIPv4MappedToIPv6) bytes.AsSpan(7).Clear();
        return BinaryPrimitives.ReadUInt128BigEndian(bytes);
    }

    private static UInt128 FindNetwork(HttpContext http) => FindNetwork(http.Connection.RemoteIpAddress);

    /// <summary>Not the id: a guest and his social account are one player.</summary>
    private static UInt128 FindKey(HttpContext http) => (uint)RequestReader.ReadCaller(http.Request).Key.GetHashCode();

    private bool IsRemembered(HttpContext http)
    {
        var (id, key) = RequestReader.ReadCaller(http.Request);
        return keys.Remembers(id, key);
    }

    /// <summary>Whether it is a player who was away for so long that nobody remembers him.</summary>
    private async Task<bool> IsPlayersAsync(HttpContext http)
    {
        var (id, key) = RequestReader.ReadCaller(http.Request);
        if (id.Length is 0 or > Call.LongestId || key.Length == 0 || keys.Remembers(id, key)) return false;
        try
        {
            using var turn = await turns.TakeAsync(http);
            return keys.IsOwn(id, key);
        }
        catch (Exception e) when (e is DbException or RefusedException)
        {
            return false;
        }
    }

    /// <summary>The others wait; there are no more of them than lines.</summary>
    private static PartitionedRateLimiter<HttpContext> LimitBodies(int atOnce, Func<HttpContext, UInt128> find) => PartitionedRateLimiter.Create<HttpContext, UInt128>(http =>
        RateLimitPartition.GetConcurrencyLimiter(find(http), _ => new() { PermitLimit = atOnce, QueueLimit = int.MaxValue }));

    /// <summary>So many at once, and then as many again in the course of the time, for each that asks. 0 is no limit.</summary>
    private sealed class Share(int count, TimeSpan time, Func<HttpContext, UInt128> find)
    {
        private readonly PartitionedRateLimiter<HttpContext> limiter = PartitionedRateLimiter.Create<HttpContext, UInt128>(http => count == 0
            ? RateLimitPartition.GetNoLimiter<UInt128>(0)
            : RateLimitPartition.GetTokenBucketLimiter(find(http), _ => new() { TokenLimit = count, TokensPerPeriod = 1, ReplenishmentPeriod = time / count }));

        public bool IsLeft(HttpContext http) => limiter.GetStatistics(http) is not { CurrentAvailablePermits: 0 };

        /// <summary>Nothing costs more than half of it: who has waited for a while can always have it.</summary>
        public bool Take(HttpContext http, int cost)
        {
            using var lease = limiter.AttemptAcquire(http, count == 0 ? cost : Math.Min(cost, Math.Max(1, count / 2)));
            return lease.IsAcquired;
        }
    }
}

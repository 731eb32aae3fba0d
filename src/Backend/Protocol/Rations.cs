using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;
using System.Threading.RateLimiting;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.DependencyInjection;
using Ostrelle.Rooms;
using Ostrelle.Shared;

namespace Ostrelle.Backend.Protocol;

/// <summary>
/// What one game, and all games behind one address, may ask for. Whoever asks for more is refused, and let in again by and
/// by; nobody else waits for him.
/// </summary>
internal sealed class Rations(ServiceOptions options)
{
    private const int MostWaiting = 10_000;

    private static readonly TimeSpan requestTime = TimeSpan.FromSeconds(10);
    private static readonly TimeSpan newPlayerTime = TimeSpan.FromHours(1);

    private readonly PartitionedRateLimiter<HttpContext> newPlayers = PerAddress(options.NewPlayersPerAddress, newPlayerTime);

    /// <summary>The second one goes by the key, for anybody can name another player's id.</summary>
    private readonly PartitionedRateLimiter<HttpContext> requests = PartitionedRateLimiter.CreateChained(
        PerAddress(options.RequestsPerAddress, requestTime),
        PartitionedRateLimiter.Create<HttpContext, int>(http => http.Request.Headers[Signature.KeyHeader].ToString() is { Length: > 0 } key
            ? Share(key.GetHashCode(), options.RequestsPerPlayer, requestTime)
            : RateLimitPartition.GetNoLimiter(0)));

    /// <summary>Nothing costs more than this: who has waited for a while can always have it.</summary>
    private readonly int highestCost = new[] { options.RequestsPerAddress, options.RequestsPerPlayer }.Where(static limit => limit > 0).DefaultIfEmpty(0).Min() / 2;

    /// <param name="mostAtOnce">More requests than this wait for their turn.</param>
    public void AddTo(IServiceCollection services, int mostAtOnce) => services.AddRateLimiter(limiter =>
    {
        limiter.GlobalLimiter = PartitionedRateLimiter.CreateChained(
            requests,
            // Who goes to the rooms stays there.
            PartitionedRateLimiter.Create<HttpContext, bool>(http => http.Request.Path.StartsWithSegments(SignalRRoute.Path) || mostAtOnce == int.MaxValue
                ? RateLimitPartition.GetNoLimiter(false)
                : RateLimitPartition.GetConcurrencyLimiter(true, _ => new() { PermitLimit = mostAtOnce, QueueLimit = MostWaiting })));
        limiter.OnRejected = static (context, _) =>
        {
            // Games ask again at once when the status says no. Who signs nothing looks at nothing else.
            var isGame = context.HttpContext.Request.Headers.ContainsKey(Signature.DigestHeader);
            context.HttpContext.Response.StatusCode = isGame ? StatusCodes.Status200OK : StatusCodes.Status429TooManyRequests;
            return new(EndpointMap.RefuseAsync(context.HttpContext, RefusedException.TooMuch));
        };
    });

    /// <summary>Whether he may have something that is as much work as so many requests.</summary>
    public bool Spend(HttpContext http, int cost)
    {
        if (cost == 0) return true;
        using var lease = requests.AttemptAcquire(http, Math.Min(cost, highestCost));
        return lease.IsAcquired;
    }

    /// <summary>Whether one more player may begin there. Each costs nothing but a name, and could send gifts, requests and challenges.</summary>
    public bool Admits(HttpContext http)
    {
        using var lease = newPlayers.AttemptAcquire(http);
        return lease.IsAcquired;
    }

    private static PartitionedRateLimiter<HttpContext> PerAddress(int count, TimeSpan time) =>
        PartitionedRateLimiter.Create<HttpContext, UInt128>(http => Share(FindNetwork(http.Connection.RemoteIpAddress), count, time));

    /// <summary>So many at once, and then as many again in the course of the time. 0 is no limit.</summary>
    private static RateLimitPartition<T> Share<T>(T who, int count, TimeSpan time) => count == 0 ? RateLimitPartition.GetNoLimiter(who)
        : RateLimitPartition.GetTokenBucketLimiter(who, _ => new() { TokenLimit = count, TokensPerPeriod = 1, ReplenishmentPeriod = time / count });

    /// <summary>One connection has a whole network of the new addresses: their first half tells it.</summary>
    public static UInt128 FindNetwork(IPAddress? address)
    {
        if (address is null) return 0;
        var bytes = address.MapToIPv6().GetAddressBytes();
        if (address.AddressFamily == AddressFamily.InterNetworkV6 && !address.IsIPv4MappedToIPv6) bytes.AsSpan(8).Clear();
        return BinaryPrimitives.ReadUInt128BigEndian(bytes);
    }
}

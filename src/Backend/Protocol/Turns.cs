using System.Threading.RateLimiting;
using Microsoft.AspNetCore.Http;

namespace Ostrelle.Backend.Protocol;

/// <summary>
/// So many requests are worked on at once, and the others wait: of each network only some, or all would wait for what one home asks for. A turn is only
/// for that: nobody holds it while his line brings or takes something.
/// </summary>
internal sealed class Turns(int mostAtOnce)
{
    private const int MostOfNetwork = 4;
    private const int MostWaiting = 10_000;

    private readonly PartitionedRateLimiter<HttpContext> limiter = PartitionedRateLimiter.CreateChained(
        Limit(MostOfNetwork, static http => Rations.FindNetwork(http.Connection.RemoteIpAddress)), Limit(mostAtOnce, static _ => 0));

    /// <summary>It ends when it is disposed of.</summary>
    public async ValueTask<IDisposable> TakeAsync(HttpContext http)
    {
        var turn = await limiter.AcquireAsync(http);
        return turn.IsAcquired ? turn : throw RefusedException.TooMuch;
    }

    private static PartitionedRateLimiter<HttpContext> Limit(int atOnce, Func<HttpContext, UInt128> find) => PartitionedRateLimiter.Create<HttpContext, UInt128>(http =>
        RateLimitPartition.GetConcurrencyLimiter(find(http), _ => new() { PermitLimit = atOnce, QueueLimit = MostWaiting }));
}

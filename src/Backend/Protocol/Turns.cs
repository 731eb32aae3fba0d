using System.Threading.RateLimiting;

namespace Ostrelle.Backend.Protocol;

/// <summary>So many requests ask the database at once, and the others wait. A turn is only for that: nobody holds it while his line brings or takes something.</summary>
internal sealed class Turns(int mostAtOnce)
{
    private const int MostWaiting = 10_000;

    private readonly ConcurrencyLimiter limiter = new(new() { PermitLimit = mostAtOnce, QueueLimit = MostWaiting });

    /// <summary>It ends when it is disposed of.</summary>
    public async ValueTask<IDisposable> TakeAsync()
    {
        var turn = await limiter.AcquireAsync();
        return turn.IsAcquired ? turn : throw RefusedException.TooMuch;
    }
}

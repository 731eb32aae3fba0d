namespace Ostrelle.Rooms;

/// <summary>The server's time as well as a client can know it. It never goes back.</summary>
internal sealed class ServerClock(TimeProvider clock)
{
    /// <summary>How much faster or slower than the device's clock it may go to catch up.</summary>
    private const double Haste = 0.05;

    /// <summary>A server that is so far off is another one.</summary>
    private const double OtherServer = 5;
    private const int Remembered = 10;

    private readonly long start = clock.GetTimestamp();
    private readonly Queue<(double Trip, double Offset)> pings = [];
    private double offset;
    private double target;
    private double movedAt;

    /// <summary>Seconds on the client's own clock.</summary>
    public double Local => clock.GetElapsedTime(start).TotalSeconds;

    public double Now
    {
        get
        {
            var local = Local;
            var most = (local - movedAt) * Haste;
            offset += Math.Clamp(target - offset, -most, most);
            movedAt = local;
            return local + offset;
        }
    }

    /// <summary>The ping with the shortest trip tells best.</summary>
    public void Learn(double sentAt, double serverTime)
    {
        var trip = Local - sentAt;
        if (pings.Count == Remembered) pings.Dequeue();
        pings.Enqueue((trip, serverTime + trip / 2 - Local));
        target = pings.Min().Offset;
    }

    /// <summary>The first word of a server.</summary>
    public void Begin(double serverTime)
    {
        if (Math.Abs(serverTime - Now) < OtherServer && pings.Count > 0) return;
        pings.Clear();
        (offset, target, movedAt) = (serverTime - Local, serverTime - Local, Local);
    }
}

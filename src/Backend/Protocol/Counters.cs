using System.Diagnostics;
using System.Diagnostics.Metrics;
using Ostrelle.Rooms;

namespace Ostrelle.Backend.Protocol;

/// <summary>What an operator watches, under the name "Ostrelle". It costs next to nothing while nobody does.</summary>
internal static class Counters
{
    private static readonly Meter meter = new("Ostrelle");
    private static readonly Counter<long> requests = meter.CreateCounter<long>("ostrelle.requests", "{request}", "Requests of games that were answered");
    private static readonly Counter<long> refusals = meter.CreateCounter<long>("ostrelle.refusals", "{request}", "Requests that were refused, by the code of the answer");
    private static readonly Histogram<double> writes = meter.CreateHistogram<double>("ostrelle.write.duration", "ms", "From the order to write something until it is on disk");

    public static void Watch(RoomServer server)
    {
        // Those of the web server count only who comes and goes after somebody has begun to watch.
        meter.CreateObservableGauge("ostrelle.players", () => server.PlayerCount, "{player}", "Players who are there");
        meter.CreateObservableGauge("ostrelle.rooms", () => server.RoomCount, "{room}", "Rooms for matches");
    }

    public static void CountRequest() => requests.Add(1);

    public static void CountRefusal(int code) => refusals.Add(1, new KeyValuePair<string, object?>("code", code));

    public static void TellWrite(long since)
    {
        if (writes.Enabled) writes.Record(Stopwatch.GetElapsedTime(since).TotalMilliseconds);
    }
}

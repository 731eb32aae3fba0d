using System.Diagnostics;
using System.Diagnostics.Metrics;

namespace Ostrelle.Backend.Protocol;

/// <summary>What an operator watches, under the name "Ostrelle". It costs next to nothing while nobody does.</summary>
internal static class Counters
{
    private static readonly Meter meter = new("Ostrelle");
    private static readonly Counter<long> requests = meter.CreateCounter<long>("ostrelle.requests", "{request}", "Requests of games that were answered");
    private static readonly Counter<long> refusals = meter.CreateCounter<long>("ostrelle.refusals", "{request}", "Requests that were refused, by the code of the answer");
    private static readonly Histogram<double> writes = meter.CreateHistogram<double>("ostrelle.write.duration", "ms", "From the order to write something until it is on disk");

    public static void WatchRooms(Func<int> count) => meter.CreateObservableGauge("ostrelle.rooms", count, "{room}", "Rooms for matches");

    public static void CountRequest() => requests.Add(1);

    public static void CountRefusal(int code) => refusals.Add(1, new KeyValuePair<string, object?>("code", code));

    public static void TellWrite(long since)
    {
        if (writes.Enabled) writes.Record(Stopwatch.GetElapsedTime(since).TotalMilliseconds);
    }
}

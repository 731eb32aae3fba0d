namespace Ostrelle.Game;

/// <summary>Countdown texts, and the seconds since 1970 that stored cool-downs count in.</summary>
public static class TimeUtilities
{
    public static string GetTimerString(long secs)
    {
        var span = TimeSpan.FromSeconds(secs);
        if (span.Days > 0) return $"{span.Days}d {span.Hours}h {span.Minutes}m";
        if (span.Hours > 0) return $"{span.Hours:D2}h:{span.Minutes:D2}m:{span.Seconds:D2}s";
        return MinutesAndSeconds(span);
    }

    public static string GetTimerStringShort(long secs)
    {
        var span = TimeSpan.FromSeconds(secs);
        return span.Days > 0 ? $"{span.Days}d {span.Hours}h" : BelowOneDay(span);
    }

    /// <summary>The clock form; whole days are left out.</summary>
    public static string GetTimerString(int secs)
    {
        var span = TimeSpan.FromSeconds((long)secs);
        return $"{span.Hours:D2}:{span.Minutes:D2}:{span.Seconds:D2}";
    }

    public static string GetTimerString(TimeSpan ts) =>
        ts.Days > 0 ? $"{ts.Days}d {ts.Hours}h {ts.Minutes}m" : BelowOneDay(ts);

    public static DateTime GetEpoch2DateTime(long epoch) => DateTime.UnixEpoch.AddSeconds(epoch);

    public static string GetEpoch2String(long epoch) => GetEpoch2DateTime(epoch).ToShortDateString();

    public static TimeSpan GetEpoch2TimeSpan(long epoch) => TimeSpan.FromSeconds(epoch);

    public static long GetEpochTime() => GetEpochTime(Clock.UtcNow);

    public static long GetEpochTime(DateTime dateTime) => (dateTime.Ticks - DateTime.UnixEpoch.Ticks) / TimeSpan.TicksPerSecond;

    private static string BelowOneDay(TimeSpan span) =>
        span.Hours > 0 ? $"{span.Hours:D2}h {span.Minutes:D2}m" : MinutesAndSeconds(span);

    private static string MinutesAndSeconds(TimeSpan span) =>
        span.Minutes > 0 ? $"{span.Minutes:D2}m:{span.Seconds:D2}s" : $"{span.Seconds:D2}s";
}

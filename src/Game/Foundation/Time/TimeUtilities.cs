/*
 * Turns seconds into text for players, and moments into whole seconds since 1970 and back. The
 * three text methods read a negative count as zero and choose the form by the greatest unit that
 * isn't zero. GetTimerString leaves spans of a day or more to GetTimerStringShort, which builds on
 * GetRoughTime.
 */
namespace Ostrelle.Game;

/// <summary>Times as players read them, and the seconds since 1970 that stored cool-downs count in.</summary>
public static class TimeUtilities
{
    /// <summary>For what one watches: "3:59:41", "0:41". Days don't tick.</summary>
    public static string GetTimerString(long secs)
    {
        var span = TimeSpan.FromSeconds(Math.Max(0, secs));
        return span.Days > 0 ? GetTimerStringShort(secs)
            : span.Hours > 0 ? $"{span.Hours}:{span.Minutes:00}:{span.Seconds:00}"
            : $"{span.Minutes}:{span.Seconds:00}";
    }

    /// <summary>For sentences: "3 h 59 min".</summary>
    public static string GetTimerStringShort(long secs)
    {
        var span = TimeSpan.FromSeconds(Math.Max(0, secs));
        // The rest is the unit just below the greatest: 90061 seconds give 1 day and 1 hour,
        // without the minute; 119 seconds give 1 minute only.
        var (rough, rest) = (GetRoughTime(secs), span.Days > 0 ? span.Hours : span.Hours > 0 ? span.Minutes : 0);
        return rest > 0 ? $"{rough} {Write(span.Days > 0 ? "time_hours" : "time_minutes", rest)}" : rough;
    }

    /// <summary>By its greatest unit: "3 h".</summary>
    public static string GetRoughTime(long secs)
    {
        var span = TimeSpan.FromSeconds(Math.Max(0, secs));
        return span.Days > 0 ? Write("time_days", span.Days)
            : span.Hours > 0 ? Write("time_hours", span.Hours)
            : span.Minutes > 0 ? Write("time_minutes", span.Minutes)
            : Write("time_seconds", span.Seconds);
    }

    public static DateTime GetEpoch2DateTime(long epoch) => DateTime.UnixEpoch.AddSeconds(epoch);

    public static long GetEpochTime() => GetEpochTime(Clock.UtcNow);

    /// <summary>
    /// The time zone of the argument is ignored, so it has to be in universal time; the division
    /// drops fractions of a second.
    /// </summary>
    public static long GetEpochTime(DateTime dateTime) => (dateTime.Ticks - DateTime.UnixEpoch.Ticks) / TimeSpan.TicksPerSecond;

    private static string Write(string key, int number) => string.Format(Localization.Get(key), number);
}

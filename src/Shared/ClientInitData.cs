namespace Ostrelle.Shared;

/// <summary>What the web service tells a starting game.</summary>
public sealed class ClientInitData
{
    public string? userIpAddress;
    public string userCountry = "NoCountry";
    public string? isoTime;
    public long unixTime;

    /// <summary>Seconds until the daily boards begin anew.</summary>
    public long dailyLBReset;

    /// <summary>Seconds until the weekly boards begin anew.</summary>
    public long weeklyLBReset;

    /// <summary>Boards begin anew at midnight and in the night to Sunday, in universal time.</summary>
    public static ClientInitData CreateDefaults(DateTime now)
    {
        return new ClientInitData
        {
            dailyLBReset = SecondsTo(now.Date.AddDays(1)),
            weeklyLBReset = SecondsTo(now.Date.AddDays(7 - (int)now.DayOfWeek)),
        };

        long SecondsTo(DateTime reset) => reset.Ticks / TimeSpan.TicksPerSecond - now.Ticks / TimeSpan.TicksPerSecond;
    }

    /// <summary>Lets time pass; a reset that has come stays at 0.</summary>
    public void CountDown(long seconds)
    {
        dailyLBReset = Math.Max(0, dailyLBReset - seconds);
        weeklyLBReset = Math.Max(0, weeklyLBReset - seconds);
    }
}

namespace Ostrelle.Game;

/// <summary>What the web service tells the game at its start.</summary>
public class ClientInitData
{
    public string userIpAddress;
    public string userCountry = "NoCountry";
    public string isoTime;
    public long unixTime;

    /// <summary>Seconds until the daily boards begin anew.</summary>
    public long dailyLBReset;

    /// <summary>Seconds until the weekly boards begin anew.</summary>
    public long weeklyLBReset;

    /// <summary>What the device's own clock says: the next midnight and the next Sunday, in universal time.</summary>
    public static ClientInitData CreateDefaults()
    {
        var now = Clock.UtcNow;
        return new ClientInitData
        {
            dailyLBReset = SecondsTo(now.Date.AddDays(1)),
            weeklyLBReset = SecondsTo(now.Date.AddDays(7 - (int)now.DayOfWeek)),
        };

        long SecondsTo(DateTime reset) => TimeUtilities.GetEpochTime(reset) - TimeUtilities.GetEpochTime(now);
    }
}

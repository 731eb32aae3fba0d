namespace Ostrelle.Game;

/// <summary>How many videos of a kind the player has watched since the first one of the day. The profile keeps it.</summary>
public sealed record DailyVideos(string TimeKey, string CountKey)
{
    private static readonly DailyVideos coins = new("coinadwatchedtime", "coinadwatchedcount");
    private static readonly DailyVideos cash = new("cashadwatchedtime", "cashadwatchedcount");

    /// <summary>None for what may be watched as often as the player likes.</summary>
    public static DailyVideos For(VideoRewardTypes type) => type switch
    {
        VideoRewardTypes.Coins => coins,
        VideoRewardTypes.Cash => cash,
        _ => null,
    };

    /// <summary>A new day begins with none. A first video of tomorrow, which a clock set back leaves, closes today.</summary>
    public bool IsLimitReached(int limit)
    {
        if (UserData.GetString(TimeKey) is not { Length: > 0 } first) return false;
        var days = (ServerTime.pCurrentTime.Date - ServerTime.Parse(first).Date).Days;
        if (days <= 0) return days < 0 || UserData.GetInt(CountKey) >= limit;
        UserData.AddData(CountKey, 0);
        UserData.Save();
        return false;
    }

    public void Count()
    {
        var count = UserData.GetInt(CountKey);
        if (count == 0) UserData.AddData(TimeKey, ServerTime.pCurrentTimeString);
        UserData.AddData(CountKey, count + 1);
        UserData.Save();
    }
}

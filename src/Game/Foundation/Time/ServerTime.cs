using System.Globalization;

namespace Ostrelle.Game;

/// <summary>
/// The clock of everything that must not follow the device's: energy, sales, bags, leagues. It is the server's time at
/// the start plus what has passed on the device since.
/// </summary>
public static partial class ServerTime
{
    private static readonly CultureInfo english = CultureInfo.GetCultureInfo("en-US");

    private static ClientInitData mClientData;

    /// <summary>Up to here the resets have been counted down.</summary>
    private static DateTime mCountedTo;
    private static DateTime? mServerTime;
    private static DateTime? mStart;
    private static bool mSetDefault;
    private static bool mSetTime;

    /// <summary>Raised after every answer of the server.</summary>
    public static readonly Signal OnServerTimeLoaded = new();

    /// <summary>Also true when the server could not be asked.</summary>
    public static bool pIsReady => mClientData is not null;

    /// <summary>Follows the device's clock in place of the server's.</summary>
    public static bool pLocalTime { get; private set; }

    /// <summary>From when the passed time counts: the start of the program.</summary>
    public static DateTime mStartTime
    {
        get => mStart ??= Clock.UtcNow;
        set => mStart = value;
    }

    public static double realtimeSinceStartup => (Clock.UtcNow - mStartTime).TotalSeconds;

    /// <summary>What the server said at the start, with the resets as far off as they are now.</summary>
    public static ClientInitData pGuestData
    {
        get
        {
            if (mClientData is null) Take(ClientInitData.CreateDefaults(Clock.UtcNow));
            var passed = (long)(Clock.UtcNow - mCountedTo).TotalSeconds;
            mCountedTo = mCountedTo.AddSeconds(passed);
            if (passed > 0) mClientData.CountDown(passed);
            return mClientData;
        }
    }

    /// <summary>Universal time.</summary>
    public static DateTime pCurrentTime => pLocalTime ? Clock.UtcNow : (mServerTime ?? mStartTime).AddSeconds(realtimeSinceStartup);

    /// <summary>The form in which the profile keeps its moments.</summary>
    public static string pCurrentTimeString => pCurrentTime.ToString(english).Replace('\u202F', ' ');

    /// <summary>
    /// Reads a moment in either form that profiles hold, that of <see cref="pCurrentTimeString"/> or a date that ends in
    /// "Z", as universal time; the earliest one for anything else.
    /// </summary>
    public static DateTime Parse(string stored) =>
        DateTime.TryParse(stored, english, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var moment) ? moment : default;

    private static void SetDefaults(string error)
    {
        if (mSetDefault || mSetTime)
        {
            RenewResets();
            return;
        }
        mSetDefault = true;
        Take(ClientInitData.CreateDefaults(Clock.UtcNow));
        SetClock(Clock.UtcNow);
        ZVDebug.LogError("Failed to get server time from server. Error : " + error, Mask.Gameplay);
    }

    /// <summary>The first answer sets the clock; later ones only bring the country and the resets up to date.</summary>
    private static void TakeAnswer(string data)
    {
        try
        {
            Take(data.FromJson<ClientInitData>() ?? throw new System.Text.Json.JsonException("There is no data."));
        }
        catch (System.Text.Json.JsonException e)
        {
            SetDefaults(e.Message);
            return;
        }
        if (!mSetTime)
        {
            mSetTime = true;
            if (!TryReadTime(mClientData.isoTime, out var time))
            {
                time = Clock.UtcNow;
                ZVDebug.LogError("Failed to parse server time from server. Error : " + mClientData.isoTime);
            }
            SetClock(time);
        }
        OnServerTimeLoaded.Raise();
    }

    /// <summary>What has passed since the start is added whenever the clock is read; an answer may have been long in coming.</summary>
    private static void SetClock(DateTime now) => mServerTime = now.AddSeconds(-realtimeSinceStartup);

    private static void Take(ClientInitData data) => (mClientData, mCountedTo) = (data, Clock.UtcNow);

    /// <summary>Who asks again, because a reset has come, and gets no answer, goes on to the next one.</summary>
    private static void RenewResets()
    {
        var (data, next) = (pGuestData, ClientInitData.CreateDefaults(pCurrentTime));
        if (data.dailyLBReset == 0) data.dailyLBReset = next.dailyLBReset;
        if (data.weeklyLBReset == 0) data.weeklyLBReset = next.weeklyLBReset;
    }

    /// <summary>The first and the last year that there are leave no room for the clock to go on.</summary>
    private static bool TryReadTime(string text, out DateTime time) =>
        DateTime.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out time)
        && time.Year > DateTime.MinValue.Year && time.Year < DateTime.MaxValue.Year;
}

/*
 * Checks the game's clock, which runs on from the server's time or, failing that, from the
 * device's, and the countdowns to the resets of the boards. The constructor puts a SetClock in
 * place of the device's clock, and tests move it by hand instead of waiting. Answers are passed
 * straight to ServerTime.OnStartupEvent, mostly through the helper Answer, so no network takes
 * part.
 */
namespace Ostrelle.Game.Tests;

public class ServerTimeTests : GameTest
{
    private readonly SetClock clock = new();

    public ServerTimeTests()
    {
        // The clock has to be in place and set before mStartTime is read, so that ServerTime
        // starts from this moment and not from the real one.
        Clock.Device = clock;
        clock.Now = At("2024-05-05T10:00:00Z");
        _ = ServerTime.mStartTime;
    }

    /// <summary>
    /// Boards reset at midnight UTC, the weekly ones at the midnight that begins Sunday. From
    /// Sunday 10:00 it is 14 hours, or 50,400 seconds, to the next midnight and six days more to
    /// the weekly reset: 50,400 + 518,400 = 568,800. On Saturday both fall together.
    /// </summary>
    [Theory]
    [InlineData("2024-05-05T10:00:00Z", 568_800, 50_400)]
    [InlineData("2024-05-04T10:00:00Z", 50_400, 50_400)]
    [InlineData("2024-05-01T23:59:30Z", 259_230, 30)]
    public void Without_the_server_boards_are_reset_by_the_devices_clock(string now, long weekly, long daily)
    {
        clock.Now = At(now);
        ServerTime.OnStartupEvent(WebServiceEvent.ERROR, "no network", null);
        Assert.True(ServerTime.pIsReady);
        Assert.Equal((weekly, daily, "NoCountry"), (ServerTime.pGuestData.weeklyLBReset, ServerTime.pGuestData.dailyLBReset, ServerTime.pGuestData.userCountry));
    }

    /// <summary>The boards' countdowns used to stand still.</summary>
    [Fact]
    public void Resets_come_nearer_and_the_next_one_follows_also_without_the_server()
    {
        ServerTime.OnStartupEvent(WebServiceEvent.COMPLETE, """{"isoTime":"2024-05-05T10:00:00Z","dailyLBReset":50400,"weeklyLBReset":568800}""", null);
        // 50,400 less 10.5 is 50,389.5, shown as 50,390: a part of a second still counts as a
        // whole one.
        clock.Now = clock.Now.AddSeconds(10.5);
        Assert.Equal((50_390, 568_790), (ServerTime.pGuestData.dailyLBReset, ServerTime.pGuestData.weeklyLBReset));
        clock.Now = clock.Now.AddSeconds(0.5);
        Assert.Equal(50_389, ServerTime.pGuestData.dailyLBReset);
        // Fifteen hours are 54,000 seconds, more than the daily countdown had left, so it stops at
        // 0 and does not go below. The weekly one goes on: 568,789 - 54,000 = 514,789.
        clock.Now = clock.Now.AddHours(15);
        Assert.Equal((0, 514_789), (ServerTime.pGuestData.dailyLBReset, ServerTime.pGuestData.weeklyLBReset));
        // The failed answer makes both countdowns start from the clock again. It is 01:00:11, so
        // 86,400 - 3,611 = 82,789 seconds remain until midnight.
        ServerTime.OnStartupEvent(WebServiceEvent.ERROR, "no network", null);
        Assert.Equal((82_789, 514_789), (ServerTime.pGuestData.dailyLBReset, ServerTime.pGuestData.weeklyLBReset));
    }

    /// <summary>Dates that end in "Z" used to become local ones, and cool-downs were hours off.</summary>
    [Theory]
    [InlineData("1/2/2030 3:04:05 AM", 2030)]
    [InlineData("2030-01-02T03:04:05Z", 2030)]
    [InlineData("2030-01-02T05:04:05+02:00", 2030)]
    [InlineData("soon", 1)]
    [InlineData(null, 1)]
    public void Stored_moments_are_read_as_universal_time(string stored, int year)
    {
        var moment = ServerTime.Parse(stored);
        Assert.Equal(year, moment.Year);
        // The form without a zone is read month first and as UTC; the one with +02:00 is moved
        // back two hours. Text that can't be read, and null, give year 1.
        if (year > 1) Assert.Equal((new DateTime(2030, 1, 2, 3, 4, 5), DateTimeKind.Utc), (moment, moment.Kind));
    }

    [Fact]
    public void The_first_answer_sets_the_clock_also_after_a_failure()
    {
        var heard = 0;
        ServerTime.OnServerTimeLoaded.Add(() => heard++);
        ServerTime.OnStartupEvent(WebServiceEvent.ERROR, "", null);
        Answer("2030-01-01T00:00:00Z", "IN");
        // The second good answer leaves the clock alone, which goes on from 2030, but its country
        // is taken over.
        Answer("2040-01-01T00:00:00Z", "GB");
        clock.Now = clock.Now.AddMinutes(5);
        Assert.Equal(new DateTime(2030, 1, 1, 0, 5, 0, DateTimeKind.Utc), ServerTime.pCurrentTime);
        Assert.Equal("1/1/2030 12:05:00 AM", ServerTime.pCurrentTimeString);
        // Three answers came in, but the handler was called only twice.
        Assert.Equal(("GB", 2), (ServerTime.pGuestData.userCountry, heard));
    }

    /// <summary>What had passed until the answer was counted twice: energy came back too soon.</summary>
    [Theory]
    [InlineData(WebServiceEvent.COMPLETE, "2024-05-05T11:00:00Z")]
    [InlineData(WebServiceEvent.COMPLETE, "soon")]
    [InlineData(WebServiceEvent.ERROR, "no network")]
    public void A_late_answer_leaves_the_clock_right(WebServiceEvent answer, string time)
    {
        // An hour passes before the answer, and the server's 11:00 already includes it. Adding
        // that hour once more would show 12:00.
        clock.Now = clock.Now.AddHours(1);
        Assert.Equal(clock.Now.UtcDateTime, ServerTime.pCurrentTime);
        ServerTime.OnStartupEvent(answer, answer == WebServiceEvent.ERROR ? time : $$"""{"isoTime":"{{time}}"}""", null);
        Assert.Equal(clock.Now.UtcDateTime, ServerTime.pCurrentTime);
    }

    [Fact]
    public void A_garbled_answer_counts_as_none()
    {
        ServerTime.OnStartupEvent(WebServiceEvent.COMPLETE, "<html>", null);
        Assert.Equal("NoCountry", ServerTime.pGuestData.userCountry);
        Assert.Equal(clock.Now.UtcDateTime, ServerTime.pCurrentTime);
        // Here the JSON is sound and only the time is not: the country is used, the clock stays
        // with the device and the error is logged.
        Answer("soon", "IN");
        Assert.Equal("IN", ServerTime.pGuestData.userCountry);
        Assert.Equal(clock.Now.UtcDateTime, ServerTime.pCurrentTime);
        Assert.Equal((LogKind.Error, "Failed to parse server time from server. Error : soon"), Logged[^1]);
    }

    [Fact]
    public void Routines_can_wait_by_this_clock()
    {
        var wait = new ZVWaitForSecondsRealtime(5);
        clock.Now = clock.Now.AddSeconds(4.9);
        Assert.False(wait.IsOver);
        // The wait is over at exactly 5 seconds. No frame is stepped, so it depends on the clock
        // alone.
        clock.Now = clock.Now.AddSeconds(0.1);
        Assert.True(wait.IsOver);
    }

    /// <summary>Whoever asked for the time used to fail from then on, the saving of the profile included.</summary>
    [Theory]
    [InlineData("9999-12-31T23:59:59Z")]
    [InlineData("0001-01-01T00:00:01Z")]
    public void The_clock_can_go_on_from_every_answer(string time)
    {
        // The hours before and after the answer matter: one hour past the end of 9999, or one
        // before the first second of year 1, is beyond what DateTime can hold. Such answers are
        // passed over, and the device's year remains.
        clock.Now = clock.Now.AddHours(1);
        Answer(time, "IN");
        clock.Now = clock.Now.AddHours(1);
        Assert.Equal(2024, ServerTime.pCurrentTime.Year);
    }

    /// <summary>
    /// The answer carries no reset times, only the clock and the country.
    /// </summary>
    private static void Answer(string time, string country) =>
        ServerTime.OnStartupEvent(WebServiceEvent.COMPLETE, $$"""{"isoTime":"{{time}}","userCountry":"{{country}}"}""", null);

    private static DateTimeOffset At(string time) => DateTimeOffset.Parse(time, System.Globalization.CultureInfo.InvariantCulture);
}
